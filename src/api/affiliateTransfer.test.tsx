/*
 * Runs transfers through the app's store against a small fake wallet, to show that each wish moves
 * money once at most. press sets how the connection behaves and starts a transfer, move books it,
 * and list shows the books as history, late if asked. Time is moved by hand, so that the waits of
 * moveEarnings pass at once.
 */
import { type FakeRequest, NEVER, OFFLINE, serve, tokenAnswer } from '@/auth/fakeServer.fixture';
import { completeSignIn, signOut } from '@/auth/sessionOperations';
import { store } from '@/core/store';

import { affiliateApi } from './affiliate';
import { hasOpenMove } from './affiliateTransfer';

/** What the line makes of a move: "lost" is carried out without an answer, "cut" never arrives. "dead" answers nothing. */
type Line = 'good' | 'lost' | 'cut' | 'hangs' | 'dead';

/**
 * Shared by the handlers and the tests. Each press sets line anew; a test can also change it while
 * a transfer is waiting.
 */
const server = {
  /** The wallet's lines, the newest last. */
  books: [] as { amountMinor: number; atMs: number; txType?: string }[],
  line: 'good' as Line,
  listsTrailMs: 0,
};

function move({ body }: FakeRequest) {
  if (server.line === 'cut') return OFFLINE;
  const amountMinor = Number(body.amountMinor);
  // Booked before the answer is decided: 'lost' and 'hangs' have moved the money, while 'cut'
  // returned above without a trace.
  server.books.push({ amountMinor, atMs: Date.now() });
  if (server.line === 'lost') return OFFLINE;
  return server.line === 'hangs' ? NEVER : { body: { data: { amountMinor, bonusMinor: 0 } } };
}

function list({ query: { limit, offset } }: FakeRequest) {
  if (server.line === 'dead') return OFFLINE;
  // The history gives rupees as text, so 10_000 becomes '100.00'. The id comes from the place in
  // books and stays the same while lines are added.
  const items = server.books.map(({ amountMinor, txType = 'AFFILIATE_TRANSFER_IN' }, index) => ({
    amount: (amountMinor / 100).toFixed(2),
    ref: { ledgerId: `l-${index}`, txType },
  }));
  const isListed = (_line: object, index: number) =>
    Date.now() - server.books[index]!.atMs >= server.listsTrailMs;
  // Filtered before it is reversed, because isListed looks up books by the same index.
  const listed = items.filter(isListed).reverse();
  return {
    body: { items: listed.slice(Number(offset), Number(offset) + Number(limit)), total: listed.length },
  };
}

const moved = () => server.books.map(({ amountMinor }) => amountMinor);

/** What the app knows after so long; undefined while it still waits. */
async function press(amountMinor: number | null, line: Line, afterMs = 0) {
  server.line = line;
  let end: object | undefined;
  const { transferAffiliateToDeposit } = affiliateApi.endpoints;
  // Not awaited, since a hanging transfer would never end; end then stays undefined.
  void store.dispatch(transferAffiliateToDeposit.initiate(amountMinor)).then((result) => (end = result));
  await jest.advanceTimersByTimeAsync(afterMs + 10);
  return end;
}

const DONE = { data: { amountMinor: 10_000, bonusMinor: 0 } };

beforeEach(async () => {
  Object.assign(server, { books: [], listsTrailMs: 0 });
  serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'POST /v1/auth/sign-out': {},
    'GET /v1/portfolio/activity': list,
    'POST /v1/me/affiliate/transfer-to-deposit': move,
  });
  await store.dispatch(completeSignIn(tokenAnswer('a')));
});
afterEach(() => store.dispatch(signOut()));

test('a line in the history stands for one move, listed late as it may be', async () => {
  server.listsTrailMs = 5000;
  expect(await press(10_000, 'good')).toMatchObject(DONE);
  // The first move's line turns up meanwhile with the same amount. It must not pass for this move,
  // which never arrived.
  expect(await press(10_000, 'cut', 30_000)).toBeUndefined();
  await jest.advanceTimersByTimeAsync(35_000);
  expect(await hasOpenMove()).toBe(false);
  expect(await press(10_000, 'lost', 10_000)).toMatchObject(DONE);
  // The first and the third; the cut one left nothing.
  expect(moved()).toEqual([10_000, 10_000]);
  // Long ago, its line may have left the page.
  await jest.advanceTimersByTimeAsync(300_000);
  // The earlier move has no line now. Were it still waiting for one, it would claim the line of
  // the next move, which would then seem not made.
  server.books = [];
  expect(await press(10_000, 'lost', 10_000)).toMatchObject(DONE);
});

test('a move is found however much has happened in the wallet before the line is back', async () => {
  server.listsTrailMs = 5000;
  setTimeout(() => (server.line = 'dead'), 1000);
  const bet = { amountMinor: -500, atMs: 0, txType: 'CASINO_BET' };
  setTimeout(() => {
    // The transfer is now the oldest of 121 lines, so at 50 a page it is found only on the third.
    server.books.push(...Array.from({ length: 120 }, () => bet));
    server.line = 'good';
  }, 70_000);
  expect(await press(10_000, 'lost', 150_000)).toMatchObject(DONE);
});

test('after a restart nothing is moved before it is known what became of the move on its way', async () => {
  server.listsTrailMs = 5000;
  expect(await press(10_000, 'hangs')).toBeUndefined();
  expect(await hasOpenMove()).toBe(true);
  // The 20_000 is not sent: this press only finds out about the open move and answers with its
  // 10_000.
  expect(await press(20_000, 'good', 10_000)).toMatchObject(DONE);
  expect(moved()).toEqual([10_000]);
  expect(await press(null, 'good')).toMatchObject({ data: null });

  expect(await press(10_000, 'cut', 1000)).toBeUndefined();
  // About 81 seconds after the move, short of the 90 allowed after a restart. The next 15 pass
  // that limit, and a new move may begin.
  expect(await press(null, 'good', 80_000)).toBeUndefined();
  await jest.advanceTimersByTimeAsync(15_000);
  expect(await press(20_000, 'good')).toMatchObject({ data: { amountMinor: 20_000 } });
  expect(moved()).toEqual([10_000, 20_000]);
});

test('the next user knows nothing of it, and keeps their earnings', async () => {
  const { transferAffiliateToDeposit } = affiliateApi.endpoints;
  const pressed = store.dispatch(transferAffiliateToDeposit.initiate(10_000)); // the history is still to be read
  await store.dispatch(signOut());
  await store.dispatch(completeSignIn(tokenAnswer('c')));
  await jest.advanceTimersByTimeAsync(1000);
  expect(await pressed).toHaveProperty('error');
  expect(moved()).toEqual([]);

  await press(10_000, 'hangs');
  await store.dispatch(signOut());
  await store.dispatch(completeSignIn(tokenAnswer('b')));
  // Null means that no open move was found, though the first user's request never got an answer.
  expect(await press(null, 'good')).toMatchObject({ data: null });
});
