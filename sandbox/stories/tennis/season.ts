import type { World } from '../../world';
import { Fixtures, pairUp } from '../fixtures';
import { TennisMatch } from './match';
import { TENNIS_PLAYERS } from './players';

const MINUTE_MS = 60_000;

/** One match after the other, the first of them under way from the start. */
export function playOpen(world: World) {
  const random = world.random.fork('tennis');
  const next = pairUp(TENNIS_PLAYERS);
  const now = world.now();
  const announce = (startsAtMs: number) =>
    new TennisMatch(world, random.fork(String(startsAtMs)), next(), startsAtMs, 'Pune Open');
  world.tell(new Fixtures(announce, 16 * MINUTE_MS, [now - 7 * MINUTE_MS, now + 11 * MINUTE_MS]));
}
