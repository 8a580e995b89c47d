/*
 * Checks the copy-trading calls on two levels. The first tests replace fetch and call the request
 * functions directly, to see how answers and refusals are read. The last goes through the store
 * with a fake server and looks at the cached list after a subscription is saved. Each test sets
 * its own answers before it calls, since the replaced fetch is shared by the whole file.
 */
import { serve } from '@/auth/fakeServer.fixture';
import { store } from '@/core/store';

import { copyApi, deleteCopySubscription, getCopyLeader, listCopySubscriptions } from './copy';

jest.mock('@/auth/tokenStore', () => ({ ensureFreshAccessToken: async () => ({ accessToken: 't' }) }));

/**
 * A Response with status 204 may not have a body, not even an empty text, hence the null.
 */
const answerWith = (body: unknown, status = 200) => {
  globalThis.fetch = async () => new Response(status === 204 ? null : JSON.stringify(body), { status });
};

test('settings and subscriptions are read bare and in an envelope', async () => {
  answerWith({ enabled: true, commissionBps: '150', optedIn: 1 });
  expect(await getCopyLeader()).toEqual({ enabled: true, commissionBps: 150, optedIn: true });
  // An envelope around nothing gives the defaults, not an error.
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
  // Fetch would still answer 'Not yours' here, so the message 'Not found' shows that the call
  // failed before it.
  await expect(deleteCopySubscription('')).rejects.toMatchObject({ message: 'Not found' }); // nothing was sent
});

// With a new id the answer itself is merged into the row of the same leader, so s-1 turns into
// s-2. Without an id the terms that were sent are merged, and the row keeps s-1.
test.each([
  ['has a new number', { id: 's-2', leaderUserNo: 'U1', mirrorBps: 200 }, ['s-2 200']],
  ['is answered without a word', undefined, ['s-1 200']],
])(
  'a trader who is copied already is listed once when the subscription %s',
  async (_case, body, expected) => {
    jest.useFakeTimers();
    let isDown = false;
    const rows = [{ id: 's-1', leaderUserNo: 'U1', mirrorBps: 100 }];
    serve({
      'GET /v1/copy/subscriptions': () => (isDown ? { status: 500 } : { body: rows }),
      'POST /v1/copy/subscriptions': { body },
    });
    const { getCopySubscriptions, upsertCopySubscription } = copyApi.endpoints;
    const shown = store.dispatch(getCopySubscriptions.initiate(undefined, { forceRefetch: true }));
    await jest.advanceTimersByTimeAsync(100);
    // From here on the list cannot be read again, so what is shown below can come only from the
    // change made to the cached rows.
    isDown = true;
    const terms = {
      leaderUserNo: 'U1',
      mirrorBps: 200,
      maxNotionalMinor: 100,
      eventTypes: [],
      enabled: true,
    };
    void store.dispatch(upsertCopySubscription.initiate(terms));
    await jest.advanceTimersByTimeAsync(5000);
    const { data } = getCopySubscriptions.select()(store.getState());
    // Joining id and share shows in one text which row survived and that its share went from 100
    // to 200; a second row for U1 would fail the comparison.
    expect(data?.map(({ id, mirrorBps }) => `${id} ${mirrorBps}`)).toEqual(expected);
    shown.unsubscribe();
    jest.useRealTimers();
  },
);
