import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { ThemeProvider } from '@shopify/restyle';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, type ReactNode } from 'react';
import { Dimensions, Keyboard, type KeyboardEvent, StyleSheet, Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { initI18n } from '@/i18n';
import { lightTheme } from '@/theme/theme';

import { SheetTextInput } from '../inputs/SheetTextInput';
import { BehindSheets } from './BehindSheets';
import { VelunBottomSheet } from './VelunBottomSheet';
import { type SheetHandle, VelunBottomSheetModal } from './VelunBottomSheetModal';

const metrics = {
  frame: { x: 0, y: 0, width: 393, height: 852 },
  insets: { top: 0, right: 0, bottom: 24, left: 0 },
};
const draw = (children: ReactNode) =>
  render(
    <ThemeProvider theme={lightTheme}>
      <SafeAreaProvider initialMetrics={metrics}>{children}</SafeAreaProvider>
    </ThemeProvider>,
  );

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
  screen.getByText('Buy');
  act(() => sheet.current?.present());
  await screen.findByText('Rules');
  expect(screen.queryByText('Buy')).toBeNull();
});

test('a sheet that is asked to close while it is closed still opens', async () => {
  const sheet = createRef<SheetHandle>();
  draw(
    <BottomSheetModalProvider>
      <VelunBottomSheetModal ref={sheet}>
        <Text>Rules</Text>
      </VelunBottomSheetModal>
    </BottomSheetModalProvider>,
  );
  act(() => sheet.current?.dismiss());
  act(() => sheet.current?.present());
  await screen.findByText('Rules');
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
  fireEvent.press(await screen.findByText('Buy'));
  expect(buy).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(400));
  fireEvent.press(screen.getByText('Buy'));
  expect(buy).toHaveBeenCalledTimes(1);
});

test('what scrolls ends where the phone’s keyboard begins', async () => {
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
  const [, show] = listen.mock.calls.findLast(([event]) => event === 'keyboardDidShow')!;
  act(() => {
    const screenY = Dimensions.get('screen').height - 300;
    show({ endCoordinates: { height: 300, screenY } } as KeyboardEvent);
    jest.advanceTimersByTime(100);
  });
  let list = field.parent;
  while (list && String(list.type) !== 'RCTScrollView') list = list.parent;
  let below = 0;
  for (let view = list; view; view = view.parent)
    if (typeof view.type === 'string') below += StyleSheet.flatten(view.props.style)?.marginBottom ?? 0;
  expect(below).toBe(300);
});
