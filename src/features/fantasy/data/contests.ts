/** A match's contests: how they are read, named, sorted, grouped and filtered, and whether one can still be joined. */
import type { TFunction } from 'i18next';

import { isRecord, readAmount, readList } from '@/core/read';

import { formatInrAmount, formatInrBrief } from '@/market/money';

import type { FantasyContestType } from './contestTypes';
import { textIn } from './fields';
import { fantasyMatchVisuals, type FantasyHomeMatch } from './matches';
import { hasPassed, type FantasyMatchState } from './matchState';
import { inTurn, type Order } from './order';

/** Paise, also as text. */
export type Minor = number | string | null | undefined;

export interface FantasyPrizeRow {
  rankFrom: number;
  rankTo: number;
  amountMinor: Minor;
}

export interface FantasyPrizeTable {
  prizePoolMinor?: Minor;
  firstPrizeMinor?: Minor;
  winnerCount?: number;
  rows?: FantasyPrizeRow[];
}

/**
 * Reading checks nothing but `contestNo`; the rest is passed on as the server sent it. That is why
 * amounts go through `fantasyMinorNumber` before they are compared or shown.
 */
export interface FantasyContest {
  contestNo: string;
  title: string;
  type?: (Pick<FantasyContestType, 'key' | 'name' | 'imageUrl'> & { shortName?: string }) | null;
  /** "mega", "mid", "small", "h2h", "practice" or another. */
  size: string;
  status?: string;
  displayStatus?: string;
  entryFeeMinor: Minor;
  capacity: number;
  spotsLeft: number;
  /** Null where nobody is limited. */
  maxEntriesPerUser?: number | null;
  /** The prizes grow with the entries. */
  flexible?: boolean;
  /** The prizes once it is full. */
  max?: FantasyPrizeTable;
  /** The prizes as it is filled now. */
  current?: FantasyPrizeTable;
  lineupLockAt?: string | null;
  tournamentName?: string;
}

/** The match's own fields come with its contests, as far as the server sends them. */
export interface FantasyContestLobby
  extends
    FantasyMatchState,
    Partial<
      Pick<
        FantasyHomeMatch,
        | 'homeTeamName'
        | 'awayTeamName'
        | 'homeShortName'
        | 'awayShortName'
        | 'scheduledAt'
        | 'tournamentName'
        | 'homeImageUrl'
        | 'awayImageUrl'
        | 'externalFixtureId'
      >
    > {
  subtitle?: string;
  formatStr?: string;
  contests: FantasyContest[];
}

/**
 * `type` comes from the first contest of the group, and is null for the group of those without a
 * league.
 */
export interface FantasyContestGroup {
  key: string;
  type: FantasyContest['type'] | null;
  contests: FantasyContest[];
}

export interface FantasyLeagueChip {
  key: string;
  label: string;
}

/**
 * A key added here also needs an order in `ORDERS`, or the types no longer match.
 */
export const FANTASY_SORTS = ['filled', 'size', 'entry', 'winnings'] as const;
export type FantasySortKey = (typeof FANTASY_SORTS)[number];
export const DEFAULT_FANTASY_SORT: FantasySortKey = 'filled';
export const FANTASY_CONTESTS_PER_PAGE = 3;

const UNTYPED = '__untyped';
/**
 * An empty text counts as found, so a later spelling is not tried after it.
 */
const firstText = (...values: unknown[]) => values.find((value) => typeof value === 'string');

/** One without a number can't be opened or joined. */
const readContests = (value: unknown) =>
  readList(value, (row) => (textIn(row, 'contestNo') ? (row as unknown as FantasyContest) : null));

/**
 * Accepts a bare list of contests or a record that has `contests`; anything else is an empty
 * lobby.
 */
export function asFantasyMatchContests(value: unknown): FantasyContestLobby {
  if (Array.isArray(value)) return { contests: readContests(value) };
  if (!isRecord(value) || !('contests' in value)) return { contests: [] };
  const tournamentName = firstText(value.tournamentName, value.tournament_name);
  const subtitle = firstText(value.subtitle, value.match_subtitle, value.matchSubtitle);
  const formatStr = firstText(value.formatStr, value.format_str);
  // The raw fields come first so that the ones read here replace them, with the checked contests
  // last. An empty subtitle is kept, while an empty tournament name adds nothing.
  return {
    ...value,
    ...(tournamentName && { tournamentName }),
    ...(subtitle !== undefined && { subtitle }),
    ...(formatStr !== undefined && { formatStr }),
    ...fantasyMatchVisuals(value),
    contests: readContests(value.contests),
  };
}

