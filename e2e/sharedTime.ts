import type { Page } from '@playwright/test';

import type { Servers } from '../sandbox/servers';
import { goesInSteps, stopTime } from './tapOn';

const STEP_MS = 100;

/**
 * Lets time go on for the page and the servers together until the page is closed, so that a round runs through; it can be
 * moved on. A busy page gets small steps, or a result would be gone before it is drawn. Its clock may be ahead of theirs.
 */
export async function shareTime(page: Page, servers: Servers, pageAheadMs = 0) {
  goesInSteps.add(page);
  let nowMs = await stopTime(page);
  let last = Promise.resolve();
  const moveTo = (atMs: number, move: 'runFor' | 'fastForward') => {
    last = last.then(async () => {
      const byMs = Math.max(0, atMs - nowMs);
      nowMs += byMs;
      servers.advance(Math.max(0, nowMs - pageAheadMs - servers.now()));
      await page.clock[move](byMs).catch((error: Error) => {
        if (!/Test ended|has been closed/.test(error.message)) throw error;
      });
    });
    return last;
  };
  const goOn = async () => {
    for (let beforeMs = Date.now(); !page.isClosed();) {
      await new Promise((resolve) => setTimeout(resolve, 30));
      const passedMs = Date.now() - beforeMs;
      beforeMs += passedMs;
      await moveTo(nowMs + Math.min(STEP_MS, passedMs), 'runFor');
    }
  };
  void goOn(); // what goes wrong in it fails the test
  return {
    now: () => nowMs,
    skipTo: (atMs: number) => moveTo(atMs, 'fastForward'),
  };
}
