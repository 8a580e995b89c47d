/** Makes readings of a match out of the text that its event stream has sent so far. */
import type { MatchLiveSnapshot } from '@/market/liveTypes';

import { parseMatchStreamerEnvelope, readJsonRecord } from './matchDocument';

const EVENT_END = '\n\n';
const LONGEST_CATCH_UP_FRAME = 256;
/** The request keeps all text that it received, so a long stream is begun anew. */
const RECYCLE_LENGTH = 512_000;
const RECYCLE_LENGTH_CAUGHT_UP = 180_000;

/** Takes the complete events out of the text. */
export function consumeSseBuffer(text: string): { dataLines: string[]; rest: string } {
  const events = text.split(EVENT_END);
  const rest = events.pop() ?? '';
  return { dataLines: events.map(dataOf).filter((data) => data !== ''), rest };
}

function dataOf(event: string): string {
  let data = '';
  for (const line of event.split('\n')) {
    if (!line.startsWith('data:')) continue;
    const part = line.slice(line[5] === ' ' ? 6 : 5);
    data = data === '' ? part : `${data}\n${part}`;
  }
  return data;
}

/** The server has repeated the state of the match; what follows is live. */
export function isSseCatchUpFrame(data: string): boolean {
  return data.length <= LONGEST_CATCH_UP_FRAME && readJsonRecord(data)?.type === 'subscribed';
}

export interface CatchUp {
  caughtUp: boolean;
  /** The newest state that was repeated, until it is known to be the last. */
  replay: MatchLiveSnapshot | null;
}

/** The newest reading of a batch of events. What is repeated counts once, when all of it is there. */
export function foldMatchSseLines(dataLines: readonly string[], before: CatchUp) {
  let { caughtUp, replay } = before;
  let latest: MatchLiveSnapshot | null = null;
  for (const data of dataLines) {
    if (isSseCatchUpFrame(data)) {
      caughtUp = true;
      continue;
    }
    const snapshot = parseMatchStreamerEnvelope(data);
    if (!snapshot) continue;
    if (caughtUp) latest = snapshot;
    else replay = snapshot;
  }
  return caughtUp ? { caughtUp, replay: null, emit: latest ?? replay } : { caughtUp, replay, emit: null };
}

/** Only between two events, so that none is cut; unless one grows without an end. */
export function shouldRecycleMatchStream(
  total: number,
  pending: number,
  caughtUp: boolean,
  sinceCatchUp = 0,
): boolean {
  if (pending > 0) return pending >= RECYCLE_LENGTH;
  return total >= RECYCLE_LENGTH || (caughtUp && sinceCatchUp >= RECYCLE_LENGTH_CAUGHT_UP);
}
