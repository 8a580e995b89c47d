/** Markets about a tennis match, worded with its players. */
import { isMarketClosed, isMarketTerminal } from '@/market/marketStatus';
import { inWords } from '@/market/outcomes';
import { apart } from '@/market/shortNames';
import type { DisplayMarket, MarketTeam, TradeSide } from '@/market/types';
import { questionOf } from '@/market/versus';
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

/** "de", "van", an initial, or the "Will" that begins a question. */
const TELLS_NOBODY = /^(?:\p{Ll}.*|.?|Will)$/u;

/** How people write a player. */
const namesOf = (name: string) => [
  name,
  tennisShortName(name),
  ...name.split(/[^\p{L}\p{M}]+/u).filter((word) => !TELLS_NOBODY.test(word)),
];

/** Infinity where the player isn't in the text. What the other one is called, too, tells nothing. */
const placeOf = (player: string, text: string, other: string) =>
  Math.min(
    ...namesOf(player)
      .map(inWords)
      .filter((name) => text.includes(name) && !inWords(other).includes(name))
      .map((name) => text.indexOf(name)),
  );

/** Before a bare name: "Alcaraz vs Sinner - Sinner". */
const MATCH = /^.*\svs?\s.*(?::|\s[-–—])\s/i;

/** What the first player's button buys on a market about the winner: YES, unless that is the second one's win. */
export function sideOfFirstPlayer(
  { title, yesOutcomeLabel = '' }: Pick<DisplayMarket, 'title' | 'yesOutcomeLabel'>,
  { player1: { name: first }, player2: { name: second } }: Players,
): TradeSide {
  const sideIn = (text: string): TradeSide | null => {
    const words = inWords(text);
    const [one, two] = [placeOf(first, words, second), placeOf(second, words, first)];
    if (one === two) return null;
    return one < two ? 'yes' : 'no';
  };
  const question = questionOf(title, (part) => sideIn(part) !== null);
  return sideIn(yesOutcomeLabel) ?? sideIn(question.replace(MATCH, '')) ?? sideIn(title) ?? 'yes';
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
