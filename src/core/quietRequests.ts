/**
 * What is asked for once more after a failure, by a timer, an event or the returned line: nobody waits for it, so it must
 * not show as loading, and the message with its Retry stays until an answer is there.
 */
import { isPending } from '@reduxjs/toolkit';
import { useSyncExternalStore } from 'react';

import { createModuleStore } from './moduleStore';
import { readRecord, readText } from './read';
import { onSignOut } from './session';

/** Their ids, by the cache's key of what they ask for. */
const quiet = createModuleStore<ReadonlyMap<string, string>>(new Map());

export function useIsQuiet(requestId = ''): boolean {
  const look = () => [...quiet.get().values()].includes(requestId);
  return useSyncExternalStore(quiet.subscribe, look, look);
}

/** The cache tells of each of its actions. By its key it says whether some screen shows that a question has failed. */
export function noteRequest(action: unknown, showsFailure: (key: string) => boolean): void {
  if (!isPending(action)) return;
  const { queryCacheKey, subscribe } = readRecord(action.meta.arg);
  const key = readText(queryCacheKey);
  // A screen that opens, or asks for something else, subscribes with its question: somebody has just come to it.
  if (subscribe === false && showsFailure(key)) {
    quiet.set(new Map(quiet.get()).set(key, action.meta.requestId));
  } else endQuiet(key);
}

/** Somebody has pressed Retry or pulled, and waits for the answer; without a key for all of them. */
export function endQuiet(key?: string): void {
  if (key !== undefined && !quiet.get().has(key)) return;
  quiet.set(new Map([...quiet.get()].filter(([other]) => key !== undefined && other !== key)));
}
onSignOut(() => endQuiet());
