/*
 * Keeps tennis courts supplied with matches. `playOpen` sets up three courts, and each one steps
 * its matches, drops those that are over and announces new ones until enough lie ahead.
 * `announceTennis` draws two sides, leaving out players whose other matches start at nearly the
 * same time. `meetSisters` goes round that draw and puts two fixed players against each other.
 */
import type { Random } from '../../random';
import type { Story, World } from '../../world';
import { again } from '../fixtures';
import { TennisMatch } from './match';
import { type Discipline, type DisciplineName, DISCIPLINES, idOf, type Side, SISTERS } from './players';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
const DAY_MS = 24 * HOUR_MS;

/** Matches on one court, so many of them announced ahead. */
class Court implements Story {
  private readonly matches: TennisMatch[] = [];
  /**
   * Counts on when matches end, because it is the place in the repeating programme.
   */
  private announced = 0;

  constructor(
    private readonly world: World,
    private readonly random: Random,
    private readonly programme: readonly DisciplineName[],
    private readonly ahead: number,
    private readonly everyMs: number,
    private nextStartMs: number,
  ) {
    this.announce(world.now());
  }

  step(now: number) {
    for (const match of this.matches) match.step(now);
    // The filter runs before `splice` empties the array, so the survivors go back into the same
    // readonly field.
    this.matches.splice(0, Infinity, ...this.matches.filter((match) => !match.isOver()));
    this.announce(now);
  }

  private announce(now: number) {
    // Matches already begun don't count. With a first start 5.5 minutes ago and 18 minutes between
    // starts, this announces -5.5, 12.5, 30.5 and 48.5: one begun, three ahead.
    while (this.matches.filter(({ event }) => event.startsAtMs > now).length < this.ahead) {
      const name = this.programme[this.announced % this.programme.length]!;
      this.matches.push(announceTennis(this.world, this.random, name, this.nextStartMs));
      this.announced += 1;
      // Servers that slept don't make up for it.
      this.nextStartMs = Math.max(this.nextStartMs, now - 8 * MINUTE_MS) + this.everyMs;
    }
  }
}

/** A match between sides that have time for it. */
export function announceTennis(
  world: World,
  random: Random,
  name: DisciplineName,
  startsAtMs: number,
): TennisMatch {
  const discipline: Discipline = DISCIPLINES[name];
  const busy = [...world.tennisMatches.values()]
    .filter(({ event }) => Math.abs(event.startsAtMs - startsAtMs) < HOUR_MS / 2)
    .flatMap(({ sides }) => sides.flat());
  // Compares player objects, not ids, which works because the sides share the objects of one list.
  // One busy partner rules out a pair.
  const isFree = (side: Side) => !side.some((player) => busy.includes(player));
  const free = discipline.sides.filter(isFree);
  // With fewer than two free sides there is no opponent to draw, so all sides are allowed again,
  // busy or not.
  const choice = free.length > 1 ? free : discipline.sides;
  const one = random.pick(choice);
  const two = random.pick(choice.filter((side) => idOf(side) !== idOf(one)));
  return new TennisMatch(world, random.fork(String(startsAtMs)), [one, two], startsAtMs, discipline);
}

/** Two players whom only their first names tell apart. */
export function meetSisters(world: World) {
  const random = world.random.fork('sisters');
  again(world, () => {
    const [one, two] = SISTERS;
    // Read inside the callback, so each run counts three days from its own moment.
    const startsAtMs = world.now() + 3 * DAY_MS;
    const match = new TennisMatch(world, random, [[one], [two]], startsAtMs, DISCIPLINES.women);
    world.tell(match);
    return match.event;
  });
}

/** Two courts where somebody mostly plays, and the matches of the days to come. */
export function playOpen(world: World) {
  const random = world.random.fork('tennis');
  const now = world.now();
  const court = (
    programme: DisciplineName[],
    { ahead, everyMs, firstMs }: Record<'ahead' | 'everyMs' | 'firstMs', number>,
  ) => world.tell(new Court(world, random, programme, ahead, everyMs, now + firstMs));

  court(['men', 'mixed', 'men', 'five'], { ahead: 3, everyMs: 18 * MINUTE_MS, firstMs: -5.5 * MINUTE_MS });
  court(['women', 'doubles', 'women'], { ahead: 3, everyMs: 26 * MINUTE_MS, firstMs: -3 * MINUTE_MS });
  // Fills the coming days: eight starts, from 19 to 54 hours ahead.
  court(['women', 'five', 'men', 'doubles'], { ahead: 8, everyMs: 5 * HOUR_MS, firstMs: 19 * HOUR_MS });
}
