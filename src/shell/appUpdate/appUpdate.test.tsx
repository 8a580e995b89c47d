/*
 * Plays both ways of updating through `AppUpdateHost`, with a fake server and with mocks for the
 * file system, the package check and the scripts. The running version is fixed at 2.4.9, so the
 * version given to `open` picks the way: a higher one brings the package prompt, the same one the
 * offer of newer scripts. The mocks are shared by all tests, so calls are cleared wherever a later
 * count depends on it.
 */
import { startActivityAsync } from 'expo-intent-launcher';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import * as Updates from 'expo-updates';
import { Linking } from 'react-native';

import { serve } from '@/auth/fakeServer.fixture';
import { userApi } from '@/core/requestCache';
import { currentAppAlert, dismissAppAlert } from '@/core/show';
import { store } from '@/core/store';
import { setAppState } from '@/realtime/phone.fixture';

import { Providers } from '../Providers';
import { AppUpdateHost } from './AppUpdateHost';
import { isNewerVersion } from './isNewerVersion';

/**
 * Jest lifts `jest.mock` above these constants and lets a factory use outside names only when they
 * begin with `mock`.
 */
const mockDelete = jest.fn(async () => {});
const mockDownload = jest.fn();
jest.mock('expo-file-system/legacy', () => ({
  cacheDirectory: 'file:///cache/',
  // Wrapped in a function, so that `mockDelete` is read at the call and not while the factory
  // runs. The same goes for `mockDownload`.
  deleteAsync: () => mockDelete(),
  getContentUriAsync: async (file: string) => file.replace('file:', 'content:'),
  createDownloadResumable: (...args: unknown[]) => mockDownload(...args),
}));
const mockIsOurs = jest.fn();
jest.mock('expo', () => {
  const expo = jest.requireActual<typeof import('expo')>('expo');
  // Only the package check is replaced. Other native modules still come from the real `expo`.
  const requireNativeModule = (name: string) =>
    name === 'ApkCheck' ? { isUpdateOfThisApp: mockIsOurs } : expo.requireNativeModule(name);
  return { ...expo, requireNativeModule };
});
jest.mock('expo-updates', () => ({
  isEnabled: true,
  checkForUpdateAsync: jest.fn(async () => ({ isAvailable: true })),
  fetchUpdateAsync: jest.fn(async () => ({ isNew: true, manifest: { id: 'u-1' } })),
  reloadAsync: jest.fn(),
}));
jest.mock('@/core/runningBuild', () => ({ APP_VERSION: '2.4.9', isPreviewClient: () => false }));

/** Answers come first, and the screen a frame later. */
async function settle() {
  for (const _turn of [1, 2]) await act(() => jest.advanceTimersByTimeAsync(50));
}
async function returnToApp() {
  // Goes to the background first, so that becoming active is a change.
  setAppState('background');
  setAppState('active');
  await settle();
}

async function open(versionName: string) {
  const latest = {
    versionName,
    downloadUrl: 'https://get.velun.test/app.apk',
    releaseNotes: 'Steadier prices.',
  };
  serve({ 'GET /v1/app/releases': { body: { data: { latest } } } });
  const AppLayout = () => (
    <Providers>
      <AppUpdateHost />
    </Providers>
  );
  // Drops the answers cached by the test before, or its version could still be the one on offer.
  store.dispatch(userApi.util.resetApiState());
  renderRouter({ _layout: AppLayout, index: () => null });
  await settle();
}

/** Ends with the next answer of the server. */
function download() {
  // Does nothing until `downloadAsync` is called and puts the real one in its place. The returned
  // function therefore has to be used after the button was pressed and the screen has settled. It
  // looks up `end` only when called, so it serves a second attempt as well.
  let end: (status: number) => void = () => {};
  mockDownload.mockReturnValue({
    downloadAsync: () =>
      new Promise((resolve) => {
        end = (status) => resolve({ status });
      }),
  });
  return (status: number) => act(async () => end(status));
}

const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);

