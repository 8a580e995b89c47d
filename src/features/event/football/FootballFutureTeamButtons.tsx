/*
 * Draws the two answers to whether a team wins as a pair of price buttons on one market. Both get
 * the same market, team name and trade callback, and differ in side, label, tone and spoken name.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { FootballPriceButton } from '@/features/sports/kit/FootballPriceButton';
import { teamButtonTone } from '@/features/sports/kit/teamColors';
import { spokenFutureAnswers } from '@/features/sports/matches/footballFuture';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { useTheme } from '@/theme/theme';
import { Box } from '@/ui/primitives';

interface Props {
  market: DisplayMarket;
  teamName: string;
  /**
   * Null, or a colour that gives no tone, leaves the yes button in the theme's own colours.
   */
  teamColor: string | null;
  /** Hidden cards pass false and don't follow live prices. */
  liveEnabled?: boolean;
  onTrade: (market: DisplayMarket, side: TradeSide) => void;
}

/** The team wins, or it doesn't, each with its price. */
export const FootballFutureTeamButtons = memo(function FootballFutureTeamButtons({
  market,
  teamName,
  teamColor,
  liveEnabled = true,
  onTrade,
}: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // Only yes wears the team's colour; no keeps the theme's. Remembered so that the tones stay the
  // same objects until the colour or the theme changes.
  const tones = useMemo(
    () => ({
      yes: teamButtonTone(teamColor) ?? { fill: colors.actionYes50, text: colors.actionYes700 },
      no: { fill: colors.actionNo50, text: colors.actionNo700 },
    }),
    [teamColor, colors],
  );
  // A bare "No" says little when heard alone, so screen readers get answers made from the market's
  // title and the team.
  const spoken = spokenFutureAnswers(market.title, teamName, t);
  return (
    <Box flexDirection="row" gap="space2">
      <FootballPriceButton
        {...{ market, liveEnabled, onTrade }}
        yesName={teamName}
        side="yes"
        label={teamName}
        accessibilityName={spoken.yes}
        tone={tones.yes}
      />
      <FootballPriceButton
        {...{ market, liveEnabled, onTrade }}
        yesName={teamName}
        side="no"
        label={t('common.no')}
        accessibilityName={spoken.no}
        tone={tones.no}
      />
    </Box>
  );
});
