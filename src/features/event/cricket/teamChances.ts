/** Whose win a market is about, and so which of its prices stands under which team. */
import type { CricketScoreboard, ScoreboardTeam } from '@/features/sports/cricket/scoreboard';
import { teamMatchScore } from '@/features/sports/cricket/scoreboardTeams';
import { inWords, isGenericYesNoLabel, isOneLabel, parseVersusTitle } from '@/market/outcomes';
import type { EventMarketSummary } from '@/market/types';
import { questionOf } from '@/market/versus';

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
/** By how much, or what is won on the way to the match. */
const MORE_THAN_A_WIN =
  /\b(toss|by|with|over|overs|innings|session|powerplay|wickets?|runs?|left|before|after|player)\b/i;
/** "3 wickets", in any language; beside two teams to choose from it is a date or the number of the match. */
const COUNTED = /\s\d+\+?\s\p{L}/u;
const OTHER_PRIZE = /\b(series|cup|league|title|award)\b/i;
const NOT_WON = /\b(not|draw|drawn|tie|tied|no result|lose|loses)\b/i;
/** The rule of every match that can't be drawn. */
const SUPER_OVER_COUNTS = /\(?\bincl[a-z]*\.?\s(?:(?:a|the)\s)?super over\)?/i;

/** The teams that a text names, in its order: "Will India beat Australia?" */
function sidesNamed({ teamA, teamB }: Teams, text: string): Side[] {
  const capitals = text.split(/[^\p{L}\p{N}\p{M}]+/u);
  const namesOf = (side: Side, { name, code }: ScoreboardTeam) => {
    // A code only in capitals, since "can" is no country, and none that both teams share.
    const isCode = code !== '' && teamA.code !== teamB.code && capitals.includes(code);
    return [name, isCode ? code : ''].map((own) => ({ side, words: inWords(own) }));
  };
  const names = [...namesOf('teamA', teamA), ...namesOf('teamB', teamB)].filter(({ words }) => words.trim());
  // The longest first, and then only what it leaves: "MI Emirates" holds "MI", and "India A" India.
  names.sort((one, other) => other.words.length - one.words.length);
  let rest = inWords(text);
  const places: Partial<Record<Side, number>> = {};
  for (const { side, words } of names) {
    const place = rest.indexOf(words);
    if (place < 0 || places[side] !== undefined) continue;
    places[side] = place;
    rest = rest.replace(words, ` ${'_'.repeat(words.length - 2)} `);
  }
  const { teamA: a = Infinity, teamB: b = Infinity } = places;
  const sides: Side[] = a < b ? ['teamA', 'teamB'] : ['teamB', 'teamA'];
  return sides.filter((side) => places[side] !== undefined);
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
  const question = questionOf(title, (part) => sidesNamed(teams, part).length > 0);
  const sides = sidesNamed(teams, question);
  return sides.length === 1 || isBare(yesOutcomeLabel) ? sides[0] : undefined;
}

function isAboutWinner(teams: Teams, market: WinnerMarket): boolean {
  const { categorySlug, yesOutcomeLabel } = market;
  const title = market.title.replace(SUPER_OVER_COUNTS, '');
  if (NOT_WON.test(`${title} ${yesOutcomeLabel ?? ''}`)) return false;
  if (MORE_THAN_A_WIN.test(title) || (isBare(yesOutcomeLabel) && COUNTED.test(title))) return false;
  if (categorySlug) return categorySlug === 'match_winner';
  if (WIN.test(title)) return !OTHER_PRIZE.test(title);
  // "India vs Australia", and not a word more.
  const parties = parseVersusTitle(title);
  const isTeam = (party: string) =>
    [teams.teamA, teams.teamB].some((team) => teamMatchScore(team, { name: party }) > 1);
  return parties !== null && isTeam(parties.partyA) && isTeam(parties.partyB);
}

const withTellingLabels = (market: WinnerMarket): WinnerMarket =>
  isOneLabel(market.yesOutcomeLabel, market.noOutcomeLabel)
    ? { ...market, yesOutcomeLabel: null, noOutcomeLabel: null }
    : market;

/** `canDraw`: whether a match of this format may end without a winner, so that a bare "No" is not the other team's win. */
export function teamChances(
  teams: Teams,
  asked: WinnerMarket | null,
  { yesChance, canDraw }: { yesChance: number; canDraw: boolean },
): TeamChances {
  const market = asked && withTellingLabels(asked);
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
