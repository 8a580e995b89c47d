/** Whose win a market is about, and so which of its prices stands under which team. */
import type { CricketScoreboard, ScoreboardTeam } from '@/features/sports/cricket/scoreboard';
import { teamMatchScore } from '@/features/sports/cricket/scoreboardTeams';
import { isGenericYesNoLabel } from '@/market/outcomes';
import type { EventMarketSummary } from '@/market/types';

export type CricketFeaturedMarket = Pick<
  EventMarketSummary,
  | 'marketNo'
  | 'title'
  | 'yesRealtimePrice'
  | 'noRealtimePrice'
  | 'yesOutcomeLabel'
  | 'noOutcomeLabel'
  | 'categorySlug'
>;

type Teams = Pick<CricketScoreboard, 'teamA' | 'teamB'>;
type Side = keyof Teams;

/** In whole percent; null where the market doesn't tell. */
export type TeamChances = Record<Side, number | null>;

const UNKNOWN: TeamChances = { teamA: null, teamB: null };
const OTHER: Record<Side, Side> = { teamA: 'teamB', teamB: 'teamA' };

const WIN = /\b(win|wins|winner|beat|beats)\b/i;
/** What else can be won, or by how much. */
const SOMETHING_ELSE =
  /\b(toss|by|over|overs|innings|session|powerplay|series|cup|league|title|award|player)\b/i;

const isAboutWinner = ({ title, categorySlug }: Pick<EventMarketSummary, 'title' | 'categorySlug'>) =>
  categorySlug ? categorySlug === 'match_winner' : WIN.test(title) && !SOMETHING_ELSE.test(title);

function sideOfLabel({ teamA, teamB }: Teams, label: string | null | undefined): Side | null {
  if (!label || isGenericYesNoLabel(label)) return null;
  const [a, b] = [teamMatchScore(teamA, { name: label }), teamMatchScore(teamB, { name: label })];
  if (a === b) return null;
  return a > b ? 'teamA' : 'teamB';
}

const inWords = (text: string) =>
  ` ${text
    .toLowerCase()
    .replace(/[^\p{L}\p{N}\p{M}]+/gu, ' ')
    .trim()} `;

/** The team that a title names, or the first of two: "Will India beat Australia?" */
function sideOfTitle({ teamA, teamB }: Teams, title: string): Side | null {
  const words = inWords(title);
  const placeOf = ({ name, code }: ScoreboardTeam) => {
    const place = name === '' ? -1 : words.indexOf(inWords(name));
    if (place >= 0) return place;
    // Only in capitals: "can" is no country.
    return code !== '' && title.split(/[^\p{L}\p{N}\p{M}]+/u).includes(code)
      ? words.indexOf(inWords(code))
      : Infinity;
  };
  const [a, b] = [placeOf(teamA), placeOf(teamB)];
  // "India A" holds "India".
  if (a === b) return a === Infinity ? null : teamA.name.length > teamB.name.length ? 'teamA' : 'teamB';
  return a < b ? 'teamA' : 'teamB';
}

/** `canDraw`: whether a match of this format may end without a winner, so that a bare "No" is not the other team's win. */
export function teamChances(
  teams: Teams,
  market: Omit<CricketFeaturedMarket, 'marketNo'> | null,
  { yesChance, canDraw }: { yesChance: number; canDraw: boolean },
): TeamChances {
  if (!market || !isAboutWinner(market)) return UNKNOWN;
  const { title, yesOutcomeLabel, noOutcomeLabel } = market;
  const own = sideOfLabel(teams, yesOutcomeLabel) ?? sideOfTitle(teams, title);
  if (!own) return UNKNOWN;
  const yes = Math.round(yesChance * 100);
  const isBareNo = !noOutcomeLabel?.trim() || isGenericYesNoLabel(noOutcomeLabel);
  const noIsOther = isBareNo ? !canDraw : sideOfLabel(teams, noOutcomeLabel) === OTHER[own];
  return { ...UNKNOWN, [own]: yes, [OTHER[own]]: noIsOther ? 100 - yes : null };
}