test('a newer package is downloaded, checked and handed to the installer', async () => {
  const answer = download();
  mockIsOurs.mockResolvedValue(true);
  // Counts as 2.4.10, as only the leading digits of each part are read. In the file name both
  // slashes and all else outside letters, digits, dot, underscore and hyphen turn into `_`, which
  // keeps the file inside the cache folder.
  await open('2.4.10/../../x');
  expect(screen.getByText('Steadier prices.')).toBeOnTheScreen();

  fireEvent.press(screen.getByText('Update now'));
  await settle();
  const [url, file, , report] = mockDownload.mock.lastCall!;
  expect([url, file]).toEqual([
    'https://get.velun.test/app.apk',
    'file:///cache/app-update-2.4.10_.._.._x.apk',
  ]);
  expect(screen.getByRole('button', { name: 'Downloading…' })).toBeDisabled();
  // 429 of 1000 is 0.429, which is cut down to 0.42 and not rounded up, hence 42 %.
  await act(async () => report({ totalBytesWritten: 429, totalBytesExpectedToWrite: 1000 }));
  expect(screen.getByText('Downloading 42%')).toBeOnTheScreen();

  await answer(200);
  expect(startActivityAsync).toHaveBeenCalledWith('android.intent.action.VIEW', {
    data: 'content:///cache/app-update-2.4.10_.._.._x.apk',
    type: 'application/vnd.android.package-archive',
    flags: 1,
  });
  // The prompt is back at its start and not gone: the installer has closed, but the running
  // version is still the older one.
  expect(screen.getByText('Update now')).toBeOnTheScreen();
  expect(openURL).not.toHaveBeenCalled();
});

test('a failed download goes on in the browser, a refused package nowhere', async () => {
  jest.mocked(startActivityAsync).mockClear();
  const answer = download();
  await open('2.5');
  fireEvent.press(screen.getByText('Update now'));
  await settle();
  // A bad status is an ordinary error, and for that the download link is opened instead.
  await answer(404);
  expect(openURL).toHaveBeenCalledWith('https://get.velun.test/app.apk');

  openURL.mockClear();
  mockDelete.mockClear();
  mockIsOurs.mockResolvedValue(false);
  // The button works again because the failed attempt has set the state back to idle.
  fireEvent.press(screen.getByText('Update now'));
  await settle();
  await answer(200);
  expect(mockDelete).toHaveBeenCalledTimes(2); // the last attempt's file, then this one
  expect(startActivityAsync).not.toHaveBeenCalled();
  expect(openURL).not.toHaveBeenCalled();
  expect(currentAppAlert()).toMatchObject({ title: 'Something went wrong' });
  // Alerts outlive the rendered screen, so this one is cleared away for the tests that follow.
  dismissAppAlert(currentAppAlert()!.id);
});

test('newer scripts are offered until the user puts them off', async () => {
  await open('2.4.9');
  const offer = 'Restart the app to load the latest version.';
  expect(screen.getByText(offer)).toBeOnTheScreen();
  fireEvent.press(screen.getByText('Later'));
  // The first check has already fetched once, and only the one after the return should be counted.
  jest.mocked(Updates.fetchUpdateAsync).mockClear();
  await returnToApp();
  // Proves that the check did run, so the offer stays away because `u-1` was put off and not
  // because nobody asked.
  expect(Updates.fetchUpdateAsync).toHaveBeenCalledTimes(1);
  expect(screen.queryByText(offer)).toBeNull();

  // Another id than the one put off, so the offer comes back.
  jest.mocked(Updates.fetchUpdateAsync).mockResolvedValue({ isNew: true, manifest: { id: 'u-2' } } as never);
  await returnToApp();
  // When the restart fails, the button has to become usable again.
  jest.mocked(Updates.reloadAsync).mockRejectedValue(new Error('busy'));
  fireEvent.press(screen.getByText('Restart'));
  await settle();
  expect(screen.getByRole('button', { name: 'Restart' })).toBeEnabled();
});

// A missing part counts as 0, so 2.5 equals 2.5.0. "v3" begins with no digit and counts as 0,
// which is below 2.
test.each([
  ['2.4.10', '2.4.9', true],
  ['2.5', '2.5.0', false],
  ['3.0.0-rc1', '2.9.9', true],
  ['2.4.8', '2.4.9', false],
  ['v3', '2.0', false],
])('%s over %s: %s', (candidate, current, isNewer) => {
  expect(isNewerVersion(candidate, current)).toBe(isNewer);
});
