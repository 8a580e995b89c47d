/*
 * Runs the username sheet inside its real providers against a fake server, through one long story:
 * opened, closed and opened again, a name too short, a name refused, a name taken. The answers to
 * the PATCH requests are held back until the test gives them, so that it can press and type while
 * a request is under way. Time moves only where the test advances it.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { act, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { createRef } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { type FakeAnswer, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn } from '@/auth/sessionOperations';
import { ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';
import { measure } from '@/ui/sheets/measure.fixture';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';

import { UsernameSetupSheet } from './UsernameSetupSheet';

/**
 * With the metrics given from the start, SafeAreaProvider needn't wait for a native measurement
 * before it draws its children.
 */
const PHONE = {
  frame: { x: 0, y: 0, width: 393, height: 852 },
  insets: { top: 24, left: 0, right: 0, bottom: 0 },
};

beforeAll(() => initI18n());
beforeEach(() => void jest.spyOn(console, 'warn').mockImplementation(() => {})); // the kit misses the phone's own views

test('a refused username stays to be changed, and the next one is sent once and leads on', async () => {
  // One resolver for each PATCH, in the order of the requests: answers[0] ends the first,
  // answers[1] the second.
  const answers: ((answer: FakeAnswer) => void)[] = [];
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'PATCH /v1/me/profile': () => new Promise((resolve) => answers.push(resolve)),
  });
  // The session has to stand before the sheet is drawn, since the form saves as the signed-in
  // user.
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const sheet = createRef<SheetHandle>();
  const onSaved = jest.fn();
  const show = jest.fn();
  render(
    <StoreProviders>
      <VelunThemeProvider>
        <SafeAreaProvider initialMetrics={PHONE}>
          <ToastContext value={{ show, showWithAction: jest.fn() }}>
            <BottomSheetModalProvider>
              <UsernameSetupSheet ref={sheet} onSaved={onSaved} />
            </BottomSheetModalProvider>
          </ToastContext>
        </SafeAreaProvider>
      </VelunThemeProvider>
    </StoreProviders>,
  );
  const user = userEvent.setup();
  await waitFor(() => expect(sheet.current).not.toBeNull()); // the stores load first
  const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
  // Presents the sheet, then gives it a moment and its measurements. It is called a second time
  // below, with no time passing after the dismissal.
  const open = () => {
    act(() => sheet.current?.present());
    wait(50);
    measure();
  };
  measure();
  open();
  wait(1000);
  act(() => sheet.current?.dismiss());
  open(); // while the first form still slides away
  wait(1000);
  const field = screen.getByLabelText('Username');
  const button = screen.getByRole('button', { name: 'Save and continue' });
  // Read anew at each call, as requests grows while the test runs.
  const sent = () => requests.filter(({ route }) => route.startsWith('PATCH')).map(({ body }) => body);

  // Three letters aren't a complete username, so the press must send nothing. The fourth makes it
  // one.
  await user.type(field, 'rav');
  await user.press(button);
  expect(sent()).toEqual([]);
  await user.type(field, 'i');
  await user.press(button);
  await act(async () => answers[0]!({ status: 409, body: { message: 'Taken' } }));
  await screen.findByText('Username is already taken');

  // Typing goes on from the refused "ravi", and the first key takes the old message away.
  await user.type(field, '7');
  expect(screen.queryByText('Username is already taken')).toBeNull();
  // The second press comes while the request is still open and must not send another.
  await user.press(button);
  await user.press(button);
  await user.type(field, '8'); // the first name counts, for good
  expect(field).toHaveDisplayValue('ravi7');
  await act(async () => answers[1]!({ body: { data: {} } }));
  expect(sent()).toEqual([{ username: 'ravi' }, { username: 'ravi7' }]);
  expect(onSaved).toHaveBeenCalledTimes(1);
  // The refusal was told at the field, so no toast may repeat it.
  expect(show).not.toHaveBeenCalled();
});
