/*
 * Runs the explore layout in a real router to check that screen, address and stored tag filter
 * agree. The home is replaced by a small component around `useExploreSelection`, which shows the
 * active category's label and one chip that opens a path. Each test opens an address, navigates,
 * lets timers run out and then compares what is shown with the store or the path.
 */
import { router, Stack } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { Text } from 'react-native';

import { store } from '@/core/store';
import { Providers } from '@/shell/Providers';

import { ExploreLayout } from './ExploreLayout';
import { HOME_DESIGN_CATEGORIES } from './homeCategories';
import { useExploreSelection } from './useExploreSelection';

/**
 * Leads to a page of its own instead of choosing a category, which is what the double tap needs.
 */
const RANKING = {
  id: 'ranking',
  label: 'Ranking',
  filterKey: 'ranking',
  action: 'open_path',
  navigatePath: '/market/7',
};

/** The home screen without its pages. */
function MockHome() {
  const { activeIndex, onCategoryPress } = useExploreSelection({
    categories: HOME_DESIGN_CATEGORIES,
    withoutBookmarks: true,
  });
  return (
    <>
      <Text>{HOME_DESIGN_CATEGORIES[activeIndex]?.label}</Text>
      <Text onPress={() => onCategoryPress(RANKING)}>{RANKING.label}</Text>
    </>
  );
}
// Jest lifts this call above the imports. Its factory may still name `MockHome`, because names
// that begin with "mock" in any case are let through.
jest.mock('./ExploreScreen', () => ({ ExploreScreen: MockHome }));

const AppLayout = () => (
  <Providers>
    <Stack />
  </Providers>
);
/**
 * Moves the fake clock on by half a second inside `act`, so transitions and the updates they cause
 * are done before anything is checked.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(500));
async function go(way: 'push' | 'replace', href: string) {
  act(() => router[way](href as never));
  await settle();
}

async function open(initialUrl: string) {
  const app = renderRouter(
    {
      _layout: AppLayout,
      '(tabs)/_layout': () => <Tabs />,
      '(tabs)/(explore)/_layout': ExploreLayout,
      '(tabs)/(explore)/index': () => null,
      '(tabs)/(explore)/[category]': () => null,
      'market/[id]': () => null,
    },
    { initialUrl },
  );
  await settle();
  return app;
}

test('of two homes only the one in front follows the address', async () => {
  await open('/cricket');
  const tags = () => store.getState().ui.exploreFilters.tagSlugs;
  await go('push', '/market/7');
  // Puts a second home in place of the market page, while the cricket one stays mounted beneath
  // it.
  await go('replace', '/tennis');
  await go('replace', '/hot');
  // If the covered home also followed the address, or kept writing its own, the tags would differ
  // here. "All" is shown because "hot" is a tag and not one of the categories.
  expect(tags()).toEqual(['hot']);
  expect(screen.getByText('All')).toBeOnTheScreen();
  // The home that comes back has to restore its own state: Cricket in front and no tags left over
  // from the one above.
  act(() => router.back());
  await settle();
  expect(tags()).toEqual([]);
  expect(screen.getByText('Cricket')).toBeOnTheScreen();
});

test('a chip tapped twice in a hurry opens its page once', async () => {
  const app = await open('/cricket');
  const chip = screen.getByText('Ranking');
  fireEvent.press(chip);
  // The second press comes before the router has settled.
  fireEvent.press(chip);
  await settle();
  expect(app.getPathname()).toBe('/market/7');
  // One step back tells the two cases apart: had the page been opened twice, this would land on
  // `/market/7` again.
  act(() => router.back());
  await settle();
  expect(app.getPathname()).toBe('/cricket');
});
