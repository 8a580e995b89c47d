/*
 * Plays openings and closings of both sheets at awkward moments, and checks what is still mounted
 * and how often the owner was told. Layout never happens by itself here, so `measure` has to hand
 * the kit its heights before anything can slide, and the clock is moved by hand. Most cases go
 * through `drawSheet` or `slideIn`; where a moment in between matters, the steps are written out
 * one by one.
 */
import { BottomSheetModalProvider, useBottomSheet } from '@gorhom/bottom-sheet';
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, type ReactNode } from 'react';
import { Dimensions, Keyboard, type KeyboardEvent, StyleSheet, Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { initI18n } from '@/i18n';
import { closeSheets } from '@/navigation/openScreen';
import { lightTheme } from '@/theme/theme';

import { SheetTextInput } from '../inputs/SheetTextInput';
import { BehindSheets } from './BehindSheets';
import { measure } from './measure.fixture';
import { useRequestedSheet } from './useRequestedSheet';
import { VelunBottomSheet } from './VelunBottomSheet';
import { type SheetHandle, VelunBottomSheetModal } from './VelunBottomSheetModal';

const metrics = {
  frame: { x: 0, y: 0, width: 393, height: 852 },
  insets: { top: 0, right: 0, bottom: 24, left: 0 },
};
/**
 * Kept apart from `draw` because `rerender` replaces the whole tree and needs the same providers
 * around it, or the sheet would be mounted anew.
 */
const inApp = (children: ReactNode) => (
  <ThemeProvider theme={lightTheme}>
    <SafeAreaProvider initialMetrics={metrics}>{children}</SafeAreaProvider>
  </ThemeProvider>
);
const draw = (children: ReactNode) => render(inApp(children));

beforeAll(() => initI18n('en'));
beforeEach(() => void jest.spyOn(console, 'warn').mockImplementation(() => {})); // the kit misses the phone's own views

test('a closed sheet is nowhere, also not below the edge of the screen', () => {
  const sheet = createRef<{ snapToIndex: (index: number) => void; close: () => void }>();
  draw(
    <VelunBottomSheet ref={sheet}>
      <Text>Rules</Text>
    </VelunBottomSheet>,
  );
  expect(screen.queryByText('Rules', { includeHiddenElements: true })).toBeNull();
  // Nothing is mounted yet, so this call can't reach the kit: the handle stores the index, and the
  // sheet is then drawn open at it.
  act(() => sheet.current?.snapToIndex(0));
  screen.getByText('Rules', { includeHiddenElements: true });
});

test('a phone reader finds the open sheet and not the screen behind it', async () => {
  const sheet = createRef<SheetHandle>();
  draw(
    <BottomSheetModalProvider>
      <BehindSheets>
        <Text>Buy</Text>
        <VelunBottomSheetModal ref={sheet}>
          <Text>Rules</Text>
        </VelunBottomSheetModal>
      </BehindSheets>
    </BottomSheetModalProvider>,
  );
  // The sheet is written inside `BehindSheets`, yet must be found while its neighbour `Buy` is
  // hidden: the kit draws a modal at its provider, outside of this place in the tree.
  screen.getByText('Buy');
  act(() => sheet.current?.present());
  await screen.findByText('Rules');
  expect(screen.queryByText('Buy')).toBeNull();
});

const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
/** Until a sheet that was asked for stands. */
const slideIn = () => {
  // The order counts: 50 ms for the kit to draw the sheet, then the heights, then ample time for
  // the slide.
  wait(50);
  measure();
  wait(1000);
};
/**
 * Counts hidden elements too, so a sheet that is still sliding out gives 1, and 0 means that it is
 * unmounted.
 */
const countOf = (text: string) => screen.queryAllByText(text, { includeHiddenElements: true }).length;

/** The kit's own way out, as a tap beside the sheet takes it. */
function CloseByKit() {
  // Goes round the `SheetHandle`, so the app's sheet hears of this closing only from the kit's
  // `onDismiss`, after the slide.
  const { close } = useBottomSheet();
  return <Text onPress={() => close()}>Beside</Text>;
}

function drawSheet() {
  const sheet = createRef<SheetHandle>();
  const onDismiss = jest.fn();
  draw(
    <BottomSheetModalProvider>
      <VelunBottomSheetModal ref={sheet} onDismiss={onDismiss}>
        <Text>Rules</Text>
        <CloseByKit />
      </VelunBottomSheetModal>
    </BottomSheetModalProvider>,
  );
  // Gives their height to the views that are there before any sheet is asked for.
  measure();
  const open = () => act(() => sheet.current!.present());
  const close = () => act(() => sheet.current!.dismiss());
  return { sheet, onDismiss, open, close };
}

// `closings` is how often the owner hears of it: not at all where no opening exists, otherwise
// once and at once, however far the sheet had come.
test.each<[string, closings: number, (sheet: ReturnType<typeof drawSheet>) => void]>([
  ['while it is closed', 0, ({ close }) => close()],
  [
    'in the moment it is asked for',
    1,
    ({ sheet }) =>
      act(() => {
        // Both calls fall into one batch, so React never draws this opening. It still counts as
        // one closing, because the handle goes by a ref that `present` sets immediately, not by
        // the drawn state.
        sheet.current!.present();
        sheet.current!.dismiss();
      }),
  ],
  [
    'before it is drawn',
    1,
    ({ open, close }) => {
      open();
      close();
    },
  ],
  [
    'before its height is known',
    1,
    ({ open, close }) => {
      open();
      wait(50);
      close();
      // The height arrives only after the closing, and must not make the sheet slide in belatedly.
      measure();
    },
  ],
  [
    'while it slides in',
    1,
    ({ open, close }) => {
      open();
      wait(50);
      measure();
      wait(50);
      close();
    },
  ],
])('a sheet that is closed %s stays away, and opens the next time', (_case, closings, play) => {
  const { open, onDismiss, ...sheet } = drawSheet();
  play({ open, onDismiss, ...sheet });
  wait(1000);
  expect(countOf('Rules')).toBe(0);
  expect(onDismiss).toHaveBeenCalledTimes(closings);
  open();
  slideIn();
  expect(countOf('Rules')).toBe(1);
  // Still the same number: opening again reports nothing.
  expect(onDismiss).toHaveBeenCalledTimes(closings);
});

// The owner's `dismiss` reports at once, hence 1. After a tap beside the sheet the report would
// come at the end of the slide, but by then `present` has put a new opening in place, and the old
// one's report is dropped, hence 0.
test.each<[string, closings: number, leave: (sheet: ReturnType<typeof drawSheet>) => void]>([
  ['by its owner', 1, ({ close }) => close()],
  // The user's own closing ends in an opening.
  ['by a tap beside it', 0, () => fireEvent.press(screen.getByText('Beside'))],
])('a sheet that is closed %s, and asked for as it slides away, comes again', (_case, closings, leave) => {
  const sheet = drawSheet();
  sheet.open();
  slideIn();
  leave(sheet);
  wait(100);
  // This is the old sheet, 100 ms into its way out; the 1 after the next `slideIn` is the new one
  // alone.
  expect(countOf('Rules')).toBe(1);
  sheet.open();
  slideIn();
  expect(countOf('Rules')).toBe(1);
  expect(sheet.onDismiss).toHaveBeenCalledTimes(closings);
  sheet.close();
  wait(1000);
  expect(countOf('Rules')).toBe(0);
  expect(sheet.onDismiss).toHaveBeenCalledTimes(closings + 1);
});

/**
 * Nobody calls `present` here: the hook opens the sheet for the market it is given.
 */
function Ticket({ market }: { market: string }) {
  const { sheet } = useRequestedSheet(market);
  return (
    <VelunBottomSheetModal ref={sheet}>
      <Text>{market}</Text>
    </VelunBottomSheetModal>
  );
}

test('another request opens a sheet of its own, and the one before leaves as it was', () => {
  const ticketOf = (market: string) =>
    inApp(
      <BottomSheetModalProvider>
        <Ticket market={market} />
      </BottomSheetModalProvider>,
    );
  render(ticketOf('Rain in Delhi?'));
  slideIn();
  screen.rerender(ticketOf('Snow in Delhi?'));
  wait(100);
  // For a moment both are there. The leaving sheet keeps the text it was last drawn with, although
  // `Ticket` already renders the new market.
  expect([countOf('Rain in Delhi?'), countOf('Snow in Delhi?')]).toEqual([1, 1]);
  slideIn();
  expect([countOf('Rain in Delhi?'), countOf('Snow in Delhi?')]).toEqual([0, 1]);
});

test('a screen that the app opens by itself finds every sheet closed', () => {
  const [below, above] = [createRef<SheetHandle>(), createRef<SheetHandle>()];
  draw(
    <BottomSheetModalProvider>
      <VelunBottomSheetModal ref={below}>
        <Text>Order</Text>
      </VelunBottomSheetModal>
      <VelunBottomSheetModal ref={above} stackBehavior="push">
        <Text>Add money</Text>
      </VelunBottomSheetModal>
    </BottomSheetModalProvider>,
  );
  measure();
  // One after the other, so that the second is pushed onto a sheet that already stands and leaves
  // it mounted beneath.
  for (const sheet of [below, above]) {
    act(() => sheet.current!.present());
    slideIn();
  }
  expect([countOf('Order'), countOf('Add money')]).toEqual([1, 1]);
  act(closeSheets);
  wait(1000);
  expect([countOf('Order'), countOf('Add money')]).toEqual([0, 0]);
});

test('a press lands in no sheet that still slides in', async () => {
  const sheet = createRef<SheetHandle>();
  const buy = jest.fn();
  draw(
    <BottomSheetModalProvider>
      <VelunBottomSheetModal ref={sheet}>
        <Text onPress={buy}>Buy</Text>
      </VelunBottomSheetModal>
    </BottomSheetModalProvider>,
  );
  act(() => sheet.current?.present());
  // Pressed as soon as the text is there, which must have no effect; the same press counts 400 ms
  // later.
  fireEvent.press(await screen.findByText('Buy'));
  expect(buy).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(400));
  fireEvent.press(screen.getByText('Buy'));
  expect(buy).toHaveBeenCalledTimes(1);
});

