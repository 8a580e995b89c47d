/** Markets about a tennis match, worded with its players: YES is the first one, NO the second. */
import { isMarketClosed, isMarketTerminal } from '@/market/marketStatus';
import type { DisplayMarket, MarketTeam } from '@/market/types';
import { tradeSideDefaultColors } from '@/theme/palette';

import type { TennisMatch, TennisPlayer } from '../matches/tennisMatch';
import { tennisShortName } from './tennisNames';

const WINNER_CATEGORIES = ['match_winner', 'first_set_winner'];

const faceOf = ({ name, imageUrl }: TennisPlayer) => ({ name, imageUrl });

export const withTennisMatchup = <Market extends DisplayMarket>(
  market: Market,
  { player1, player2 }: Pick<TennisMatch, 'player1' | 'player2'>,
) => ({ ...market, matchup: { home: faceOf(player1), away: faceOf(player2) } });

const teamOf = (team: MarketTeam | undefined, { name }: TennisPlayer, color: string): MarketTeam => ({
  ...team,
  short: tennisShortName(name),
  name,
  color: team?.color ?? color,
  imageUrl: team?.imageUrl ?? null,
});

export function withTennisWording<Market extends DisplayMarket>(
  market: Market,
  { player1, player2 }: Pick<TennisMatch, 'player1' | 'player2'>,
): Market {
  if (!WINNER_CATEGORIES.includes(market.categorySlug ?? '')) return market;
  return {
    ...market,
    yesOutcomeLabel: tennisShortName(player1.name),
    noOutcomeLabel: tennisShortName(player2.name),
    teamA: teamOf(market.teamA, player1, tradeSideDefaultColors.yes),
    teamB: teamOf(market.teamB, player2, tradeSideDefaultColors.no),
  };
}

/** A suspended market goes on: trading rests until a point or a result is sure. */
export const isTennisWinnerTradable = (market: DisplayMarket | null): boolean | null =>
  market && !isMarketTerminal(market) && !isMarketClosed(market);
