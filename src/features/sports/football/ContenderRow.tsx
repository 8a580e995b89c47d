/*
 * Draws one team of a competition with its crest, name, chance and a bar in the team's colour, and
 * a price button where trading is offered. The chance is read through `useMarketEntity`, while the
 * bar is measured against the favourite's share from when the list was loaded. The two can drift
 * apart, so the bar's width is kept within limits.
 */
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useMarketEntity } from '@/api/useLiveMarks';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { FootballCrest } from '../kit/FootballCrest';
import { FootballPriceButton } from '../kit/FootballPriceButton';
import { isFaintOn, teamButtonTone } from '../kit/teamColors';
import { type FootballFutureTeam, spokenFutureAnswers } from '../matches/footballFuture';

interface Props {
  team: FootballFutureTeam;
  market: DisplayMarket;
  /** The favourite's chance when the list was loaded: its bar is full. */
  leaderShare: number;
  liveEnabled: boolean;
  onPress: () => void;
  /**
   * Without it the row has no price button, and the part that opens the event takes the full
   * width.
   */
  onTrade?: (market: DisplayMarket, side: TradeSide) => void;
}

/** A team that may win the competition. */
export const ContenderRow = memo(function ContenderRow({
  team: { name, imageUrl, color },
  market,
  leaderShare,
  liveEnabled,
  onPress,
  onTrade,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { colors } = useTheme();
  const { yes } = useMarketEntity(market, { enabled: liveEnabled });
  // Falls back to the theme's yes colours when the team's colour gives no tone. Memoised, so a new
  // price alone doesn't hand the button a new object.
  const tone = useMemo(
    () => teamButtonTone(color) ?? { fill: colors.yes50, text: colors.yes700 },
    [color, colors],
  );
  // A team colour too close to the bar's track would not be seen, so it gets a border. The
  // fallback colour, used when `color` is null, gets none.
  const needsOutline = color !== null && isFaintOn(colors.surfaceInput, color);
  // With a leader at 40, a team at 20 fills 50%. A team at 1 would fill 2.5% and is raised to 6,
  // so that something shows; one that has since climbed to 50 would reach 125% and is held at 100.
  const width = Math.min(100, Math.max(6, (yes / leaderShare) * 100));
  return (
    <Box flexDirection="row" alignItems="center" gap="space3">
      <Pressable role="button" onPress={onPress} style={FREE_WIDTH}>
        <Box role="img" aria-label={name} style={{ gap: 6 }}>
          <Box flexDirection="row" alignItems="center" gap="space2">
            <FootballCrest uri={imageUrl} name={name} size={28} />
            <Text variant="cardTitle" flex={1} {...LETTER_ROOM} numberOfLines={1}>
              {name}
            </Text>
            <Text variant="cardTitle" fontVariant={['tabular-nums']}>{`${yes}%`}</Text>
          </Box>
          <Box height={rs(4)} borderRadius="full" overflow="hidden" backgroundColor="surfaceInput">
            <Box
              testID="football-contender-bar"
              height="100%"
              borderRadius="full"
              borderWidth={needsOutline ? 1 : 0}
              borderColor="textSecondary"
              style={{ width: `${width}%`, backgroundColor: color ?? colors.yes500 }}
            />
          </Box>
        </Box>
      </Pressable>
      {onTrade && (
        <Box flexDirection="row" width={rs(76)} flexShrink={0}>
          <FootballPriceButton
            {...{ market, tone, liveEnabled, onTrade }}
            side="yes"
            yesName={name}
            accessibilityName={spokenFutureAnswers(market.title, name, t).yes}
          />
        </Box>
      )}
    </Box>
  );
});

/**
 * Takes the width that the fixed price button leaves. `minWidth: 0` lets it become narrower than a
 * long name, which is then cut to one line.
 */
const FREE_WIDTH = { flex: 1, minWidth: 0 };
