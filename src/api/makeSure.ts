/**
 * What became of a change whose answer was lost. It may have been made all the same, so the server is asked how things
 * stand before the user is told that it failed.
 */
import type { BaseQueryApi } from '@reduxjs/toolkit/query';

import { ApiError, NETWORK_REQUEST_FAILED_MESSAGE } from '@/core/errors';
import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { isOutcomeUnknown } from '@/core/outcome';
import { type RequestFailure, TAG, userApi } from '@/core/requestCache';
import { getSessionNo, onSignOut } from '@/core/session';
import { createSignal } from '@/core/signal';
import { pause } from '@/core/store/deadline';
import { selectIsOffline } from '@/core/store/network';

import { qraftQueryFn, type QueryResult } from './adapters';

/** Lists trail a change by seconds: what is missing in one that was asked for earlier may still come. */
const LISTED_AFTER_MS = 4000;
/** A little more, so that the second look counts. */
const LOOK_AGAIN_MS = 4100;
const LONGEST_PAUSE_MS = 600_000;
/** By so much news are ahead of the lists. */
const NEWS_LEAD_MS = 1500;
/** How long a user waits for the truth before hearing that nobody knows it. */
const PATIENCE_MS = 8000;
/** Who may not see it won't learn it by asking on. */
const HIDDEN = [403, 404];

interface Change {
  endpoint: string;
  request: string;
}

/** Those of which the user has been told that nobody knows. */
const unsure = createModuleStore<readonly Change[]>([]);
onSignOut(() => unsure.set([]));

export const useIsUnsure = (endpoint: string) =>
  useModuleStore(unsure).some((change) => change.endpoint === endpoint);

const news = createSignal();
/** For when more may be known: the line is back, or the user, or something has happened to the account. */
export const lookForLostChanges = () => void setTimeout(news.emit, NEWS_LEAD_MS);

const unsureOfCostly = createSignal();
/** Told once of each change that its user still waits for, although nobody can tell what became of it. */
export const onLongUnknown = unsureOfCostly.subscribe;

interface Failure {
  error: RequestFailure;
}

interface Search<Answer> {
  /**
   * Asks the server, past the cache, for what the change would have answered; null when it is not to be seen, false when
   * it can't be made any more.
   */
  find: () => Promise<Answer | null | false>;
  /** Sent again it would be made twice, so it stays under way until its end is known. */
  isCostly?: boolean;
  listedAfterMs?: number;
}

interface Way<Answer> extends Search<Answer> {
  send: () => Promise<Answer>;
  /** What is made already is refused, too: by another try, or another phone. */
  doubtsRefusal?: boolean;
}

/** In an envelope, or an answer that looks like one would be opened. */
const outcomeOf = <Answer>(call: () => Promise<Answer>) =>
  qraftQueryFn(async () => ({ data: await call() })) as Promise<QueryResult<Answer>>;

const isMade = <Answer>(found: Answer | null | false | undefined): found is Answer =>
  found !== undefined && found !== null && found !== false;

const nextNews = () =>
  new Promise<true>((resolve) => {
    const stop = news.subscribe(() => {
      stop();
      resolve(true);
    });
  });

/** For the `queryFn` of a mutation: sends the change, and looks for it when nobody can tell whether it was made. */
export async function makeSure<Answer>(
  api: BaseQueryApi,
  request: unknown,
  { send, doubtsRefusal = false, ...search }: Way<Answer>,
): Promise<QueryResult<Answer>> {
  const mine = getSessionNo();
  const result = await outcomeOf(send);
  if (!result.error) return result;
  // A no to a repeat says nothing of the try before it.
  const sent = JSON.stringify(request);
  const isRepeat = unsure.get().some((other) => other.endpoint === api.endpoint && other.request === sent);
  if (mine !== getSessionNo()) return result;
  if (isRepeat || isOutcomeUnknown(result.error.data)) return lookFor(api, request, search, result);
  if (!doubtsRefusal) return result;
  const seen = await Promise.race([outcomeOf(search.find), pause(LISTED_AFTER_MS)]);
  const found = seen?.data;
  return isMade(found) && mine === getSessionNo() ? { data: found } : result;
}

/** For a change that was sent before, and has had no answer. */
export const findSent = <Answer>(api: BaseQueryApi, request: unknown, search: Search<Answer>) =>
  lookFor(api, request, search, nobodyKnows());

const nobodyKnows = (cause?: unknown): Failure => ({
  error: { status: 0, data: new ApiError(NETWORK_REQUEST_FAILED_MESSAGE, 0, cause) },
});

/** Gives `failure` when the change was not made. */
async function lookFor<Answer>(
  { endpoint, dispatch, getState }: BaseQueryApi,
  request: unknown,
  { find, isCostly = false, listedAfterMs = LISTED_AFTER_MS }: Search<Answer>,
  failure: Failure,
): Promise<QueryResult<Answer>> {
  const mine = getSessionNo();
  const change: Change = { endpoint, request: JSON.stringify(request) };
  const sentMs = Date.now();
  const search = async (): Promise<QueryResult<Answer>> => {
    let sinceMs = sentMs;
    let hasNews = nextNews(); // also while a question is under way, whose answer may be older
    while (mine === getSessionNo()) {
      const askedMs = Date.now();
      const { data, error } = await outcomeOf(find);
      if (isMade(data) && mine === getSessionNo()) return { data };
      const isOver = data === false || askedMs - sentMs >= listedAfterMs;
      if (error ? HIDDEN.includes(error.status) : isOver) break;
      // Ever less often: a server may stay away for hours.
      const nowMs = Date.now();
      const pauseMs = Math.min(Math.max(LOOK_AGAIN_MS, nowMs - sinceMs), LONGEST_PAUSE_MS);
      const countsInMs = sentMs + listedAfterMs + 100 - nowMs;
      const isPast = pause(countsInMs > 0 ? Math.min(pauseMs, countsInMs) : pauseMs);
      if (!(await Promise.race([hasNews, isPast]))) continue;
      sinceMs = Date.now();
      hasNews = nextNews();
    }
    return failure;
  };
  const end = search();
  const isOffline = selectIsOffline(getState() as Parameters<typeof selectIsOffline>[0]);
  const known = await Promise.race([end, pause(isOffline ? 0 : PATIENCE_MS)]);
  if (known) return known;
  if (mine !== getSessionNo()) return failure;

  unsure.set([...unsure.get(), change]);
  const late = end.finally(() => unsure.set(unsure.get().filter((other) => other !== change)));
  if (isCostly) {
    unsureOfCostly.emit();
    return late;
  }
  // A server that could not be asked for so long has left more than this one thing old.
  void late.then(({ data }) => data && dispatch(userApi.util.invalidateTags(Object.values(TAG))));
  return nobodyKnows(failure.error);
}

/** What is saved now, when all that was asked for stands in it. */
export function ifSaved<Saved extends object>(saved: Saved, wished: Partial<Saved>): Saved | null {
  const names = Object.keys(wished) as (keyof Saved)[];
  return names.every((name) => saved[name] === wished[name]) ? saved : null;
}
