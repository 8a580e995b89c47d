/** What the app asks for again by itself, after a failure: nobody waits for it, so it must not show as loading. */
import { useSyncExternalStore } from 'react';

import { createModuleStore } from '@/core/moduleStore';

const quiet = createModuleStore<readonly string[]>([]);

export function useIsQuiet(requestId = ''): boolean {
  const look = () => quiet.get().includes(requestId);
  return useSyncExternalStore(quiet.subscribe, look, look);
}

interface Question extends PromiseLike<unknown> {
  requestId: string;
}

export async function askQuietly(ask: () => Question): Promise<void> {
  const question = ask();
  const { requestId } = question;
  quiet.set([...quiet.get(), requestId]);
  await question;
  quiet.set(quiet.get().filter((id) => id !== requestId));
}

/** Somebody has pressed Retry, and may wait for a question that is under way already. */
export const endQuiet = () => quiet.set([]);
