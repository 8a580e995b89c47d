import type { BaseQueryApi } from '@reduxjs/toolkit/query';
import { copyWithStructuralSharing } from '@reduxjs/toolkit/query/react';

import { userApi } from '@/core/requestCache';
import { onSignOut } from '@/core/session';

import type { QueryResult } from './adapters';
import { heldList } from './paging';

type Change<Arg, Data> = (data: Data, arg: Arg) => Data;

interface Entry<Data> {
  fromServer: Data;
  shown: Data;
}

interface CachedQuery<Arg, Data> {
  endpointName?: string;
  originalArgs?: Arg;
  data?: Data;
}

/** What a mutation's `onQueryStarted` is given. */
export interface StartedMutation<Answer> {
  dispatch: (action: unknown) => unknown;
  getState: () => unknown;
  queryFulfilled: PromiseLike<{ data: Answer }>;
}

/**
 * Shows the user's changes in the cached answers of one query before the server has confirmed them. While some are
 * under way the server's own version is kept beside the cache: a refused change is then taken out without the others,
 * and an answer that was asked for before a change cannot hide it again. Changes must bear being applied twice.
 */
export function createPendingChanges<Arg, Data>(endpointName: string) {
  let pending: Change<Arg, Data>[] = [];
  const entries = new Map<string, Entry<Data>>();
  /** For each request under way, what was confirmed since it began: its answer may not know of it yet. */
  const requests = new Set<Change<Arg, Data>[]>();

  onSignOut(() => {
    pending = [];
    entries.clear();
    requests.clear();
  });

  const applyAll = (changes: Change<Arg, Data>[], data: Data, arg: Arg) =>
    changes.reduce((changed, change) => change(changed, arg), data);

  function cachedQueries(getState: () => unknown) {
    const state = getState() as Record<string, { queries: Record<string, CachedQuery<Arg, Data>> }>;
    const queries = Object.entries(state[userApi.reducerPath]?.queries ?? {});
    return queries.filter(([, query]) => query.endpointName === endpointName && query.data !== undefined);
  }

  /** Someone else may have written the entry meanwhile; then that is what the server says. */
  function fromServer(key: string, data: Data): Data {
    const entry = entries.get(key);
    return entry && copyWithStructuralSharing(data, entry.shown) === data ? entry.fromServer : data;
  }

  function show({ dispatch, getState }: Pick<StartedMutation<unknown>, 'dispatch' | 'getState'>) {
    for (const [key, query] of cachedQueries(getState)) {
      const data = query.data as Data;
      const arg = query.originalArgs as Arg;
      const said = fromServer(key, data);
      const shown: Data = copyWithStructuralSharing(data, applyAll(pending, said, arg));
      entries.set(key, { fromServer: said, shown });
      if (shown === data) continue;
      const entry = { endpointName, arg, value: shown } as never;
      dispatch(
        userApi.util.upsertQueryEntries([entry], { keepRequestState: true, keepUnusedDataTimer: true }),
      );
    }
    if (pending.length === 0) entries.clear();
  }

  /** The request of the query, whose answer gets the changes that it does not know of. */
  async function read(
    { queryCacheKey = '' }: { queryCacheKey?: string },
    arg: Arg,
    request: () => Promise<QueryResult<Data>>,
  ): Promise<QueryResult<Data>> {
    const confirmed: Change<Arg, Data>[] = [];
    // Not at once: a change that is being confirmed right now is why the answer is asked for, and it will know of it.
    const begun = setTimeout(() => requests.add(confirmed));
    const result = await request();
    clearTimeout(begun);
    requests.delete(confirmed);
    if (result.error) return result;
    const said = applyAll(confirmed, result.data, arg);
    const shown = applyAll(pending, said, arg);
    if (pending.length > 0) entries.set(queryCacheKey, { fromServer: said, shown });
    return { data: shown };
  }

  /** Shows a change until the mutation ends; then it stays, or what `confirm` makes of the answer, or it goes again. */
  async function run<Answer>(
    mutation: StartedMutation<Answer>,
    apply: Change<Arg, Data>,
    confirm: (answer: Answer) => Change<Arg, Data> = () => apply,
  ): Promise<void> {
    const change: Change<Arg, Data> = (data, arg) => apply(data, arg); // told apart from others of its kind
    pending = [...pending, change];
    show(mutation);
    let confirmed: Change<Arg, Data> | null = null;
    try {
      confirmed = confirm((await mutation.queryFulfilled).data);
    } catch {
      // Refused. Whoever sent the mutation says so.
    }
    if (!pending.includes(change)) return; // signed out meanwhile
    if (confirmed) settle(confirmed, mutation.getState);
    pending = pending.filter((other) => other !== change);
    show(mutation);
  }

  function settle(change: Change<Arg, Data>, getState: () => unknown) {
    requests.forEach((confirmed) => confirmed.push(change));
    for (const [key, query] of cachedQueries(getState)) {
      const said = fromServer(key, query.data as Data);
      entries.set(key, {
        fromServer: change(said, query.originalArgs as Arg),
        shown: query.data as Data,
      });
    }
  }

  /** The cached answer without the changes that may still be refused: a list that grows must not take them along. */
  function heldFromServer(api: BaseQueryApi): Data | undefined {
    const data = heldList<Data>(api);
    return data && fromServer(api.queryCacheKey ?? '', data);
  }

  return { read, run, heldFromServer };
}

/** In place of `apply`: the change shows only once it is accepted. */
export const unchanged = <Data>(data: Data) => data;

const turns = new Map<string, Promise<unknown>>();
onSignOut(() => turns.clear()); // the next user waits for nobody

/**
 * Sends the writes of one thing one after another. Sent at once, two quick presses may overtake each other on the way,
 * and the first would win.
 */
export async function sendInTurn<Data>(
  thing: string,
  signal: AbortSignal,
  send: () => Promise<QueryResult<Data>>,
): Promise<QueryResult<Data>> {
  const before = turns.get(thing);
  const turn = before ? before.then(() => (signal.aborted ? aborted<Data>() : send())) : send();
  turns.set(thing, turn);
  const result = await turn;
  if (turns.get(thing) === turn) turns.delete(thing);
  return result;
}

/** At the sign-out: the next user's token must not send what the last one did. */
function aborted<Data>(): QueryResult<Data> {
  const error = Object.assign(new Error('Aborted'), { name: 'AbortError' });
  return { error: { status: 0, data: error } };
}
