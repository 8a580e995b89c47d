/*
 * Checks for newer scripts at the start and whenever the app becomes active, fetches them, and
 * reports when they are ready for a restart. State drives what is drawn, while two refs remember
 * which update was fetched last and which one was put off.
 */
import * as Updates from 'expo-updates';
import { useEffect, useRef, useState } from 'react';

import { readRecord } from '@/core/read';
import { isPreviewClient } from '@/core/runningBuild';
import { subscribeToAppActive } from '@/realtime/appActive';

/** Whether this build can load newer scripts by itself. */
export const isOtaUpdateEnabled = (): boolean => !isPreviewClient() && Updates.isEnabled;

/** Fetches newer scripts when there are some, and restarts into them when the user says so. */
export function useAppUpdate() {
  const [readyToRestart, setReadyToRestart] = useState(false);
  const [restarting, setRestarting] = useState(false);
  const fetchedId = useRef<string | null>(null);
  // Kept only while the component is mounted, so after a fresh start the same update may be
  // offered again.
  const dismissedId = useRef<string | null>(null);

  useEffect(() => {
    if (!isOtaUpdateEnabled()) return;
    let isChecking = false;
    const check = async () => {
      // Coming back to the app during a slow download must not start a second one.
      if (isChecking) return;
      isChecking = true;
      try {
        if (!(await Updates.checkForUpdateAsync()).isAvailable) return;
        const { isNew, manifest } = await Updates.fetchUpdateAsync();
        if (!isNew) return;
        fetchedId.current = manifestUpdateId(manifest);
        // An update without an id never counts as put off, so it is offered again after the next
        // fetch.
        const isDismissed = fetchedId.current !== null && fetchedId.current === dismissedId.current;
        if (!isDismissed) setReadyToRestart(true);
      } catch {
        // The next return to the app asks again.
      } finally {
        isChecking = false;
      }
    };
    void check();
    return subscribeToAppActive((isActive) => void (isActive && check()));
  }, []);

  const restart = async () => {
    setRestarting(true);
    // Only a failure resets the flag, as a successful reload replaces the running app.
    await Updates.reloadAsync().catch(() => setRestarting(false));
  };
  const dismiss = () => {
    dismissedId.current = fetchedId.current;
    setReadyToRestart(false);
  };
  return { readyToRestart, restarting, restart, dismiss };
}

const manifestUpdateId = (manifest: unknown): string | null => {
  const { id } = readRecord(manifest);
  return typeof id === 'string' ? id : null;
};
