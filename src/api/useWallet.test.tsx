/*
 * Checks how wallet rows become the figures that the app shows: what can be spent, what is on
 * hold, where deposits land and which payments are open. The selector tests send raw rows through
 * `coerceWallet` first, so reading and selecting are covered together. The last test mounts three
 * hooks at once and follows them through a sign-in, a sign-out and a second sign-in on the app's
 * shared store.
 */
import { act, renderHook } from '@testing-library/react-native';

import { NEVER, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';
import { setAuthHydrating } from '@/core/store/auth';
import { StoreProviders } from '@/core/store/StoreProviders';

import { useMeProfile } from './useMeProfile';
import {
  paymentsConfigFromWallet,
  selectDepositedWallet,
  selectWalletBuyingPower,
  selectWalletOnHold,
  usePaymentsConfig,
  useWallet,
} from './useWallet';
import { coerceWallet } from './wallet';

/**
 * Amounts that a row leaves out become null here, so a case names only the fields it is about.
 */
const wallets = (...rows: object[]) => coerceWallet({ wallets: rows }).wallets;

// An empty `buyingPower` counts as not given, so the balances are added: 1100 + 50 = 1150. A "0"
// is given, so the search ends at the first row and the 900 is not reached.
test.each([
  ['none', [], null],
  ['the server names no figure', [{ balance: '1,100.00', buyingPower: '' }, { balance: '50' }], 1150],
  ['the first figure counts, also 0', [{ buyingPower: '0' }, { buyingPower: '900' }], 0],
])('what can be spent: %s', (_case, rows, rupees) => {
  expect(selectWalletBuyingPower(wallets(...rows))).toBe(rupees);
});

// Only null passes on to `lockedBalance`. The first row counts 20, the second keeps its empty text
// and counts 0 instead of 7, and the third counts 1.5, which makes 21.5.
test('money on hold is counted under both of its names', () => {
  const rows = [
    { onHold: null, lockedBalance: '20' },
    { onHold: '', lockedBalance: '7' },
    { onHold: '1.50' },
  ];
  expect(selectWalletOnHold(wallets(...rows))).toBe(21.5);
  expect(selectWalletOnHold(wallets({ balance: '5' }))).toBe(0);
});

// The kind is compared in lower case, so "CASH" is found. With neither a deposited nor a cash
// wallet the answer is null, not the first row.
test('deposits never arrive in a wallet of another kind', () => {
  expect(selectDepositedWallet(wallets({ walletType: 'bonus' }, { walletType: 'CASH' }))?.walletType).toBe(
    'CASH',
  );
  expect(selectDepositedWallet(wallets({ walletType: 'bonus' }, { walletType: 'gift' }))).toBeNull();
});

// The text "true" is not the boolean, so crypto stays closed. A fee of 250 is cut to 100, and a
// count of 0 stays 0, since null would mean no limit.
test('payments are open unless the server closes them, crypto only when it opens it', () => {
  const payments = { withdrawalsEnabled: false, cryptoDepositsEnabled: 'true', withdrawalFeePercent: 250 };
  expect(paymentsConfigFromWallet({ payments, withdrawalUsage: { countLeft: 0 } })).toMatchObject({
    depositsEnabled: true,
    withdrawalsEnabled: false,
    cryptoDepositsEnabled: false,
    withdrawalFeePercent: 100,
    withdrawalCountLeft: 0,
    withdrawalAmountLeftInr: null,
  });
});

test('a screen that stays open shows nothing of the last user, neither signed out nor to the next one', async () => {
  const account = { 'POST /v1/auth/sign-out': {}, 'GET /v1/users/me': { body: { id: '7' } } };
  const wallet = {
    wallets: [{ walletType: 'deposited', balance: '900' }],
    payments: { depositsEnabled: false },
  };
  serve({
    ...account,
    'GET /v1/wallet': { body: wallet },
    'GET /v1/me/profile': { body: { data: { username: 'asha' } } },
  });
  store.dispatch(setAuthHydrating(false));
  const { result } = renderHook(() => [useWallet(), useMeProfile(), usePaymentsConfig()] as const, {
    wrapper: StoreProviders,
  });
  const shown = () => {
    const [{ buyingPower }, { profile }, { depositsEnabled }] = result.current;
    return [buyingPower, profile?.username, depositsEnabled];
  };
  const signIn = () => act(async () => void (await store.dispatch(completeSignIn(tokenAnswer('a')))));
  // Without a wallet the payments fall back to their defaults, so deposits read as open.
  const nothing = [null, undefined, true];

  await signIn();
  await act(() => jest.advanceTimersByTimeAsync(50));
  expect(shown()).toEqual([900, 'asha', false]);

  const [{ refetch }] = result.current;
  await act(async () => store.dispatch(signOut()));
  expect(shown()).toEqual(nothing);
  // This `refetch` was taken while the first user was signed in; calling it now must not bring
  // that user's wallet back.
  await refetch(); // pressed before, and late

  // The second user's answers stay out, so any figure shown now could only be left over from the
  // first.
  serve({ ...account, 'GET /v1/wallet': NEVER, 'GET /v1/me/profile': NEVER });
  await signIn();
  expect(result.current[0].loading).toBe(true);
  expect(shown()).toEqual(nothing);
  await act(async () => store.dispatch(signOut()));
});
