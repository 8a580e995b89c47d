/*
 * Checks what the wallet readers make of a server's answer and which addresses the two request
 * lists ask for. The second test replaces the global `fetch`, records the end of each address and
 * gives both lists the same odd row.
 */
import { setTokens } from '@/auth/tokenStore';

import { coerceWallet, listAgentWalletRequests, listWalletMovements } from './wallet';

test('an empty text says that nothing is held, unlike a field that was not sent', () => {
  const { wallets } = coerceWallet({ wallets: [{ onHold: '' }, { lockedBalance: 20 }] });
  expect(wallets).toMatchObject([
    { onHold: '', lockedBalance: null },
    { onHold: null, lockedBalance: '20' },
  ]);
});

test('requests to pay in and out: what is asked for, and what becomes of an odd answer', async () => {
  await setTokens({ accessToken: 'a', refreshToken: 'r', expiresAtMs: Date.now() + 900_000 });
  const asked: string[] = [];
  globalThis.fetch = async (url) => {
    asked.push((url as string).split('/v1/wallet/')[1] ?? '');
    // The number 7 becomes a text, the unknown kind and status fall back to "withdraw" and
    // "cancelled", the amount becomes a number, and the absent fee and total become 0.
    return Response.json({ data: [{ movementId: 7, kind: 'payout', status: 'lost', amountMinor: '50000' }] });
  };
  const page = await listWalletMovements({ kind: 'withdraw', offset: 20 });
  await listAgentWalletRequests();
  expect(asked).toEqual([
    'movements?kind=withdraw&status=all&limit=20&offset=20',
    'agent-requests?limit=50&offset=0',
  ]);
  expect(page).toMatchObject({
    data: [{ movementId: '7', kind: 'withdraw', status: 'cancelled', amountMinor: 50_000, feeMinor: 0 }],
    total: 0,
  });
});
