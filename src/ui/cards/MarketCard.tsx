import { type ComponentProps, memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';

import { isMarketTradingInactive } from '@/market/marketStatus';
import type { DisplayMarket, TradeSide } from '@/market/types';
import type { LayoutMetrics } from '@/theme/layout';
import { useRs, useTheme } from '@/theme/theme';

import { CountdownText } from '../badges/CountdownText';
import { InvestedPill } from '../badges/InvestedPill';
import { ProbBar } from '../badges/ProbBar';
import { StatusPill } from '../badges/StatusPill';
import { Tag } from '../badges/Tag';
import { useMarketInvested } from '../badges/useInvested';
import { TradeButton } from '../controls/TradeButton';
import { Box, Card, Icon, LETTER_ROOM, Text } from '../primitives';
import { MarketCardIcon } from './MarketCardIcon';
import { DEFAULT_CMS_RAIL_DISPLAY, type RailDisplay } from './railDisplay';

export type MarketCardLayout = 'fluid' | 'rail' | 'compact';

export interface MarketCardProps {
  market: DisplayMarket;
  display?: RailDisplay;
  /** "rail" has the height of its row, "compact" fills its cell, "fluid" is as high as it needs. */
  layoutMode?: MarketCardLayout;
  onPress?: () => void;
  onTrade?: (side: TradeSide) => void;
}

/** The compact card's icon: smaller, but still to be recognised. */
export const compactIconSize = ({ teamBadgeSize }: LayoutMetrics) =>
  Math.round(Math.max(28, teamBadgeSize * 0.78));

/**
 * One market with its chance and both prices. Its parts take the few values they draw and not the market, which is
 * another one with every tick: a new price then draws the prices and not the card.
 */
export const MarketCard = memo(function MarketCard(props: MarketCardProps) {
  return props.layoutMode === 'compact' ? <MarketCardCompact {...props} /> : <MarketCardDefault {...props} />;
});

interface MetaProps extends Pick<DisplayMarket, 'status' | 'statusLabel' | 'tag' | 'closesAtIso'> {
  showTimer: boolean;
  compact?: boolean;
}

function MetaRow({ status, statusLabel, tag, closesAtIso, showTimer, compact = false }: MetaProps) {
  const { t, i18n } = useTranslation();
  const { layout } = useTheme();
  const rs = useRs();
  // Not every label is a key: servers send statuses of their own.
  const label = statusLabel && i18n.exists(statusLabel) ? String(t(statusLabel as never)) : statusLabel;
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      minHeight={compact ? rs(20) : layout.marketCardMetaRowHeight}
      style={{ gap: rs(6) }}
    >
      {status && (
        <Box flexShrink={1}>
          <StatusPill kind={status} compact={compact}>
            {label || status}
          </StatusPill>
        </Box>
      )}
      {tag && (
        <Box flexShrink={1}>
          <Tag>{tag}</Tag>
        </Box>
      )}
      {showTimer && (
        // Keeps its place once the time is over, so that a row of cards stays in line.
        <Box
          minWidth={layout.marketCardTimerMinWidth}
          flexShrink={0}
          alignItems="flex-end"
          style={{ marginLeft: 'auto' }}
        >
          <CountdownText
            targetIso={closesAtIso}
            variant={compact ? 'footnote' : 'meta'}
            color="textSecondary"
            numberOfLines={1}
          />
        </Box>
      )}
    </Box>
  );
}

function TradeButtons({
  market,
  onTrade,
  height,
}: Pick<MarketCardProps, 'market' | 'onTrade'> & { height?: number }) {
  const { layout } = useTheme();
  const disabled = isMarketTradingInactive(market);
  return (
    <Box flexDirection="row" style={{ gap: layout.marketCardTradeGap }}>
      <TradeButton
        side="yes"
        price={market.yesPrice}
        outcomeLabel={market.yesOutcomeLabel}
        height={height}
        disabled={disabled}
        onPress={() => onTrade?.('yes')}
      />
      <TradeButton
        side="no"
        price={market.noPrice}
        outcomeLabel={market.noOutcomeLabel}
        height={height}
        disabled={disabled}
        onPress={() => onTrade?.('no')}
      />
    </Box>
  );
}

interface IdentityProps {
  market: Pick<DisplayMarket, 'title'> & ComponentProps<typeof MarketCardIcon>['market'];
  layout: LayoutMetrics;
}

export function MarketCardIdentityRow({ market, layout }: IdentityProps) {
  return (
    <Box flexDirection="row" alignItems="center" minHeight={layout.teamBadgeSize} style={{ gap: 10 }}>
      <MarketCardIcon market={market} size={layout.teamBadgeSize} />
      <Text variant="cardTitle" flex={1} {...LETTER_ROOM} numberOfLines={2}>
        {market.title}
      </Text>
    </Box>
  );
}

const Invested = ({ marketNo }: { marketNo: string }) => (
  <InvestedPill amount={useMarketInvested(marketNo)} />
);

