import type { Account } from '../accounts';
import { createRandom, hash, type Random } from '../random';
import { Refusal } from '../refusal';
import type { CricketMatch } from '../stories/cricket/match';
import { squadOf, type CricketPlayer, type Role } from '../stories/cricket/squads';
import type { ListedEvent, World } from '../world';
import { POINTS_RULES, scoreMatch } from './points';

/** What the fantasy contests need to know of a match, whoever plays it. */
export type Fixture = Pick<CricketMatch, 'fixtureId' | 'teams' | 'scorecard'> & {
  event: Pick<ListedEvent, 'title' | 'startsAtMs' | 'metadata'>;
};

export interface Lineup {
  pids: string[];
  captainPid: string;
  viceCaptainPid: string;
}
export interface SavedTeam extends Lineup {
  teamNo: string;
  label: string;
}
export interface PoolPlayer extends CricketPlayer {
  team: string;
  credit: number;
}

export const TEAM_RULES = {
  squadSize: 11,
  creditCap: 100,
  maxFromOneSide: 10,
  captainMultiplier: POINTS_RULES.multipliers.captain,
  viceCaptainMultiplier: POINTS_RULES.multipliers.viceCaptain,
  roles: {
    WK: { min: 1, max: 4 },
    BAT: { min: 1, max: 6 },
    AR: { min: 1, max: 4 },
    BOWL: { min: 1, max: 6 },
  } satisfies Record<Role, { min: number; max: number }>,
};

const MINUTE_MS = 60_000;
/** The toss, with the elevens, comes so long before the start. */
const TOSS_MS = 5 * MINUTE_MS;
/** The score provider calls a match live a little after its first ball. */
const LIVE_AFTER_MS = 20_000;
const PICTURED = 3;
const CROWD = 60;
/** How people usually divide eleven places. */
const SHAPES: Record<Role, number>[] = [
  { WK: 1, BAT: 4, AR: 2, BOWL: 4 },
  { WK: 1, BAT: 4, AR: 3, BOWL: 3 },
  { WK: 2, BAT: 3, AR: 2, BOWL: 4 },
  { WK: 1, BAT: 3, AR: 3, BOWL: 4 },
  { WK: 2, BAT: 4, AR: 2, BOWL: 3 },
];

const refuse = (code: string, message: string) => new Refusal(422, message, { code });
const creditsOf = (players: PoolPlayer[]) =>
  Math.round(players.reduce((total, { credit }) => total + credit * 10, 0)) / 10;

/** A cricket match, seen by those who pick teams of its players. */
export class FantasyMatch {
  readonly teamsOf = new Map<Account, SavedTeam[]>();
  /** Who is no longer in the squad. */
  readonly withdrawn = new Set<string>();
  private readonly squads: PoolPlayer[];
  private crowd: Lineup[] | null = null;
  private scored: { at: string; points: Map<string, number> } | null = null;
  private lastTeam = 0;

  constructor(
    private readonly world: World,
    readonly fixture: Fixture,
  ) {
    this.squads = fixture.teams.flatMap((team) =>
      squadOf(team).map((player, place) => ({
        ...player,
        team: team.short,
        credit: worthOf(player.playerId, place < 11),
      })),
    );
  }

  get id() {
    return this.fixture.fixtureId;
  }
  get startsAtMs() {
    return this.fixture.event.startsAtMs;
  }
  get tournament() {
    return String(this.fixture.event.metadata.competition);
  }
  get isLocked() {
    return this.world.now() >= this.startsAtMs;
  }
  get isLineupOut() {
    return this.world.now() >= this.startsAtMs - TOSS_MS;
  }
  get status(): 'upcoming' | 'live' | 'finished' | 'cancelled' {
    const { result } = this.fixture.scorecard;
    if (result) return result.winner === null ? 'cancelled' : 'finished';
    return this.world.now() >= this.startsAtMs + LIVE_AFTER_MS ? 'live' : 'upcoming';
  }
  get isOver() {
    return this.fixture.scorecard.result !== null;
  }

  /** What was decided at the toss; null before it. Whoever wins it bats first here. */
  get toss(): string | null {
    if (!this.isLineupOut) return null;
    const { scorecard, teams } = this.fixture;
    return `${teams[scorecard.innings[0]!.batting]!.name} won the toss and chose to bat`;
  }

  get players() {
    return this.squads.filter(({ playerId }) => !this.withdrawn.has(playerId));
  }
  isPlaying(playerId: string) {
    return this.isLineupOut && this.fixture.scorecard.elevens.flat().some((one) => one.playerId === playerId);
  }

  /** By player, once somebody plays. */
  get points(): ReadonlyMap<string, number> {
    const { scorecard } = this.fixture;
    if (!this.isLocked) return new Map();
    const at = `${scorecard.deliveries.length} ${scorecard.result?.note}`;
    if (this.scored?.at !== at) this.scored = { at, points: scoreMatch(scorecard) };
    return this.scored.points;
  }

  /** A team's points, with captain and vice-captain as the app counts them. */
  pointsOf({ pids, captainPid, viceCaptainPid }: Lineup): number {
    const { captainMultiplier, viceCaptainMultiplier } = TEAM_RULES;
    return pids.reduce((total, pid) => {
      const points = this.points.get(pid) ?? 0;
      if (pid === captainPid) return total + points * captainMultiplier;
      return total + (pid === viceCaptainPid ? Math.floor(points * viceCaptainMultiplier) : points);
    }, 0);
  }

