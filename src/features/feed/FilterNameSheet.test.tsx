/*
 * Opens the naming sheet inside the providers it needs and presses its button three times with the
 * same name. The first answer is a refusal and the later ones are acceptances, so the calls to
 * onSubmit show which presses got through. The mocked clock drives both the sheet's movement and
 * the waiting for answers.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';

import { FilterNameSheet } from './FilterNameSheet';

jest.mock('expo-font', () => ({ useFonts: () => [true, null] }));
const metrics = {
  frame: { x: 0, y: 0, width: 393, height: 852 },
  insets: { top: 0, right: 0, bottom: 24, left: 0 },
};

test('a refused name can be sent again, and a taken one makes no second filter while the sheet leaves', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {}); // the kit misses the phone's own views
  await initI18n('en');
  const sheet = createRef<SheetHandle>();
  // Only the first call resolves to false; every call after it falls back to true.
  const onSubmit = jest.fn(async (_name: string) => true).mockResolvedValueOnce(false);
  render(
    <StoreProviders>
      <VelunThemeProvider>
        <SafeAreaProvider initialMetrics={metrics}>
          <BottomSheetModalProvider>
            <FilterNameSheet ref={sheet} mode="create" onSubmit={onSubmit} />
          </BottomSheetModalProvider>
        </SafeAreaProvider>
      </VelunThemeProvider>
    </StoreProviders>,
  );
  act(() => sheet.current?.present());
  const field = await screen.findByPlaceholderText(/./);
  act(() => jest.advanceTimersByTime(400)); // the sheet slides in
  fireEvent.changeText(field, ' Rainy  days ');
  const tap = async () => {
    fireEvent.press(screen.getByRole('button', { name: 'Create' }));
    // Advancing by zero still lets pending promises settle, so the answer has reached the form
    // before the next press.
    await jest.advanceTimersByTimeAsync(0);
  };
  await act(tap);
  // The second of these comes before the sheet is seen to leave.
  await act(async () => {
    await tap();
    await tap();
  });
  // Three presses make two calls: the refused one and its repeat. The third finds the name already
  // taken. The typed spaces are gone from both.
  expect(onSubmit.mock.calls).toEqual([['Rainy days'], ['Rainy days']]);
});