export const fantasyMinorNumber = (value: Minor): number => readAmount(value);

export const formatFantasyMinor = (value: Minor): string => formatInrAmount(fantasyMinorNumber(value) / 100);

/** The best first prize of them all, without paise that are nought; null when none has one. */
export function topFantasyPrize(contests: readonly FantasyContest[]): string | null {
  // The leading 0 answers for an empty list, where `Math.max` alone would give -Infinity.
  const top = Math.max(0, ...contests.map(({ max }) => fantasyMinorNumber(max?.firstPrizeMinor)));
  return top > 0 ? formatInrBrief(top / 100) : null;
}

/** "1", "2–10"; some servers name only one end. */
export const prizeRankLabel = ({ rankFrom, rankTo }: Partial<FantasyPrizeRow>): string =>
  [...new Set([rankFrom, rankTo])].filter((rank) => typeof rank === 'number').join('–');

const SEPARATOR = ' · ';

/** What stands behind the last dot between the parts of a title; empty when nothing does. */
function lastPart(title: string): string {
  const at = title.lastIndexOf(SEPARATOR);
  return at === -1 ? '' : title.slice(at + SEPARATOR.length).trim();
}

/** The contest's own name in a title that may begin with the match. */
export function cleanContestTitle(title: string, matchTitle?: string): string {
  // `Match A · Mega Contest` loses `Match A`, then the blanks and the dot in front, and `Mega
  // Contest` remains. If nothing remains, the title is treated as one without the match's name.
  if (matchTitle && title.startsWith(matchTitle)) {
    const rest = title
      .slice(matchTitle.length)
      .replace(/^[\s·:–-]+/, '')
      .trim();
    if (rest) return rest;
  }
  return lastPart(title) || title;
}

/**
 * The order of these keys is also the order of the size chips.
 */
const SIZE_NAMES = {
  mega: 'fantasy.sizeMega',
  mid: 'fantasy.sizeMid',
  small: 'fantasy.sizeSmall',
  h2h: 'fantasy.sizeH2h',
  practice: 'fantasy.sizePractice',
} as const;
const SIZES = Object.keys(SIZE_NAMES);

const isKnownSize = (size: string): size is keyof typeof SIZE_NAMES => SIZES.includes(size);

/** The name of a size; null for one that this build doesn't know. */
export function fantasySizeName(size: string | undefined, t: TFunction): string | null {
  const known = (size ?? '').toLowerCase();
  return isKnownSize(known) ? t(SIZE_NAMES[known]) : null;
}

export function contestDisplayName(
  { type, size, title }: Partial<Pick<FantasyContest, 'type' | 'size' | 'title'>>,
  t: TFunction,
): string {
  const own = (title ?? '').trim();
  // Uses `||`, so an empty text passes the turn on just as a missing one does. A known size comes
  // before the title: `MEGA` gives the name for mega whatever the title says, while `giant` leaves
  // it to the title.
  return type?.name?.trim() || fantasySizeName(size, t) || lastPart(own) || own || t('fantasy.sizePractice');
}

/**
 * With 100 places and 10 left the ratio is 0.9. The limits hold it between 0 and 1 even when more
 * places are left than there are, and no capacity gives 0 instead of a division by zero.
 */
export function fantasyFillRatio({ capacity, spotsLeft }: Pick<FantasyContest, 'capacity' | 'spotsLeft'>) {
  return capacity > 0 ? Math.min(1, Math.max(0, (capacity - spotsLeft) / capacity)) : 0;
}

export const isBeforeLineupLock = (lineupLockAt: string | null | undefined, now = Date.now()): boolean =>
  !hasPassed(lineupLockAt, now);

export function canJoinFantasyContest(
  contest: Pick<FantasyContest, 'spotsLeft' | 'status' | 'displayStatus' | 'lineupLockAt'>,
  { locked = false, now = Date.now() }: { locked?: boolean; now?: number } = {},
): boolean {
  // `locked` lets a caller who already knows of the match's lock close the contest, whatever its
  // own lock time says.
  if (locked || contest.spotsLeft <= 0) return false;
  if (contest.status !== 'upcoming' && contest.status !== 'live') return false;
  // A missing `displayStatus` closes nothing; one that is there must be `open`.
  if (contest.displayStatus && contest.displayStatus !== 'open') return false;
  return isBeforeLineupLock(contest.lineupLockAt, now);
}

