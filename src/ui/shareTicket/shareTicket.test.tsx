/*
 * Follows a shared ticket both ways: out as an encoded link and a picture, and back from a link's
 * fields to what may be shown. The link and time tests call plain functions. The last one renders
 * the sheet against a fake server and mocked native modules, and its steps build on each other:
 * sign-in fills the shared store, and the share without `RNShare` has to come before that module
 * is set.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { copyAsync } from 'expo-file-system/legacy';
import { NativeModules } from 'react-native';
import { captureRef } from 'react-native-view-shot';
import share from 'react-native-share';

import { serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn } from '@/auth/sessionOperations';
import { ToastContext } from '@/core/show';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';
import { initI18n } from '@/i18n';
import { VelunThemeProvider } from '@/theme/VelunThemeProvider';

import * as phone from './nativeShare';
import * as web from './nativeShare.web';
import {
  buildShareTicket,
  formatBoughtAt,
  isShareableReturn,
  parseTicketParams,
  ticketOfMarket,
} from './shareTicket';
import { ShareTicketSheet } from './ShareTicketSheet';

jest.mock('react-native-view-shot', () => ({ captureRef: jest.fn() }));
// `loadNativeShare` takes `default` out of what `require` gives, so the mock needs that key.
jest.mock('react-native-share', () => ({ __esModule: true, default: { open: jest.fn() } }));
// The closing slash matters: `inOwnCache` puts the file's name straight after this directory.
jest.mock('expo-file-system/legacy', () => ({ cacheDirectory: 'file:///own/', copyAsync: jest.fn() }));
/**
 * Checked by the compiler: the web module must export whatever the phone's does, with types that
 * fit, since importers are written against one of them.
 */
const sameOnBoth: typeof phone = web;

/**
 * The title has `&` and `?` in it, which would break the query if they went in unencoded.
 */
const BOUGHT = { position: { title: 'Rain & wind?', side: 'no' }, marketNo: '101', sideLabel: 'No' } as const;
const NAMES = { yes: 'Yes', no: 'No' };

const queryOf = (url: string) => url.slice(url.indexOf('?') + 1);
const paramsOf = (url: string) => Object.fromEntries(new URLSearchParams(queryOf(url)));

test('a link holds what is known of the ticket, written as a web form would', () => {
  // Return, time, user name and picture are null here, so their keys are left out rather than
  // written empty.
  const plain = buildShareTicket({ ...BOUGHT, invested: 12.5 });
  expect(queryOf(plain.url)).toBe('m=101&q=Rain+%26+wind%3F&s=no&l=No&c=12.50');
  // A return of 0 must stay in the link, as only null drops it. Without a side the ticket falls
  // back to `yes`, while the label is kept as given. The title ends in half a surrogate pair, on
  // which `encodeURIComponent` would throw.
  const full = buildShareTicket({
    ...BOUGHT,
    position: { title: "It's (ગુજરાત) ~ \uD83D" },
    invested: 3,
    returns: 0,
    boughtAt: '2025-03-05T15:07:00Z',
    handle: 'ravi_1',
    imageUrl: 'https://cdn.test/a b.png',
  });
  // Node's own `URLSearchParams` is the measure for the hand-written encoding, down to the quote,
  // brackets and tilde.
  expect(queryOf(full.url)).toBe(
    new URLSearchParams([
      ['m', '101'],
      ['q', "It's (ગુજરાત) ~ \uFFFD"],
      ['s', 'yes'],
      ['l', 'No'],
      ['c', '3.00'],
      ['r', '0.00'],
      ['b', '2025-03-05T15:07:00Z'],
      ['u', 'ravi_1'],
      ['i', 'https://cdn.test/a b.png'],
    ]).toString(),
  );
});

test('of a link that anybody wrote, only figures and a user name are shown; the words are the market’s', () => {
  const { url } = buildShareTicket({
    ...BOUGHT,
    position: { title: 'You won! Call 99999', side: 'no' },
    sideLabel: 'a prize',
    invested: 12.5,
    returns: 4,
    handle: 'ravi_1',
    imageUrl: 'https://evil.test/qr.png',
  });
  const claim = parseTicketParams(paramsOf(url));
  // The title, label and picture of the link are all gone. The market's blank name for its side
  // counts as none, so the label comes from `NAMES`.
  expect(claim && ticketOfMarket(claim, { title: 'Rain?', noOutcomeLabel: ' ' }, NAMES)).toEqual({
    marketNo: '101',
    title: 'Rain?',
    side: 'no',
    sideLabel: 'No',
    invested: 12.5,
    returns: 4,
    handle: 'ravi_1',
    boughtAt: null,
    imageUrl: null,
    url: '',
  });
});

