import { deleteCopySubscription, getCopyLeader, listCopySubscriptions } from './copy';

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
  answerWith({ message: 'No such subscription' }, 404); // ended on another phone
  expect(await deleteCopySubscription('s')).toEqual({ ok: true });
  answerWith({ message: ['Not yours', 'Gone'] }, 403);
  await expect(deleteCopySubscription('s')).rejects.toMatchObject({ message: 'Not yours', status: 403 });
});
