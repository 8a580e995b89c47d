/*
 * Renders three tabs, two of them movable, sends them the actions of a screen reader and checks
 * what onReorder is told.
 */
import { ThemeProvider } from '@shopify/restyle';
import { fireEvent, render, screen } from '@testing-library/react-native';

import { initI18n } from '@/i18n';
import { lightTheme } from '@/theme/theme';

import { HomeCategoryIconRow } from './HomeCategoryIconRow';

beforeAll(() => initI18n('en'));

test('a screen reader moves a category among those that can be moved, and no further', () => {
  const onReorder = jest.fn();
  const categories = ['golf', 'chess', 'rowing'].map((id) => ({ id, label: id, filterKey: id }));
  render(
    <ThemeProvider theme={lightTheme}>
      <HomeCategoryIconRow categories={categories} movableIds={['chess', 'rowing']} onReorder={onReorder} />
    </ThemeProvider>,
  );
  // The event is fired at the label and goes up to the nearest parent that handles it, the tab.
  const move = (name: string, actionName: string) =>
    fireEvent(screen.getByText(name), 'accessibilityAction', { nativeEvent: { actionName } });
  // Chess is second in the row but first among the movable ones, and golf is not movable.
  move('chess', 'ArrowLeft');
  move('golf', 'ArrowRight');
  expect(onReorder).not.toHaveBeenCalled();
  move('chess', 'ArrowRight');
  expect(onReorder).toHaveBeenCalledWith(['rowing', 'chess']);
});