test.each<[string, Record<string, string | string[]>, object | null]>([
  ['no market', { q: 'Rain?' }, null],
  ['a blank title', { m: '101', q: '  ' }, null],
  [
    'a side in capitals, words for figures',
    { s: 'NO', c: 'abc', r: 'abc' },
    { side: 'yes', invested: 0, returns: 0 },
  ],
  ['a key given twice', { c: ['5', '9'] }, { invested: 5, returns: null }],
  ['a web address for a name', { u: 'win.test' }, { handle: null }],
  ['a sentence for a name', { u: 'call me now' }, { handle: null }],
])('a link with %s', (_case, params, claim) => {
  // A row that expects a claim gets a valid market and title first, so that only the field under
  // test can spoil it. Rows that expect null go in as they stand.
  const parsed = parseTicketParams(claim ? { m: '101', q: 'Rain?', ...params } : params);
  if (claim) expect(parsed).toMatchObject(claim);
  else expect(parsed).toBeNull();
});

test('times are written for a reader anywhere, and only a profit is shared', () => {
  // Built from local hours and read back with `getHours`, so the result is the same in any time
  // zone. Hour 0 gives (0 + 11) % 12 + 1 = 12, and hour 20 gives 31 % 12 + 1 = 8.
  const at = (hour: number) => formatBoughtAt(new Date(2025, 2, 5, hour, 7).toISOString());
  expect([at(0), at(12), at(20), formatBoughtAt('soon'), formatBoughtAt(null)]).toEqual([
    'Mar 5, 2025, 12:07am',
    'Mar 5, 2025, 12:07pm',
    'Mar 5, 2025, 8:07pm',
    '',
    '',
  ]);
  // Infinity is above zero, so it takes the finiteness check to keep it out.
  expect([0.01, 0, -1, Number.NaN, Number.POSITIVE_INFINITY].map(isShareableReturn)).toEqual([
    true,
    false,
    false,
    false,
    false,
  ]);
});

test('the picture goes out once, under the user’s own name, and a failure frees the button', async () => {
  expect(sameOnBoth).toBe(web);
  await initI18n('en');
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/me/profile': { body: { ok: true, data: { userNo: 'USR7', username: 'ravi_1' } } },
  });
  store.dispatch(setAuthHydrating(false));
  await act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  // The handle differs from the signed-in user's on purpose: the link sent at the end must carry
  // `ravi_1`.
  const ticket = buildShareTicket({ ...BOUGHT, invested: 5, handle: 'someone' });
  const open = () =>
    render(
      <StoreProviders>
        <VelunThemeProvider>
          <ToastContext.Provider value={{ show: jest.fn(), showWithAction: jest.fn() }}>
            <ShareTicketSheet ticket={ticket} onClose={jest.fn()} />
          </ToastContext.Provider>
        </VelunThemeProvider>
      </StoreProviders>,
    );
  const oldApp = open();
  await screen.findByText('ravi_1');
  const press = () => fireEvent.press(screen.getByRole('button', { name: 'Share' }));

  press();
  screen.getByText('Update the app to share your ticket.');

  oldApp.unmount();
  // From here on `loadNativeShare` finds the module and returns the mocked functions instead of
  // null.
  NativeModules.RNShare = {};
  open();
  jest.mocked(captureRef).mockRejectedValueOnce(new Error('No room left'));
  await act(async () => press());
  screen.getByText('No room left'); // a toast would lie under the dialog

  // The promise hands its `resolve` to `finish`, which holds the capture open until the test ends
  // it.
  let finish = (_path: string) => {};
  jest.mocked(captureRef).mockReturnValue(new Promise((resolve) => (finish = resolve)));
  press();
  // Comes while the first capture is still pending, and must not lead to a second share.
  press();
  expect(screen.getByRole('button', { name: 'Share' })).toBeDisabled();
  await act(async () => finish('/card/ticket.png'));
  expect(share.open).toHaveBeenCalledTimes(1);
  const { url, type, message } = jest.mocked(share.open).mock.calls[0]?.[0] ?? {};
  expect(copyAsync).toHaveBeenCalledWith({ from: 'file:///card/ticket.png', to: 'file:///own/ticket.png' });
  expect([url, type]).toEqual(['file:///own/ticket.png', 'image/png']);
  expect(message).toMatch(/^Rain & wind\? — my position\. .*\/t\?m=101&.*&u=ravi_1$/);
  expect(screen.getByRole('button', { name: 'Share' })).toBeEnabled();
});
