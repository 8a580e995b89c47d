/*
 * Runs the panel with a stubbed clock through its two ways out: closed by a press inside, which
 * its owner is told of after the slide, and closed by the owner, which is told nothing. Each step
 * waits for a part of the movement or for more than all of it, so the waits depend on the panel's
 * durations.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import { SideSlidePanel } from './SideSlidePanel';

const onClose = jest.fn();
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const panel = (visible: boolean) => (
  <StoreProviders>
    <VelunThemeProvider>
      <SideSlidePanel visible={visible} title="Trades" onClose={onClose}>
        <Text>Content</Text>
      </SideSlidePanel>
    </VelunThemeProvider>
  </StoreProviders>
);

beforeAll(() => initI18n());
beforeEach(() => onClose.mockClear());

test('its owner hears of a closing once, when the panel is out of sight', async () => {
  render(panel(true));
  await pass(300);
  fireEvent.press(screen.getByTestId('side-slide-backdrop', { includeHiddenElements: true }));
  await pass(60);
  expect(onClose).not.toHaveBeenCalled();
  // A second press 60 ms into the closing starts the movement anew. The first one ends unfinished
  // and stays silent, so only the second reports.
  fireEvent.press(screen.getByText('Close'));
  await pass(60);
  expect(onClose).not.toHaveBeenCalled();
  await pass(200);
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Content')).toBeNull();
});

test('opened again while it slides out, it stays', async () => {
  const { rerender } = render(panel(true));
  await pass(300);
  rerender(panel(false));
  await pass(60);
  rerender(panel(true));
  await pass(300);
  screen.getByText('Content');
  rerender(panel(false));
  await pass(300);
  expect(screen.queryByText('Content')).toBeNull();
  expect(onClose).not.toHaveBeenCalled();
});