const feeOf = ({ entryFeeMinor }: FantasyContest) => fantasyMinorNumber(entryFeeMinor);
const poolOf = ({ max }: FantasyContest) => fantasyMinorNumber(max?.prizePoolMinor);

/**
 * Each comparison under `filled` counts only where those before it find no difference: fuller
 * first, then cheaper, then the larger pool. Contest numbers settle the rest and are compared as
 * text. The other three orders leave equal contests as they came.
 */
const ORDERS: Record<FantasySortKey, Order<FantasyContest>> = {
  filled: inTurn(
    (a, b) => fantasyFillRatio(b) - fantasyFillRatio(a),
    (a, b) => feeOf(a) - feeOf(b),
    (a, b) => poolOf(b) - poolOf(a),
    (a, b) => a.contestNo.localeCompare(b.contestNo),
  ),
  size: (a, b) => b.capacity - a.capacity,
  entry: (a, b) => feeOf(a) - feeOf(b),
  winnings: (a, b) => poolOf(b) - poolOf(a),
};

/**
 * Sorts a copy, as the list given is read-only.
 */
export const sortFantasyContests = (contests: readonly FantasyContest[], sortKey: FantasySortKey) =>
  [...contests].sort(ORDERS[sortKey]);

/**
 * Collects the contests by league in one pass and then sorts the groups, not the contests: inside
 * a group they keep the order they came in, so a list sorted beforehand stays sorted.
 */
export function groupFantasyContests(
  contests: readonly FantasyContest[],
  types: readonly FantasyContestType[],
): FantasyContestGroup[] {
  const groups = new Map<string, FantasyContestGroup>();
  for (const contest of contests) {
    // An empty key counts as no league, too.
    const key = contest.type?.key || UNTYPED;
    const group = groups.get(key);
    if (group) group.contests.push(contest);
    else groups.set(key, { key, type: key === UNTYPED ? null : contest.type, contests: [contest] });
  }
  const order = new Map(types.map(({ key, sortOrder }) => [key, sortOrder]));
  // Leagues that `types` doesn't list, and the group without a league, share the last place. Their
  // difference is 0, so they stay in the order in which they first appeared.
  const placeOf = ({ key }: FantasyContestGroup) => order.get(key) ?? Number.MAX_VALUE;
  return [...groups.values()].sort((a, b) => placeOf(a) - placeOf(b));
}

/** One chip for each league; where no contest has one, for each size. A single chip would choose nothing. */
export function fantasyLeagueChips(
  contests: readonly FantasyContest[],
  types: readonly FantasyContestType[],
  sizeLabel: (size: string) => string,
): FantasyLeagueChip[] {
  // The group without a league has no type and so gets no chip. One league beside such contests is
  // therefore a single chip, and none are shown.
  const leagues = groupFantasyContests(contests, types).flatMap(({ key, type }) =>
    type ? [{ key: `type:${key}`, label: type.shortName?.trim() || type.name }] : [],
  );
  // Sorted for the sake of the unknown sizes, which follow the known ones alphabetically: `small`,
  // `mega` and `xl` become mega, small, xl.
  const sizes = [...new Set(contests.map(({ size }) => size))].sort();
  const known = SIZES.filter((size) => sizes.includes(size));
  const others = sizes.filter((size) => !SIZES.includes(size));
  // The prefixes `size:` and `type:` keep a size and a league of the same name apart;
  // `filterByLeagueKey` relies on the same spelling.
  const bySize = [...known, ...others].map((size) => ({ key: `size:${size}`, label: sizeLabel(size) }));
  const chips = leagues.length > 0 ? leagues : bySize;
  return chips.length > 1 ? chips : [];
}

/**
 * Takes a key made by `fantasyLeagueChips`; null means that no chip is chosen and keeps all
 * contests. A key that matches nothing gives an empty list.
 */
export function filterByLeagueKey(contests: readonly FantasyContest[], chipKey: string | null) {
  if (chipKey === null) return [...contests];
  if (chipKey.startsWith('size:')) return contests.filter(({ size }) => `size:${size}` === chipKey);
  return contests.filter(({ type }) => `type:${type?.key ?? ''}` === chipKey);
}