test('what scrolls ends where the phone’s keyboard begins', async () => {
  // Has to listen before the sheet is drawn, or the listeners added while drawing would be missed.
  const listen = jest.spyOn(Keyboard, 'addListener');
  const sheet = createRef<SheetHandle>();
  draw(
    <BottomSheetModalProvider>
      <VelunBottomSheetModal ref={sheet}>
        <SheetTextInput aria-label="Price" />
      </VelunBottomSheetModal>
    </BottomSheetModalProvider>,
  );
  act(() => sheet.current?.present());
  const field = await screen.findByLabelText('Price');
  fireEvent(field, 'focus', { nativeEvent: { target: 7 } });
  // No real keyboard opens, so the handler that was registered last is taken from the spy and
  // called by hand.
  const [, show] = listen.mock.calls.findLast(([event]) => event === 'keyboardDidShow')!;
  act(() => {
    // The upper edge of a keyboard 300 high that stands at the bottom of the screen.
    const screenY = Dimensions.get('screen').height - 300;
    show({ endCoordinates: { height: 300, screenY } } as KeyboardEvent);
    jest.advanceTimersByTime(100);
  });
  let list = field.parent;
  while (list && String(list.type) !== 'RCTScrollView') list = list.parent;
  // Adds up the bottom margins from the scrolling list to the root. Only native views count, since
  // a component often passes the same style on to its view and would be counted twice. If two of
  // them made room for the keyboard, the sum would be 600 and not 300.
  let below = 0;
  for (let view = list; view; view = view.parent)
    if (typeof view.type === 'string') below += StyleSheet.flatten(view.props.style)?.marginBottom ?? 0;
  expect(below).toBe(300);
});
