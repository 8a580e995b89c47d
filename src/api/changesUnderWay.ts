/**
 * The user's changes that are on their way, whoever has asked for them: a second tap finds the first, and a screen that is
 * opened again finds what it has sent.
 */
import { useSyncExternalStore } from 'react';

import { createModuleStore, useModuleStore } from '@/core/moduleStore';
import { onSignOut } from '@/core/session';

interface Change {
  name: string;
}

const underWay = createModuleStore<readonly Change[]>([]);
onSignOut(() => underWay.set([]));

/** At this very moment: a second tap comes before the next drawing. */
export const isUnderWay = (name: string) => underWay.get().some((change) => change.name === name);

export function useIsUnderWay(name: string): boolean {
  const look = () => isUnderWay(name);
  return useSyncExternalStore(underWay.subscribe, look, look);
}

/** For a list whose rows each have a change of their own. */
export function useUnderWay(): (name: string) => boolean {
  const changes = useModuleStore(underWay);
  return (name) => changes.some((change) => change.name === name);
}

/** Runs a change, which counts as under way until it has ended. */
export async function holdChange<Answer>(name: string, run: () => Promise<Answer>): Promise<Answer> {
  const change = { name };
  underWay.set([...underWay.get(), change]);
  try {
    return await run();
  } finally {
    underWay.set(underWay.get().filter((other) => other !== change));
  }
}

/** The same for what a second tap must not send again: gives null while the first is under way. */
export const holdOnce = <Answer>(name: string, run: () => Promise<Answer>): Promise<Answer> | null =>
  isUnderWay(name) ? null : holdChange(name, run);