  /** Teams of those who are not here in person. */
  get crowdTeams(): Lineup[] {
    const random = createRandom(hash(`crowd ${this.id}`));
    this.crowd ??= Array.from({ length: CROWD }, () => this.inventTeam(random));
    return this.crowd;
  }

  /** How many of a hundred teams have the player, and how many made him captain or vice-captain. */
  popularityOf(playerId: string) {
    const all: Lineup[] = [...this.crowdTeams, ...[...this.teamsOf.values()].flat()];
    const share = (isSo: (team: Lineup) => boolean) =>
      Math.round((all.filter(isSo).length * 1000) / all.length) / 10;
    return {
      selectedByPct: share(({ pids }) => pids.includes(playerId)),
      captainByPct: share(({ captainPid }) => captainPid === playerId),
      viceCaptainByPct: share(({ viceCaptainPid }) => viceCaptainPid === playerId),
    };
  }

  savedBy(account: Account): SavedTeam[] {
    return this.teamsOf.get(account) ?? [];
  }

  /** Saves a new team, or changes one; its entries play what it then is. */
  save(account: Account, lineup: Lineup, teamNo?: string): SavedTeam {
    if (this.isLocked || this.isOver) throw new Refusal(409, 'Lineups for this match are locked');
    const teams = this.savedBy(account);
    const known = teams.find((team) => team.teamNo === teamNo);
    if (teamNo !== undefined && !known) throw new Refusal(404, 'Team not found');
    this.check(lineup);
    const { pids, captainPid, viceCaptainPid } = lineup;
    if (known) return Object.assign(known, { pids, captainPid, viceCaptainPid });
    this.lastTeam += 1;
    const team = {
      teamNo: `${this.id}-${this.lastTeam}`,
      label: `T${teams.length + 1}`,
      pids,
      captainPid,
      viceCaptainPid,
    };
    this.teamsOf.set(account, [...teams, team]);
    return team;
  }

  private check({ pids, captainPid, viceCaptainPid }: Lineup) {
    const { squadSize, creditCap, maxFromOneSide, roles } = TEAM_RULES;
    if (pids.length === 0) throw new Refusal(400, 'pids required');
    if (new Set(pids).size !== pids.length) throw refuse('duplicate_player', 'A player is in it twice');
    if (pids.length !== squadSize) throw refuse('need_eleven', 'Eleven players, please');
    if (captainPid === viceCaptainPid) throw refuse('captain_is_vice', 'One is both');
    if (!pids.includes(captainPid) || !pids.includes(viceCaptainPid))
      throw refuse('captain_not_in_xi', 'They must play');
    const players = pids.flatMap((pid) => this.players.find(({ playerId }) => playerId === pid) ?? []);
    if (players.length !== pids.length) throw refuse('player_not_in_pool', 'Somebody is not in the squad');
    if (creditsOf(players) > creditCap) throw refuse('credit_cap', 'Over the cap');
    for (const { short } of this.fixture.teams)
      if (players.filter(({ team }) => team === short).length > maxFromOneSide)
        throw refuse('team_cap', 'Too many');
    for (const [role, { min, max }] of Object.entries(roles)) {
      const count = players.filter((player) => player.role === role).length;
      if (count < min || count > max)
        throw refuse(`role_${role.toLowerCase()}`, 'Too many or too few of a kind');
    }
  }

  /** A team that the rules allow, as somebody who knows a little about cricket would pick it. */
  inventTeam(random: Random): Lineup {
    const { players } = this;
    const playing = new Set(this.fixture.scorecard.elevens.flat().map(({ playerId }) => playerId));
    const likes = ({ credit, playerId }: PoolPlayer) => credit ** 2 * (playing.has(playerId) ? 6 : 1);
    for (;;) {
      const shape = random.pick(SHAPES);
      const picked = Object.entries(shape).flatMap(([role, count]) => {
        const ofRole = players.filter((player) => player.role === role);
        return draw(ofRole, count, likes, random);
      });
      if (creditsOf(picked) > TEAM_RULES.creditCap) continue;
      const [captain, vice] = draw(picked, 2, likes, random);
      return {
        pids: picked.map(({ playerId }) => playerId),
        captainPid: captain!.playerId,
        viceCaptainPid: vice!.playerId,
      };
    }
  }
}

/** In tenths. The known names cost more, so that nobody can have all of them. */
function worthOf(playerId: string, isRegular: boolean): number {
  const talent = (hash(`talent ${playerId}`) % 100) / 100;
  return Math.round(isRegular ? 75 + talent * 30 : 65 + talent * 15) / 10;
}

/** Some have sent no picture. */
export const faceOf = ({ playerId, name }: CricketPlayer) =>
  hash(playerId) % PICTURED === 0 ? null : `/pictures/face/${encodeURIComponent(name)}.svg`;

/** So many of them, the liked ones more often. */
function draw<T>(from: T[], count: number, likes: (one: T) => number, random: Random): T[] {
  const left = [...from];
  return Array.from({ length: count }, () => {
    let luck = random.next() * left.reduce((total, one) => total + likes(one), 0);
    const at = left.findIndex((one) => (luck -= likes(one)) <= 0);
    return left.splice(Math.max(0, at), 1)[0]!;
  });
}
