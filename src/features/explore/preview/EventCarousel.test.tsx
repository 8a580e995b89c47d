/*
 * Tests the subtitle rule, the arithmetic of the card sizes, and the carousel as it goes round.
 * Time is moved by hand, and ScrollView's scrollTo is replaced by a recorder, so nothing really
 * scrolls. Positions are therefore asserted as cell numbers in the row of repeated events, and the
 * end of a swipe has to be sent as an event with its offset.
 */
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions, ScrollView } from 'react-native';

import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { getResponsiveScale, scalePx } from '@/theme/layout';
import { lightTheme } from '@/theme/theme';

import type { CmsEventItem } from '../cmsRails';
import { eventBannerSubtitle } from './eventBannerTexts';
import { EventCarousel, getExplorePeekCarouselMetrics } from './EventCarousel';

const item = (eventNo: string, fields: Partial<CmsEventItem> = {}): CmsEventItem => ({
  eventNo,
  title: `Event ${eventNo}`,
  status: 'open',
  eventType: 'cricket',
  ...fields,
});
const tags = (...names: string[]) => names.map((name) => ({ slug: name, name }));

// Two tags push the type out and a third is dropped; a single tag stands after the type unless it
// only repeats it; a blank tag doesn't count.
test.each([
  ['two topics', { tags: tags('T20 World Cup', 'Semi-final', 'Asia') }, 'T20 World Cup · Semi-final'],
  ['one, named like the type', { tags: tags('cricket'), eventTypeDisplayName: 'Cricket' }, 'Cricket'],
  ['one of its own', { tags: tags('IPL', ' ') }, 'Cricket · IPL'],
  ['none', {}, 'Cricket'],
])('what an event is about: %s', (_case, fields, text) => {
  expect(eventBannerSubtitle(item('1', fields))).toBe(text);
});

test('a card stands between slices of its neighbours', () => {
  // With no scaling, 393 - 2 × (22 + 8) leaves a card of 333, the side pad is 22 + 8 / 2 = 26, and
  // a step is 333 + 8 = 341.
  const sizes = getExplorePeekCarouselMetrics(393, lightTheme.layout, (px) => px, true);
  expect(sizes).toEqual({ peek: 22, gap: 8, cardHeight: 168, cardW: 333, sidePad: 26, snap: 341 });
});

describe('the row', () => {
  let scrolls: [card: number, animated: boolean][];
  const { width } = Dimensions.get('window');
  const rs = (px: number) => scalePx(px, getResponsiveScale(width));
  // Must come from the same width and scale as the component's own sizes, or dividing an offset by
  // it wouldn't give whole cell numbers.
  const { snap } = getExplorePeekCarouselMetrics(width, lightTheme.layout, rs, true);
  const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
  const row = () => screen.UNSAFE_getByType(ScrollView);
  const at = (card: number) => ({ nativeEvent: { contentOffset: { x: card * snap } } });

  beforeAll(() => initI18n());
  beforeEach(() => {
    scrolls = [];
    jest.spyOn(ScrollView.prototype as never, 'scrollTo').mockImplementation(((to: {
      x: number;
      animated: boolean;
    }) => {
      scrolls.push([to.x / snap, to.animated]);
    }) as never);
  });

  const draw = (count: number) =>
    render(
      <StoreProviders>
        <ThemeProvider theme={lightTheme}>
          <EventCarousel
            events={Array.from({ length: count }, (_, no) => item(`${no}`))}
            onOpenEvent={() => {}}
          />
        </ThemeProvider>
      </StoreProviders>,
    );

  test('goes round without an end in both directions, and waits for a finger', () => {
    draw(7);
    expect(screen.getAllByRole('tab')).toHaveLength(5);
    // Seven events are cut to five, so cells 0 to 14 hold three copies, and the row opens without
    // animation on cell 5, the first of the middle copy.
    expect(scrolls).toEqual([[5, false]]);
    wait(5 * 4000);
    expect(scrolls.at(-1)).toEqual([10, true]); // the first card again, in the last copy
    wait(4000);
    // Cells 10 and 5 show the same event, so the jump back can't be seen, and the move to 6 goes
    // on from there.
    expect(scrolls.slice(-2)).toEqual([
      [5, false],
      [6, true],
    ]);

    scrolls = [];
    fireEvent(row(), 'scrollBeginDrag');
    fireEvent(row(), 'scrollEndDrag');
    // The swipe ends on cell 4, the last event of the first copy; the row jumps to its twin, 4 + 5
    // = 9, and the dots show slide 5.
    fireEvent(row(), 'momentumScrollEnd', at(4));
    expect(scrolls).toEqual([[9, false]]);
    screen.getByRole('tab', { selected: true, name: 'Go to slide 5 of 5' });
    wait(4000);
    wait(3999);
    // The one scroll is still the jump to 9: after a swipe the next move comes at 4000 + 3999 + 1
    // = 8000 ms, twice the usual pause.
    expect(scrolls).toHaveLength(1);
    wait(1);
    expect(scrolls.at(-1)).toEqual([10, true]);
  });

  test('a single event stands still', () => {
    draw(1);
    expect(screen.UNSAFE_queryByType(ScrollView)).toBeNull();
    expect(screen.queryAllByRole('tab')).toEqual([]);
  });
});
