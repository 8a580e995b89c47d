/*
 * Keeps the contests for a world's cricket matches and moves them along with its clock. A step
 * takes up new matches and opens their contests, lets contests and boards do what is due, and then
 * drops old matches for which nobody has saved a team. Lookups by match, contest or account read
 * the same two maps.
 */
import type { Account } from '../accounts';
import { notFound } from '../refusal';
import type { Story, World } from '../world';
import { openBoards, type Board } from './boards';
import { Contest, type Entry } from './contest';
import { FantasyMatch, type Fixture } from './match';
import { CONTEST_PLANS, FULL_PLAN } from './plans';

const HOUR_MS = 3_600_000;
/** A match stays in the list for a while, so that its end can be seen. */
const LISTED_MS = HOUR_MS / 4;
const KEPT_MS = 3 * HOUR_MS;

/** The fantasy contests about all cricket matches that have a live score. */
export class Fantasy implements Story {
  readonly matches = new Map<string, FantasyMatch>();
  readonly contests = new Map<string, Contest>();
  readonly boards: Board[];
  private readonly overSince = new Map<FantasyMatch, number>();
  private lastContest = 7000;

  /**
   * The boards get a function and not a list, so they see contests added later. The first step
   * fills the maps before the world is told of this story.
   */
  constructor(private readonly world: World) {
    this.boards = openBoards(world, () => this.contests.values());
    this.step(world.now());
    world.tell(this);
  }

  step(now: number) {
    for (const fixture of this.world.cricketMatches.values())
      if (!this.matches.has(fixture.fixtureId)) this.follow(fixture);
    // Contests go first, so that fees refunded in this step no longer count when a board pays out.
    for (const contest of this.contests.values()) contest.step(now);
    for (const board of this.boards) board.step(now);
    for (const match of this.matches.values()) {
      if (!match.isOver) continue;
      const since = this.overSince.get(match) ?? now;
      this.overSince.set(match, since);
      if (since < now - KEPT_MS && match.teamsOf.size === 0) this.forget(match);
    }
  }

  follow(fixture: Fixture): FantasyMatch {
    const match = new FantasyMatch(this.world, fixture);
    this.matches.set(match.id, match);
    for (const plan of [...CONTEST_PLANS, FULL_PLAN]) {
      this.lastContest += 1;
      const contest = new Contest(this.world, match, String(this.lastContest), plan);
      // Strangers take all the places that accounts don't hold in this one, so it shows as full.
      contest.isFilled = plan === FULL_PLAN;
      this.contests.set(contest.contestNo, contest);
    }
    return match;
  }

  /** What can be played, is being played, or has just ended. */
  get listed(): FantasyMatch[] {
    const now = this.world.now();
    // An end that no step has seen yet counts as now, so the match stays listed; 15 minutes later
    // it drops out.
    return [...this.matches.values()]
      .filter((match) => !match.isOver || (this.overSince.get(match) ?? now) > now - LISTED_MS)
      .sort((a, b) => a.startsAtMs - b.startsAtMs);
  }

  match(id: string): FantasyMatch {
    const match = this.matches.get(id);
    if (!match) throw notFound('Match');
    return match;
  }
  contest(contestNo: string): Contest {
    const contest = this.contests.get(contestNo);
    if (!contest) throw notFound('Contest');
    return contest;
  }
  contestsOf(match: FantasyMatch): Contest[] {
    return [...this.contests.values()].filter((contest) => contest.match === match);
  }
  entriesOf(account: Account): { contest: Contest; entry: Entry }[] {
    return [...this.contests.values()].flatMap((contest) =>
      contest.entries.filter((entry) => entry.account === account).map((entry) => ({ contest, entry })),
    );
  }

  private forget(match: FantasyMatch) {
    this.matches.delete(match.id);
    this.overSince.delete(match);
    // contestsOf returns a new array, so deleting from the map meanwhile skips none.
    for (const { contestNo } of this.contestsOf(match)) this.contests.delete(contestNo);
  }
}

/**
 * Held weakly, so a world that is no longer used can go together with its contests.
 */
const all = new WeakMap<World, Fantasy>();

export function fantasyOf(world: World): Fantasy {
  const known = all.get(world) ?? new Fantasy(world);
  all.set(world, known);
  return known;
}