interface FooterProps {
  market: Pick<DisplayMarket, 'id' | 'volume' | 'trades'>;
  layout: LayoutMetrics;
  opts: RailDisplay;
  /** Whether traded volume and count may show at all. */
  showFooterStats?: boolean;
}

export function MarketCardFooter({ market, layout, opts, showFooterStats = true }: FooterProps) {
  const { t } = useTranslation();
  const volume = showFooterStats && opts.showVolume;
  const trades = showFooterStats && opts.showTrades;
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      justifyContent="space-between"
      minHeight={layout.marketCardFooterRowHeight}
      style={{ gap: 8 }}
    >
      <Box flexDirection="row" alignItems="center" flexShrink={1} style={{ gap: 8 }}>
        {(volume || trades) && (
          <Text
            variant="footnote"
            fontVariant={['tabular-nums']}
            flexShrink={1}
            {...LETTER_ROOM}
            numberOfLines={1}
          >
            {volume && `${t('common.volume')} `}
            {volume && (
              <Text variant="microStrong" color="textPrimary">
                {market.volume}
              </Text>
            )}
            {volume && trades && ' · '}
            {trades && t('common.trades', { count: market.trades })}
          </Text>
        )}
        <Invested marketNo={market.id} />
      </Box>
      {opts.showSave && (
        <Box flexDirection="row" alignItems="center" flexShrink={0} style={{ gap: 2 }}>
          <Icon name="bookmark" size={layout.footerSaveIconSize} stroke={1.75} color="textSecondary" />
          <Text variant="footnote">{t('common.save')}</Text>
        </Box>
      )}
    </Box>
  );
}

/**
 * The card's own press lies behind its content and not around it: a button that holds the trade buttons would hide
 * them from screen readers.
 */
function PressLayer({ label, onPress }: { label: string; onPress?: () => void }) {
  return (
    onPress && (
      <Pressable role="button" aria-label={label} onPress={onPress} style={StyleSheet.absoluteFill} />
    )
  );
}

const Untouched = ({ children, gap }: { children: ReactNode; gap: number }) => (
  <View style={{ pointerEvents: 'none', gap }}>{children}</View>
);

export function MarketCardDefault({
  market,
  display = DEFAULT_CMS_RAIL_DISPLAY,
  layoutMode = 'fluid',
  onPress,
  onTrade,
}: MarketCardProps) {
  const { layout } = useTheme();
  const { title, kind, category, imageUrl, teamA, teamB, asset } = market;
  const rail = layoutMode === 'rail';
  const gap = layout.marketCardSectionGap;
  return (
    <Card
      variant="elevated"
      padding="cardPadding"
      // At least: a title of two lines or larger letters need more, and would push the buttons out of the card.
      minHeight={rail ? layout.marketCardRailHeight : undefined}
      style={{ gap }}
    >
      <PressLayer label={title} onPress={onPress} />
      <Untouched gap={gap}>
        <MetaRow
          status={market.status}
          statusLabel={market.statusLabel}
          tag={market.tag}
          closesAtIso={market.closesAtIso}
          showTimer={display.showTimer}
        />
        <MarketCardIdentityRow
          market={{ title, kind, category, imageUrl, teamA, teamB, asset }}
          layout={layout}
        />
      </Untouched>
      {rail && <View style={styles.spacer} />}
      <Untouched gap={gap}>
        <ProbBar yes={market.yes} />
      </Untouched>
      <TradeButtons market={market} onTrade={onTrade} />
      <Untouched gap={gap}>
        <MarketCardFooter market={market} layout={layout} opts={display} />
      </Untouched>
    </Card>
  );
}

export function MarketCardCompact({
  market,
  display = DEFAULT_CMS_RAIL_DISPLAY,
  onPress,
  onTrade,
}: MarketCardProps) {
  const { layout, spacing } = useTheme();
  const { title, kind, category, imageUrl, teamA, teamB, asset } = market;
  const gap = spacing.space2;
  return (
    <Card variant="elevated" width="100%" minHeight="100%" padding="space3" style={{ gap }}>
      <PressLayer label={title} onPress={onPress} />
      <Untouched gap={gap}>
        <MetaRow
          status={market.status}
          statusLabel={market.statusLabel}
          tag={market.tag}
          closesAtIso={market.closesAtIso}
          showTimer={display.showTimer}
          compact
        />
        <Box flexDirection="row" alignItems="flex-start" gap="space2">
          <MarketCardIcon
            market={{ kind, category, imageUrl, teamA, teamB, asset }}
            size={compactIconSize(layout)}
          />
          <Text variant="labelStrong" color="textPrimary" flex={1} {...LETTER_ROOM} numberOfLines={2}>
            {title}
          </Text>
        </Box>
      </Untouched>
      <View style={styles.spacer} />
      <Untouched gap={gap}>
        <ProbBar yes={market.yes} size="sm" />
      </Untouched>
      <TradeButtons market={market} onTrade={onTrade} height={layout.marketCardCompactTradeHeight} />
    </Card>
  );
}

const styles = StyleSheet.create({ spacer: { flexGrow: 1 } });
