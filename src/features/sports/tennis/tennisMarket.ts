/** Markets about a tennis match, worded with its players. */
import { isMarketClosed, isMarketTerminal } from '@/market/marketStatus';
import { inWords } from '@/market/outcomes';
import { apart } from '@/market/shortNames';
import type { DisplayMarket, MarketTeam, TradeSide } from '@/market/types';
import { tradeSideDefaultColors } from '@/theme/palette';

import type { TennisMatch, TennisPlayer } from '../matches/tennisMatch';
import { tennisShortName } from './tennisShortName';

type Players = Pick<TennisMatch, 'player1' | 'player2'>;

const WINNER_CATEGORIES = ['match_winner', 'first_set_winner'];

const faceOf = ({ name, imageUrl }: TennisPlayer) => ({ name, imageUrl });

export const withTennisMatchup = <Market extends DisplayMarket>(
  market: Market,
  { player1, player2 }: Players,
) => ({ ...market, matchup: { home: faceOf(player1), away: faceOf(player2) } });

/** Which of two names stands first in a text; null where neither does. */
function firstNamed(text: string, names: readonly string[]): 0 | 1 | null {
  const words = inWords(text);
  const [a = -1, b = -1] = names.map((name) => words.indexOf(inWords(name)));
  if (a === b) return null;
  return b < 0 || (a >= 0 && a < b) ? 0 : 1;
}

/** How people write a player, the surest way first: two of one family are told apart by what stands before their surname. */
const WAYS_TO_NAME = [
  (name: string) => name,
  tennisShortName,
  (name: string) => tennisShortName(name).replace(/^\p{L}\. /u, ''),
  (name: string) => name.split(' ')[0]!,
];

/** What the first player's button buys on a market about the winner: YES, unless that is the second one's win. */
export function sideOfFirstPlayer(
  { title, yesOutcomeLabel = '' }: Pick<DisplayMarket, 'title' | 'yesOutcomeLabel'>,
  { player1, player2 }: Players,
): TradeSide {
  const names = [player1.name, player2.name];
  const asked = [yesOutcomeLabel, title]
    .flatMap((text) => WAYS_TO_NAME.map((way) => firstNamed(text, names.map(way))))
    .find((found) => found !== null);
  return asked === 1 ? 'no' : 'yes';
}

const teamOf = (team: MarketTeam | undefined, name: string, short: string, color: string): MarketTeam => ({
  ...team,
  short,
  name,
  color: team?.color ?? color,
  imageUrl: team?.imageUrl ?? null,
});

export function withTennisWording<Market extends DisplayMarket>(market: Market, match: Players): Market {
  if (!WINNER_CATEGORIES.includes(market.categorySlug ?? '')) return market;
  const [first, second] = [match.player1.name, match.player2.name];
  const [yes, no] = sideOfFirstPlayer(market, match) === 'yes' ? [first, second] : [second, first];
  const [shortYes, shortNo] = apart([tennisShortName(yes), tennisShortName(no)], [yes, no]);
  return {
    ...market,
    yesOutcomeLabel: shortYes,
    noOutcomeLabel: shortNo,
    teamA: teamOf(market.teamA, yes, shortYes, tradeSideDefaultColors.yes),
    teamB: teamOf(market.teamB, no, shortNo, tradeSideDefaultColors.no),
  };
}

/** A suspended market goes on: trading rests until a point or a result is sure. */
export const isTennisWinnerTradable = (market: DisplayMarket | null): boolean | null =>
  market && !isMarketTerminal(market) && !isMarketClosed(market);
