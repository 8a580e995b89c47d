/*
 * Drives the download hook through one success and three kinds of failure, with a fake server, a
 * fake share sheet and a fake toast. The steps share one list of answers and one rendered hook, so
 * their order matters.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { NativeModules } from 'react-native';
import share from 'react-native-share';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn } from '@/auth/sessionOperations';
import { ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { initI18n } from '@/i18n';

import { useDownloadContestTeams } from './useDownloadContestTeams';

// `saveTextFile` loads this module with `require` and takes its `default`, so the mock needs one
// too.
jest.mock('react-native-share', () => ({ __esModule: true, default: { open: jest.fn() } }));

test('the file goes out once for two taps, and an app without a share sheet says so', async () => {
  await initI18n('en');
  // Each request takes the next answer: a whole export, one for the app without a share sheet, one
  // that lacks its `contestNo`, and a refusal. A request too many would shift all later messages.
  const answers = [
    { body: { contestNo: '7', homeShortName: 'RED', awayShortName: 'BLU', teams: [{ lineup: [] }] } },
    { body: { contestNo: '7' } },
    { body: { teams: [] } },
    { status: 403, body: { error: 'Teams are revealed when the match starts' } },
  ];
  const route = 'GET /v1/fantasy/contests/7/teams';
  const requests = serve({ 'GET /v1/users/me': { body: { id: '7' } }, [route]: () => answers.shift()! });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  const toast = { show: jest.fn(), showWithAction: jest.fn() };
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ToastContext value={toast}>{children}</ToastContext>
  );
  const { result } = renderHook(useDownloadContestTeams, { wrapper });
  const download = async () => act(async () => result.current.download('7'));

  // `loadShare` looks for this module before it loads the library.
  NativeModules.RNShare = {};
  // Both calls start before React can render again, so the `downloading` state could not hold the
  // second one back.
  await act(
    async () => void (await Promise.all([result.current.download('7'), result.current.download('7')])),
  );
  expect(requests.filter((request) => request.route === route)).toHaveLength(1);
  expect(share.open).toHaveBeenCalledTimes(1);
  expect(share.open).toHaveBeenCalledWith(
    expect.objectContaining({
      url: expect.stringMatching(/^data:text\/csv;base64,77u/),
      filename: 'RED-vs-BLU-7',
      failOnCancel: false,
    }),
  );
  expect(toast.show).not.toHaveBeenCalled();

  // From here on the export is still read and built, but `saveTextFile` throws
  // `FileShareUnavailableError`.
  delete NativeModules.RNShare;
  await download();
  expect(toast.show).toHaveBeenLastCalledWith('Downloading needs the latest version of the app.', 'error');
  await download();
  expect(toast.show).toHaveBeenLastCalledWith('Something went wrong. Please try again.', 'error');
  await download();
  expect(toast.show).toHaveBeenLastCalledWith('Teams are shown once the match starts.', 'error');
  // The flag must fall after failures too.
  expect(result.current.downloading).toBe(false);
});
