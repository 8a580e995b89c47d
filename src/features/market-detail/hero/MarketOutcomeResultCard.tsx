/*
 * Draws the closing card of a market: the winning outcome under a trophy, then what the user put
 * in and what came of it, set off by dashed rules. The amounts arrive as numbers or null and are
 * formatted and coloured here. While they load, a skeleton stands in for each of them, and the
 * captions stay in place.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import Svg, { Line } from 'react-native-svg';

import { showAppAlert } from '@/core/show';
import { formatInrAmount, formatPnlRupee, NO_FIGURE } from '@/market/money';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import type { MarketResult } from './useMarketResult';

interface Props extends MarketResult {
  outcomeTitle: string;
}

/**
 * Null and 0 share the neutral colour, so neither a missing figure nor an even result looks like a
 * gain or a loss. A return of 120 takes the yes colour, -50 the no colour.
 */
function toneOf(returns: number | null): ColorToken {
  if (returns === null || returns === 0) return 'textPrimary';
  return returns > 0 ? 'actionYes700' : 'actionNo700';
}

/** How a market ended, and what that meant for the user's money. */
export function MarketOutcomeResultCard({ outcomeTitle, invested, returns, loading }: Props) {
  const { t } = useTranslation();
  const { shadows } = useTheme();
  const rs = useRs();
  // Used as padding and again as a negative margin, so the icon of 14 can be pressed across 14 + 2
  // × 8 = 30 design units without widening the caption row.
  const reach = rs(8); // around the icon, for the finger
  return (
    <Box alignItems="center" gap="space4" paddingHorizontal="pageGutter" paddingVertical="space4">
      <Box
        width={rs(56)}
        height={rs(56)}
        alignItems="center"
        justifyContent="center"
        borderRadius="lg"
        backgroundColor="actionYes500"
        style={shadows.elev2}
      >
        <Icon name="trophy" size={rs(28)} color="textOnBrand" />
      </Box>
      <Box alignItems="center" gap="space1">
        <Text variant="label" color="textSecondary" {...LETTER_ROOM}>
          {t('market.winningOutcome')}
        </Text>
        <Text variant="amountMd" role="heading" textAlign="center">
          {outcomeTitle}
        </Text>
      </Box>
      <DashedRule />
      <Box flexDirection="row" alignItems="center" alignSelf="stretch" gap="space3">
        <Column caption={t('market.youInvested')}>
          <Figure loading={loading} color="textPrimary">
            {invested === null ? NO_FIGURE : formatInrAmount(invested)}
          </Figure>
        </Column>
        <DashedRule height={rs(50)} />
        <Column
          caption={t('market.youEarned')}
          action={
            <Pressable
              role="button"
              aria-label={t('market.youEarned')}
              onPress={() => showAppAlert(t('market.youEarned'), t('market.settledReturnsAfterFeeHint'))}
              style={{ padding: reach, margin: -reach }}
            >
              <Icon name="info" size={rs(14)} color="textSecondary" />
            </Pressable>
          }
        >
          <Figure loading={loading} color={toneOf(returns)}>
            {returns === null ? NO_FIGURE : formatPnlRupee(returns)}
          </Figure>
        </Column>
      </Box>
      <DashedRule />
    </Box>
  );
}

interface ColumnProps {
  caption: string;
  /**
   * Sits beside the caption, which shrinks and is cut to one line to leave room for it.
   */
  action?: ReactNode;
  children: ReactNode;
}

const Column = ({ caption, action, children }: ColumnProps) => (
  <Box flex={1} minWidth={0} alignItems="center" gap="space1">
    <Box flexDirection="row" alignItems="center" gap="space1" maxWidth="100%">
      <Text variant="label" color="textSecondary" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
        {caption}
      </Text>
      {action}
    </Box>
    {children}
  </Box>
);

/**
 * Takes text that is already formatted. A long amount is set in a smaller size until it fits on
 * its one line, since a figure cut short could be misread.
 */
function Figure({ loading, color, children }: { loading: boolean; color: ColorToken; children: string }) {
  const rs = useRs();
  // Comes before the text, so the placeholder for a missing figure is not shown while the amounts
  // are still on their way.
  if (loading) return <SkeletonBlock width={rs(80)} height={rs(24)} />;
  return (
    <Text
      variant="numericLg"
      color={color}
      fontVariant={['tabular-nums']}
      numberOfLines={1}
      adjustsFontSizeToFit
    >
      {children}
    </Text>
  );
}

/** Across the card or, with a height, between two columns. */
function DashedRule({ height }: { height?: number }) {
  const { colors } = useTheme();
  // The height alone sets the direction, and it is used unscaled, so the caller applies `rs`
  // first. Either way the line runs through the middle of a strip 2 thick: a stroke of 1.5 centred
  // on 1 covers 0.25 to 1.75 and is not clipped at the edges.
  const upright = height !== undefined;
  return (
    <Svg width={upright ? 2 : '100%'} height={height ?? 2}>
      <Line
        x1={upright ? 1 : 0}
        y1={upright ? 0 : 1}
        x2={upright ? 1 : '100%'}
        y2={upright ? height : 1}
        stroke={colors.borderDefault}
        strokeWidth={1.5}
        strokeDasharray={[4, 4]}
      />
    </Svg>
  );
}
