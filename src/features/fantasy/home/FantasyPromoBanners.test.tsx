/*
 * Drives the banner row with timers and scroll events and records each scrollTo it makes. No real
 * layout happens in a test, so draw fires the layout event by hand to give the row its width.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';
import { ScrollView } from 'react-native';

import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { lightTheme } from '@/theme/theme';

import type { FantasyBanner } from '../data/banners';
import { FantasyPromoBanners } from './FantasyPromoBanners';

const WIDTH = 300;
const banner = (id: string): FantasyBanner => ({
  id,
  title: `Banner ${id}`,
  mediaType: 'image',
  mediaUrl: 'https://pictures.test/1.png',
  posterUrl: null,
  linkUrl: null,
});

/**
 * Offsets are kept as page numbers: an x of 600 over a WIDTH of 300 is page 2, which with two
 * banners is the copy of the first.
 */
let scrolls: [page: number, animated: boolean][];
const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
const row = () => screen.UNSAFE_getByType(ScrollView);

beforeAll(() => initI18n());
beforeEach(() => {
  scrolls = [];
  jest.spyOn(ScrollView.prototype as never, 'scrollTo').mockImplementation(((to: {
    x: number;
    animated: boolean;
  }) => {
    scrolls.push([to.x / WIDTH, to.animated]);
  }) as never);
});

function draw(ids: string[]) {
  const Page = () => (
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <FantasyPromoBanners banners={ids.map(banner)} />
      </ThemeProvider>
    </StoreProviders>
  );
  renderRouter({ index: Page });
  fireEvent(screen.getByTestId('fantasy-banners'), 'layout', { nativeEvent: { layout: { width: WIDTH } } });
}

test('after the last banner its row goes on to a copy of the first, and back unseen', () => {
  draw(['a', 'b']);
  wait(3000);
  expect(scrolls).toEqual([[1, true]]);
  screen.getByLabelText('2 of 2');
  wait(3000);
  expect(scrolls.slice(1)).toEqual([[2, true]]);
  // The index returns to 0 as soon as the way to the copy begins, so the label says 1 while the
  // row is at page 2.
  screen.getByLabelText('1 of 2');
  wait(400);
  expect(scrolls.slice(2)).toEqual([[0, false]]);
});

test('a finger stops the way back, and the row waits anew', () => {
  draw(['a', 'b']);
  wait(3000);
  wait(3000);
  wait(100);
  fireEvent(row(), 'scrollBeginDrag');
  // The drag came 100 ms into the 400 before the jump and cancelled it. It also began a new wait
  // of 3000 ms, of which 2900 pass here.
  wait(2900);
  expect(scrolls).toHaveLength(2);
  // Settling on the copy jumps back at once. The index was already 0, so the wait isn't begun
  // again, and 100 ms more complete the 3000 since the drag.
  fireEvent(row(), 'momentumScrollEnd', { nativeEvent: { contentOffset: { x: 2 * WIDTH } } });
  expect(scrolls.slice(2)).toEqual([[0, false]]);
  wait(100);
  expect(scrolls.slice(3)).toEqual([[1, true]]);
});

test('one banner stays where it is', () => {
  draw(['a']);
  // Long enough for three moves of 3000 ms, had there been a second banner.
  wait(10_000);
  expect(scrolls).toEqual([]);
  expect(screen.queryByLabelText('1 of 1')).toBeNull();
});
