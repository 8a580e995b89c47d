/*
 * Tests the condition bar, the scope menu and the rotating search field by pressing them through
 * their accessible labels, as a user would. `draw` wraps each one in the store, theme and safe
 * area that it needs. The store is shared by all the tests, so the API state is reset after each.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { catalogApi } from '@/api/catalog';
import { type MarketFilter, MAX_MARKET_FILTERS } from '@/api/filters';
import { userApi } from '@/core/requestCache';
import { store } from '@/core/store';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import { FilterTokenBar } from './FilterTokenBar';
import { RotatingPlaceholderSearchField } from './RotatingPlaceholderSearchField';
import { SearchFilterDropdown } from './SearchFilterDropdown';
import { selectCategory } from './searchScope';

// Fonts count as loaded at once and without an error, so nothing waits for font files.
jest.mock('expo-font', () => ({ useFonts: () => [true, null] }));

beforeAll(() => initI18n('en'));
// Otherwise the event types that one test puts into the cache would still be there for the next.
afterEach(() => void store.dispatch(userApi.util.resetApiState()));

/**
 * With given metrics the provider draws its children at once; without them it would wait for a
 * native measurement that doesn't come in a test.
 */
const metrics = {
  frame: { x: 0, y: 0, width: 393, height: 852 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
const draw = (element: ReactElement) =>
  render(
    <StoreProviders>
      <VelunThemeProvider>
        <SafeAreaProvider initialMetrics={metrics}>{element}</SafeAreaProvider>
      </VelunThemeProvider>
    </StoreProviders>,
  );
const press = (name: string | RegExp) => fireEvent.press(screen.getByLabelText(name));

test('ticked options count only once they are applied, after those chosen before', () => {
  const onApply = jest.fn();
  const options = ['9', '12', '15'].map((value) => ({ value, label: `Over ${value}` }));
  draw(
    <FilterTokenBar fields={[{ key: 'over', name: 'Over', options, selected: ['15'] }]} onApply={onApply} />,
  );
  // The pill's label is the name of the field and then what is chosen, so this opens the panel.
  // The next press ticks 12 without applying it.
  press('Over: Over 15');
  press('Over 12');
  fireEvent.press(screen.getByTestId('outside', { includeHiddenElements: true }));
  expect(screen.queryByLabelText('Over 12')).toBeNull();
  expect(onApply).not.toHaveBeenCalled();

  // Opened again, the panel starts from the applied choice: the tick on 12 was dropped by the
  // press outside.
  press('Over: Over 15');
  expect(screen.getByLabelText('Over 12')).not.toBeChecked();
  // Ticked as 12 and then 9, against the order of the options, so that the expected ['15', '12',
  // '9'] proves the order of choosing. The mock leaves `selected` at ['15'], so the filter can
  // still be removed afterwards.
  press('Over 12');
  press('Over 9');
  fireEvent.press(screen.getByText('Apply'));
  press('Remove filter: Over');
  expect(onApply.mock.calls).toEqual([
    ['over', ['15', '12', '9']],
    ['over', []],
  ]);
});

test('the category in view keeps its conditions when it is picked again, and a full account gets no new filter', async () => {
  const onChange = jest.fn();
  const types = ['cricket', 'tennis'].map((eventType) => ({
    eventType,
    displayName: eventType,
    iconUrl: null,
    isActive: true,
    sortOrder: null,
  }));
  // Fills the cache before drawing, so that the menu has its two categories without a request.
  await act(
    async () =>
      void (await store.dispatch(
        catalogApi.util.upsertQueryData('getCatalogEventTypes', undefined, { data: types }),
      )),
  );
  // Exactly the greatest number allowed: with one fewer, the row for a new filter would still be
  // there.
  const filters = Array.from({ length: MAX_MARKET_FILTERS }, (_, at): MarketFilter => {
    return { id: `${at}`, name: `List ${at}`, kind: 'list', criteria: null, marketNos: [] };
  });
  draw(
    <SearchFilterDropdown
      scope={selectCategory({ eventType: 'cricket', label: 'Cricket' })}
      onChange={onChange}
      filters={filters}
      onNewFilter={jest.fn()}
      activeSavedSearchId={null}
    />,
  );
  press('Filter: Cricket');
  expect(screen.queryByLabelText('New filter')).toBeNull();
  // Picking the category in view just closes the menu, which is why it has to be opened again
  // before Tennis.
  press('Cricket');
  expect(onChange).not.toHaveBeenCalled();
  press('Filter: Cricket');
  press('Tennis');
  expect(onChange).toHaveBeenCalledWith(selectCategory({ eventType: 'tennis', label: 'Tennis' }));
});

test('the field suggests one thing after the other, without the blank ones', () => {
  draw(<RotatingPlaceholderSearchField placeholders={['A', ' ', 'B']} onPress={jest.fn()} />);
  // Each turn reads the label and then moves the clock on by one period. The blank text is
  // dropped, so the index runs 0, 1 and (1 + 1) % 2 = 0, which gives A, B, A.
  const shown = ['A', 'B', 'A'].map(() => {
    const { accessibilityLabel, 'aria-label': label = accessibilityLabel } = screen.getByRole('search').props;
    act(() => jest.advanceTimersByTime(3500));
    return label;
  });
  expect(shown).toEqual(['A', 'B', 'A']);
});
