/** Whose win a market is about, and so which of its prices stands under which team. */
import type { CricketScoreboard, ScoreboardTeam } from '@/features/sports/cricket/scoreboard';
import { teamMatchScore } from '@/features/sports/cricket/scoreboardTeams';
import { inWords, isGenericYesNoLabel, parseVersusTitle } from '@/market/outcomes';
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

type WinnerMarket = Omit<CricketFeaturedMarket, 'marketNo'>;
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
const NOT_WON = /\b(draw|drawn|tie|tied|no result|lose|loses)\b/i;

/** The teams that a text names, in its order: "Will India beat Australia?" */
function sidesNamed({ teamA, teamB }: Teams, text: string): Side[] {
  const words = inWords(text);
  const placeOf = ({ name, code }: ScoreboardTeam) => {
    const place = name === '' ? -1 : words.indexOf(inWords(name));
    if (place >= 0) return place;
    // Only in capitals: "can" is no country.
    return code !== '' && text.split(/[^\p{L}\p{N}\p{M}]+/u).includes(code)
      ? words.indexOf(inWords(code))
      : Infinity;
  };
  const [a, b] = [placeOf(teamA), placeOf(teamB)];
  // "India A" holds "India".
  if (a === b) return a === Infinity ? [] : [teamA.name.length > teamB.name.length ? 'teamA' : 'teamB'];
  const sides: Side[] = a < b ? ['teamA', 'teamB'] : ['teamB', 'teamA'];
  return Math.max(a, b) === Infinity ? sides.slice(0, 1) : sides;
}

const isBare = (label: string | null | undefined) => !label?.trim() || isGenericYesNoLabel(label);

function sideOfLabel(teams: Teams, label: string | null | undefined): Side | null {
  if (!label || isBare(label)) return null;
  const [named] = sidesNamed(teams, label);
  if (named) return named;
  const likeness = ({ name, code }: ScoreboardTeam) => {
    const score = teamMatchScore({ name, code }, { name: label });
    // A part of a code is no name: "Win" holds "WI".
    return score > 1 ? score : teamMatchScore({ name }, { name: label });
  };
  const [a, b] = [likeness(teams.teamA), likeness(teams.teamB)];
  if (a === b) return null;
  return a > b ? 'teamA' : 'teamB';
}

/** Where YES says something else than yes, a title with both teams doesn't tell which of them is meant. */
function sideOfTitle(teams: Teams, { title, yesOutcomeLabel }: WinnerMarket): Side | undefined {
  const sides = sidesNamed(teams, title);
  return sides.length === 1 || isBare(yesOutcomeLabel) ? sides[0] : undefined;
}

function isAboutWinner(teams: Teams, market: WinnerMarket): boolean {
  const { title, categorySlug, yesOutcomeLabel } = market;
  if (NOT_WON.test(`${title} ${yesOutcomeLabel ?? ''}`)) return false;
  if (categorySlug) return categorySlug === 'match_winner';
  if (WIN.test(title)) return !SOMETHING_ELSE.test(title);
  // "India vs Australia", and not a word more.
  const parties = parseVersusTitle(title);
  const isTeam = (party: string) =>
    [teams.teamA, teams.teamB].some((team) => teamMatchScore(team, { name: party }) > 1);
  return parties !== null && isTeam(parties.partyA) && isTeam(parties.partyB);
}

/** `canDraw`: whether a match of this format may end without a winner, so that a bare "No" is not the other team's win. */
export function teamChances(
  teams: Teams,
  market: WinnerMarket | null,
  { yesChance, canDraw }: { yesChance: number; canDraw: boolean },
): TeamChances {
  if (!market || !isAboutWinner(teams, market)) return UNKNOWN;
  const { yesOutcomeLabel, noOutcomeLabel } = market;
  const own = sideOfLabel(teams, yesOutcomeLabel) ?? sideOfTitle(teams, market);
  if (!own) return UNKNOWN;
  const yes = Math.round(yesChance * 100);
  const noIsOther = isBare(noOutcomeLabel)
    ? !canDraw
    : sideOfLabel(teams, noOutcomeLabel) === OTHER[own] && !NOT_WON.test(noOutcomeLabel ?? '');
  return { ...UNKNOWN, [own]: yes, [OTHER[own]]: noIsOther ? 100 - yes : null };
}
