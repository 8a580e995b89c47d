import { deleteCopySubscription, getCopyLeader, listCopySubscriptions, upsertCopySubscription } from './copy';

jest.mock('@/auth/tokenStore', () => ({ ensureFreshAccessToken: async () => ({ accessToken: 't' }) }));

const answerWith = (body: unknown, status = 200) => {
  globalThis.fetch = async () => new Response(status === 204 ? null : JSON.stringify(body), { status });
};

test('settings and subscriptions are read bare and in an envelope', async () => {
  answerWith({ enabled: true, commissionBps: '150', optedIn: 1 });
  expect(await getCopyLeader()).toEqual({ enabled: true, commissionBps: 150, optedIn: true });
  answerWith({ data: null });
  expect(await getCopyLeader()).toEqual({ enabled: false, commissionBps: 0, optedIn: false });

  const rows = [{ id: 's', leaderUserNo: 'U1', eventTypes: ['cricket', '', 'tennis'] }];
  answerWith(rows);
  const bare = await listCopySubscriptions();
  expect(bare).toMatchObject([{ id: 's', eventTypes: ['cricket', 'tennis'], enabled: false }]);
  answerWith({ data: rows });
  expect(await listCopySubscriptions()).toEqual(bare);
});

test('ending a subscription needs no answer, and a refusal says the first of its reasons', async () => {
  answerWith(null, 204);
  expect(await deleteCopySubscription('s')).toEqual({ ok: true });
  answerWith({ message: ['Not yours', 'Gone'] }, 403);
  await expect(deleteCopySubscription('s')).rejects.toMatchObject({ message: 'Not yours', status: 403 });
});

const TERMS = {
  leaderUserNo: 'U1',
  mirrorBps: 100,
  maxNotionalMinor: 5000,
  eventTypes: ['a', 'b'],
  enabled: true,
};

test.each([
  [
    'it was saved',
    () => upsertCopySubscription(TERMS),
    [{ ...TERMS, id: 's', eventTypes: ['b', 'a'] }],
    true,
  ],
  ['other terms hold', () => upsertCopySubscription(TERMS), [{ ...TERMS, id: 's', mirrorBps: 500 }], false],
  ['it has ended', () => deleteCopySubscription('s'), [], true],
  ['it goes on', () => deleteCopySubscription('s'), [{ ...TERMS, id: 's' }], false],
  ['nobody can tell', () => deleteCopySubscription('s'), null, false],
])('an answer lost on the way: %s', async (_case, change, rows, isMade) => {
  globalThis.fetch = async (_address, init) => {
    if ((init?.method ?? 'GET') !== 'GET' || !rows) throw new TypeError('Network request failed');
    return new Response(JSON.stringify(rows));
  };
  const outcome = await change().then(
    () => true,
    () => false,
  );
  expect(outcome).toBe(isMade);
});
