/*
 * Draws the Yes and No buttons of a market in one of two looks. With both answers and tones known
 * they are FootballPriceButtons, coloured where an answer stands for a team; otherwise both are
 * PlainButtons. In either look a press ends in onTrade with the side alone.
 */
import { memo, useCallback } from 'react';
import { useTranslation } from 'react-i18next';

import { isMarketTradingInactive } from '@/market/marketStatus';
import { sideLabels, type SideLabel } from '@/market/sides';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { useLivePrice, useLiveStatus } from '@/ui/cards/LiveMarket';
import { MatchSideButton } from '@/ui/cards/MatchSideButton';
import { Box } from '@/ui/primitives';

import { FootballPriceButton } from '../kit/FootballPriceButton';
import type { TeamTone } from '../kit/teamColors';
import { type CricketAnswerTeams, withTeamNames } from './cricketCardTeams';

interface Props {
  market: DisplayMarket;
  /** Null where the market isn't known to be about a team. */
  answers: CricketAnswerTeams | null;
  /** Null where the teams' names don't tell them apart. */
  tones: readonly [TeamTone | null, TeamTone | null] | null;
  liveEnabled: boolean;
  onTrade: (side: TradeSide) => void;
}

/** The two answers of a card's market, in the colours of the teams that they stand for. */
export const CricketAnswerButtons = memo(function CricketAnswerButtons({
  market,
  answers,
  tones,
  liveEnabled,
  onTrade,
}: Props) {
  const { t } = useTranslation();
  // FootballPriceButton calls back with the market and the side; this drops the market. The
  // function stays the same for as long as onTrade does.
  const trade = useCallback((_market: DisplayMarket, side: TradeSide) => onTrade(side), [onTrade]);
  const { yes, no } = sideLabels(withTeamNames(market, answers), t);
  if (!answers || !tones) {
    return (
      <Box flexDirection="row" gap="space2">
        <PlainButton side="yes" {...yes} onTrade={onTrade} />
        <PlainButton side="no" {...no} onTrade={onTrade} />
      </Box>
    );
  }
  // The first team belongs to Yes. The second is used only when noIsTeam is set; otherwise No
  // means that the first team doesn't win, so its button is read out that way and has no tone.
  const [own, other] = answers.teams;
  const button = { market, labelLines: 2, liveEnabled, onTrade: trade };
  return (
    <Box flexDirection="row" gap="space2">
      <FootballPriceButton
        {...button}
        side="yes"
        label={yes.label}
        accessibilityName={t('football.toWin', { team: own.name })}
        tone={tones[0]}
      />
      <FootballPriceButton
        {...button}
        side="no"
        label={no.label}
        accessibilityName={
          answers.noIsTeam
            ? t('football.toWin', { team: other.name })
            : t('football.notToWin', { team: own.name })
        }
        tone={answers.noIsTeam ? tones[1] : null}
      />
    </Box>
  );
});

interface PlainProps extends SideLabel, Pick<Props, 'onTrade'> {
  side: TradeSide;
}

/**
 * As a component of its own it can read the live price and status through hooks. Called inside the
 * early return of CricketAnswerButtons, they would change the number of hooks there from one
 * render to another.
 */
function PlainButton({ side, onTrade, ...label }: PlainProps) {
  const press = useCallback(() => onTrade(side), [onTrade, side]);
  return (
    <MatchSideButton
      side={side}
      {...label}
      price={useLivePrice(side)}
      disabled={isMarketTradingInactive(useLiveStatus())}
      onPress={press}
    />
  );
}
