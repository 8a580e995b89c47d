/*
 * Draws the feed list in a window of fixed size and checks what happens when its data shrinks.
 * Both tests go through listOf, so a rerender gives a standing list new data instead of mounting
 * another, and pass runs the clock on before the next look.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { lightTheme } from '@/theme/theme';

import { FeedList } from './FeedList';

jest.mock('@shopify/flash-list/dist/recyclerview/utils/measureLayout', () => ({
  ...jest.requireActual('@shopify/flash-list/dist/recyclerview/utils/measureLayout'),
  // At 250 high with rows of 100, a and b show whole and c by half, above the 25 percent asked
  // for; d starts at 300 and stays out.
  measureParentSize: () => ({ x: 0, y: 0, width: 400, height: 250 }),
  measureFirstChildLayout: () => ({ x: 0, y: 0, width: 400, height: 0 }),
  measureItemLayout: () => ({ x: 0, y: 0, width: 400, height: 100 }),
}));

const onSeen = jest.fn();
const listOf = (...items: string[]) => (
  <ThemeProvider theme={lightTheme}>
    <FeedList
      data={items}
      keyExtractor={(item) => item}
      renderItem={({ item }) => <Text>{item}</Text>}
      viewabilityConfig={{ itemVisiblePercentThreshold: 25, minimumViewTime: 120 }}
      onViewableItemsChanged={onSeen}
    />
  </ThemeProvider>
);
const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('a row that moves into view because others left is told of like one that was scrolled there', async () => {
  render(listOf('a', 'b', 'c', 'd', 'e', 'f'));
  await pass(500);
  const seen = () => onSeen.mock.lastCall[0].viewableItems.map(({ key }: { key: string }) => key);
  expect(seen()).toEqual(['a', 'b', 'c']);
  screen.rerender(listOf('b', 'c', 'd', 'e', 'f'));
  await pass(500);
  expect(seen()).toEqual(['b', 'c', 'd']);
});

test('the size of a row that has left meanwhile is no news', async () => {
  render(listOf('a', 'b', 'c'));
  await pass(500);
  let row = screen.getByText('c').parent;
  while (row && !row.props.onLayout) row = row.parent;
  const { onLayout } = row!.props;
  screen.rerender(listOf('a'));
  await pass(500);
  // The row stood at index 2 and one item is left, so the event has to be dropped; the test passes
  // if this call does not throw.
  onLayout({ nativeEvent: { layout: { x: 0, y: 0, width: 400, height: 120 } } });
});
