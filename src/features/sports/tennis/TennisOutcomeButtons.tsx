/*
 * Draws two price buttons on one market, one for each player, trading opposite sides. The side of
 * the first player is read from the market, so the players keep their places on screen whichever
 * of them holds yes.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import type { DisplayMarket, TradeSide } from '@/market/types';
import { Box } from '@/ui/primitives';

import { FootballPriceButton } from '../kit/FootballPriceButton';
import type { TennisMatch } from '../matches/tennisMatch';
import { sideOfFirstPlayer } from './tennisMarket';
import { tennisSideTones } from './tennisSideTones';

interface Props {
  match: Pick<TennisMatch, 'player1' | 'player2'>;
  /** On the winner. */
  market: DisplayMarket;
  liveEnabled?: boolean;
  onTrade: (market: DisplayMarket, side: TradeSide) => void;
}

/** A button for each player to win. */
export const TennisOutcomeButtons = memo(function TennisOutcomeButtons({ match, ...button }: Props) {
  const { t } = useTranslation();
  const { player1, player2 } = match;
  // If the first player holds no, the second button below gets yes. Fixing yes to the first button
  // would trade on the wrong player there.
  const side = sideOfFirstPlayer(button.market, match);
  // Depends on the two colours and not on the match, so a refreshed match with equal colours keeps
  // its tones.
  const tones = useMemo(() => tennisSideTones(player1.color, player2.color), [player1.color, player2.color]);
  return (
    <Box flexDirection="row" gap="space2">
      <FootballPriceButton
        {...button}
        side={side}
        label={player1.name}
        labelLines={2}
        accessibilityName={t('tennis.toWin', { player: player1.name })}
        tone={tones.first}
      />
      <FootballPriceButton
        {...button}
        side={side === 'yes' ? 'no' : 'yes'}
        label={player2.name}
        labelLines={2}
        accessibilityName={t('tennis.toWin', { player: player2.name })}
        tone={tones.second}
      />
    </Box>
  );
});
