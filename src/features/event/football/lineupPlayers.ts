/** Who in the line-ups is meant by a name in the time line, and what the match has given him. */
import type {
  FootballLineupPlayer,
  FootballLineupSide,
  FootballMatchLineups,
} from '@/features/sports/matches/footballLineups';
import type { FootballSide } from '@/features/sports/matches/footballMatch';
import type { FootballTimelineEntry } from '@/features/sports/matches/footballTimeline';

export interface PlayerBadges {
  goals: number;
  ownGoals: number;
  yellow: boolean;
  red: boolean;
}

export interface PhotoCredit {
  name: string;
  credit: string;
}

/** Names are compared in this form: the two lists seldom agree on accents and signs. */
export const normaliseName = (name: string): string =>
  name
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/ø/gi, 'o')
    .replace(/[^a-z0-9\s]/gi, ' ')
    .toLowerCase()
    .replace(/\s+/g, ' ')
    .trim();

const playersOf = (side: FootballLineupSide | null) => (side ? [...side.starters, ...side.substitutes] : []);

export const lineupPlayers = ({ home, away }: FootballMatchLineups): FootballLineupPlayer[] => [
  ...playersOf(home),
  ...playersOf(away),
];

function splitName(normalised: string) {
  const [first = '', ...rest] = normalised.split(' ');
  return rest.length > 0 ? { first, surname: rest.join(' ') } : { first: '', surname: first };
}

/** "j" and "jose" may be one person, and so may a surname alone. */
const agree = (one: string, other: string) => one.startsWith(other) || other.startsWith(one);

/** By the whole name, else by the surname. Null when two players fit: a wrong badge is worse than none. */
export function findLineupPlayer(
  lineups: FootballMatchLineups,
  side: FootballSide,
  name: string,
): FootballLineupPlayer | null {
  const wanted = normaliseName(name);
  if (!wanted) return null;
  const candidates = playersOf(lineups[side]).map((player) => ({ player, name: normaliseName(player.name) }));
  const exact = candidates.filter((one) => one.name === wanted);
  const { first, surname } = splitName(wanted);
  const fitting =
    exact.length > 0
      ? exact
      : candidates.filter((one) => {
          const own = splitName(one.name);
          return own.surname === surname && agree(own.first, first);
        });
  return fitting.length === 1 ? fitting[0]!.player : null;
}

/** Whose line-up the player stands in. An own goal counts for the other team. */
export function eventPlayerSide({ kind, team }: FootballTimelineEntry): FootballSide | null {
  if (kind !== 'own_goal' || team === null) return team;
  return team === 'home' ? 'away' : 'home';
}

export function eventPlayers(event: FootballTimelineEntry, lineups: FootballMatchLineups | null) {
  const side = eventPlayerSide(event);
  const find = (name: string | null) =>
    lineups && side && name !== null ? findLineupPlayer(lineups, side, name) : null;
  return { player: find(event.player), playerOut: find(event.playerOut) };
}

const BADGED: Partial<
  Record<FootballTimelineEntry['kind'], (badges: PlayerBadges) => Partial<PlayerBadges>>
> = {
  goal: ({ goals }) => ({ goals: goals + 1 }),
  penalty: ({ goals }) => ({ goals: goals + 1 }),
  own_goal: ({ ownGoals }) => ({ ownGoals: ownGoals + 1 }),
  yellow_card: () => ({ yellow: true }),
  red_card: () => ({ red: true }),
  second_yellow: () => ({ yellow: true, red: true }),
};
const NO_BADGES: PlayerBadges = { goals: 0, ownGoals: 0, yellow: false, red: false };

/** By the player's own record: names may repeat. */
export type BadgeMap = ReadonlyMap<FootballLineupPlayer, PlayerBadges>;

export function lineupBadges(
  events: readonly FootballTimelineEntry[],
  lineups: FootballMatchLineups,
): BadgeMap {
  const badges = new Map<FootballLineupPlayer, PlayerBadges>();
  for (const event of events) {
    const change = BADGED[event.kind];
    const { player } = eventPlayers(event, lineups);
    if (!change || !player) continue;
    const before = badges.get(player) ?? NO_BADGES;
    badges.set(player, { ...before, ...change(before) });
  }
  return badges;
}

/** Each credit once. */
export function photoCredits(players: readonly (FootballLineupPlayer | null)[]): PhotoCredit[] {
  const credits = new Map<string, PhotoCredit>();
  for (const player of players) {
    if (!player?.imageUrl || !player.imageCredit) continue;
    const { name, imageCredit: credit } = player;
    const key = `${name}|${credit}`;
    if (!credits.has(key)) credits.set(key, { name, credit });
  }
  return [...credits.values()];
}
