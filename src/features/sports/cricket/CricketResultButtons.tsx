/*
 * Draws three price buttons in the fixed order home, draw, away. The three markets come together
 * in `result`, so either all buttons can be drawn or the caller draws something else. Team names
 * and colours are passed in and must follow the same home and away order as the markets.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import type { DisplayMarket, TradeSide } from '@/market/types';
import { Box } from '@/ui/primitives';

import { FootballPriceButton } from '../kit/FootballPriceButton';
import type { TeamTone } from '../kit/teamColors';
import type { CricketMatchResult } from './useCricketMatchResult';

interface Props {
  result: CricketMatchResult;
  homeLabel: string;
  awayLabel: string;
  homeTone: TeamTone | null;
  awayTone: TeamTone | null;
  liveEnabled: boolean;
  /**
   * Called with the market of the pressed button, which differs from one button to the next.
   */
  onTrade: (market: DisplayMarket, side: TradeSide) => void;
}

/** The three ways in which a match can end; each button buys the YES of a market of its own. */
export const CricketResultButtons = memo(function CricketResultButtons({
  result,
  homeLabel,
  awayLabel,
  homeTone,
  awayTone,
  liveEnabled,
  onTrade,
}: Props) {
  const { t } = useTranslation();
  // `as const` keeps `side` the literal `yes`; as a plain string it would not fit the type of a
  // trade side.
  const button = { side: 'yes', labelLines: 2, liveEnabled, onTrade } as const;
  // The short label is what is seen, while this fuller wording, such as "MI to win", is the
  // accessible name.
  const toWin = (team: string) => t('football.toWin', { team });
  return (
    <Box flexDirection="row" gap="space2">
      <FootballPriceButton
        {...button}
        market={result.home}
        label={homeLabel}
        yesName={homeLabel}
        accessibilityName={toWin(homeLabel)}
        tone={homeTone}
      />
      <FootballPriceButton
        {...button}
        market={result.draw}
        label={t('football.draw')}
        yesName={t('football.draw')}
        accessibilityName={t('football.draw')}
      />
      <FootballPriceButton
        {...button}
        market={result.away}
        label={awayLabel}
        yesName={awayLabel}
        accessibilityName={toWin(awayLabel)}
        tone={awayTone}
      />
    </Box>
  );
});
