/*
 * Draws a market card in one of two frames, a full one for fluid and rail and a smaller compact
 * one, and offers the identity row and footer for use elsewhere. TickingCard splits the market:
 * figures that move with trading go into a context, the rest goes to a memoised frame as separate
 * props. A tick so draws the small readers of the context and skips the frame. Order counts inside
 * a frame: the press layer comes first, and the content above it lets touches through, except for
 * the trade buttons.
 */
import type { TFunction } from 'i18next';
import {
  type ComponentProps,
  type ComponentType,
  createContext,
  memo,
  type ReactNode,
  use,
  useMemo,
} from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';

import { isMarketTradingInactive } from '@/market/marketStatus';
import { sideLabelsToCut } from '@/market/sides';
import type { DisplayMarket, TradeSide } from '@/market/types';
import type { LayoutMetrics } from '@/theme/layout';
import { useRs, useTheme } from '@/theme/theme';

import { CountdownText } from '../badges/CountdownText';
import { InvestedPill } from '../badges/InvestedPill';
import { ProbBar } from '../badges/ProbBar';
import { StatusPill } from '../badges/StatusPill';
import { Tag } from '../badges/Tag';
import { useMarketInvested } from '../badges/invested';
import { TradeButton } from '../controls/TradeButton';
import { Box, Card, Icon, LETTER_ROOM, Text } from '../primitives';
import { formatTradeCount } from './feedCard';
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

/** One market with its chance and both prices. */
export const MarketCard = memo(function MarketCard(props: MarketCardProps) {
  // Rail and fluid share one frame; without a layout the card is fluid. The memo stops draws where
  // no prop changed, while a tick brings another market object, gets past it and is stopped at the
  // frame.
  return props.layoutMode === 'compact' ? <MarketCardCompact {...props} /> : <MarketCardDefault {...props} />;
});

/** What ticks goes straight to the parts that show it, so that a tick draws those and not the card around them. */
const Figures = createContext<Partial<Pick<DisplayMarket, Figure>>>({});

/**
 * A field that ticks must be named here, in TickingCard's destructuring and in its context value.
 * Left among the rest, it would reach the frame as a changed prop and draw the whole card each
 * time.
 */
type Figure = 'yes' | 'yesPrice' | 'noPrice' | 'tradeAmount' | 'volume' | 'trades';
/**
 * With the figures taken out of the type, a frame that tries to read a price from its props
 * doesn't compile.
 */
type StillMarket = Omit<DisplayMarket, Figure>;
type FrameProps = StillMarket & Omit<MarketCardProps, 'market'>;

/** Gives the frame all of the market that stands still, each value by itself: the market is another with every tick. */
function TickingCard({ Frame, market, ...props }: MarketCardProps & { Frame: ComponentType<FrameProps> }) {
  // The frame's memo compares prop by prop. When yesPrice goes from 6 to 6.4 and the rest keeps
  // its values, the frame sees no change, while a new status does draw it. The display and both
  // handlers are compared too, so a handler made anew on every draw of the parent undoes the
  // saving.
  const { yes, yesPrice, noPrice, tradeAmount, volume, trades, ...still } = market;
  return (
    <Figures value={{ yes, yesPrice, noPrice, tradeAmount, volume, trades }}>
      <Frame {...still} {...props} />
    </Figures>
  );
}

/**
 * Reads the chance here and not in the frame, which would otherwise be drawn with every change of
 * the context.
 */
const Chance = ({ size }: Pick<ComponentProps<typeof ProbBar>, 'size'>) => (
  <ProbBar yes={use(Figures).yes} size={size} />
);

/**
 * The price is missing from the props on purpose: the frame has none to give, and the side picks
 * it from the context.
 */
function SideButton(button: Omit<ComponentProps<typeof TradeButton>, 'price'>) {
  const { yesPrice, noPrice } = use(Figures);
  return <TradeButton {...button} price={button.side === 'yes' ? yesPrice : noPrice} />;
}

const Volume = () => use(Figures).volume;

/**
 * Any new context value draws this, even if only a price moved; the memo then returns the text
 * already made for this count. A new t, as after a change of language, has it made again.
 */
function Trades({ t }: { t: TFunction }) {
  const { trades = 0 } = use(Figures);
  return useMemo(() => formatTradeCount(trades, t), [t, trades]); // plural forms are slow to find
}

interface MetaProps {
  market: StillMarket;
  showTimer: boolean;
  compact?: boolean;
}

/**
 * Status, tag and timer in one line, each left out when there is nothing to show. A label that is
 * a translation key is translated, another is shown as it came, and an empty one gives way to the
 * status itself. The automatic margin holds the timer at the right end.
 */
function MetaRow({ market, showTimer, compact = false }: MetaProps) {
  const { status, statusLabel, tag, closesAtIso } = market;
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

interface TradeButtonsProps extends Pick<MarketCardProps, 'onTrade'> {
  market: StillMarket;
  height?: number;
}

/**
 * Stands outside the Untouched wrappers, since inside them the buttons would get no touches.
 */
function TradeButtons({ market, onTrade, height }: TradeButtonsProps) {
  const { t } = useTranslation();
  const { layout } = useTheme();
  const { yes, no } = sideLabelsToCut(market, t);
  // The status is part of the still market, so when trading stops the buttons learn it through a
  // draw of the frame and not through the context. An undefined height leaves the size to the
  // button.
  const look = { height, disabled: isMarketTradingInactive(market) };
  return (
    <Box flexDirection="row" style={{ gap: layout.marketCardTradeGap }}>
      <SideButton side="yes" outcomeLabel={yes} beside={no} onPress={() => onTrade?.('yes')} {...look} />
      <SideButton side="no" outcomeLabel={no} beside={yes} onPress={() => onTrade?.('no')} {...look} />
    </Box>
  );
}

interface IdentityProps {
  market: Pick<DisplayMarket, 'title'> & ComponentProps<typeof MarketCardIcon>['market'];
  layout: LayoutMetrics;
}

/**
 * Asks for the title and what the icon needs, not a whole market. The badge sets the least height,
 * so a title of one line doesn't make the row lower than the icon.
 */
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

/**
 * A component of its own, so that a change in what the user has invested draws the pill and not
 * the footer around it.
 */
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

/**
 * For use outside TickingCard: it supplies the context that the footer's figures read. FooterFrame
 * by itself would find it empty and show no volume and a count of 0. The frame gets only the id of
 * the market, so another market object with new figures draws those and leaves the frame alone.
 */
export const MarketCardFooter = ({ market, ...frame }: FooterProps) => (
  <Figures value={market}>
    <FooterFrame {...frame} marketNo={market.id} />
  </Figures>
);

const FooterFrame = memo(function FooterFrame({
  marketNo,
  layout,
  opts,
  showFooterStats = true,
}: Omit<FooterProps, 'market'> & { marketNo: string }) {
  const { t } = useTranslation();
  // Both the caller and the display settings must allow a figure. With both figures on, a dot
  // stands between them; with neither, the text is left out and the invested pill stays.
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
                <Volume />
              </Text>
            )}
            {volume && trades && ' · '}
            {trades && <Trades t={t} />}
          </Text>
        )}
        <Invested marketNo={marketNo} />
      </Box>
      {opts.showSave && (
        <Box flexDirection="row" alignItems="center" flexShrink={0} style={{ gap: 2 }}>
          <Icon name="bookmark" size={layout.footerSaveIconSize} stroke={1.75} color="textSecondary" />
          <Text variant="footnote">{t('common.save')}</Text>
        </Box>
      )}
    </Box>
  );
});

/**
 * The card's own press lies behind its content and not around it: a button that holds the trade buttons would hide
 * them from screen readers.
 */
function PressLayer({ label, onPress }: { label: string; onPress?: () => void }) {
  // Without a handler nothing is drawn, so screen readers don't announce a button that does
  // nothing.
  return (
    onPress && (
      <Pressable role="button" aria-label={label} onPress={onPress} style={StyleSheet.absoluteFill} />
    )
  );
}

/**
 * A touch on this content falls through to the press layer behind it. The wrapped sections are no
 * longer direct children of the card, so the card's gap doesn't reach them and has to be given
 * again here.
 */
const Untouched = ({ children, gap }: { children: ReactNode; gap: number }) => (
  <View style={{ pointerEvents: 'none', gap }}>{children}</View>
);

/**
 * The frames are constants declared further down. Reading them while a card is drawn, and not
 * while the module loads, is what makes this order work.
 */
export const MarketCardDefault = (props: MarketCardProps) => <TickingCard {...props} Frame={DefaultFrame} />;
export const MarketCardCompact = (props: MarketCardProps) => <TickingCard {...props} Frame={CompactFrame} />;

/**
 * Whatever isn't named in the parameters counts as the still market, so a new prop of the card has
 * to be named here to stay out of it.
 */
const DefaultFrame = memo(function DefaultFrame({
  display = DEFAULT_CMS_RAIL_DISPLAY,
  layoutMode = 'fluid',
  onPress,
  onTrade,
  ...market
}: FrameProps) {
  const { layout } = useTheme();
  // A rail card can be higher than its content. The spacer takes up the difference above the
  // chance, so that bars, buttons and footers line up along the row.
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
      <PressLayer label={market.title} onPress={onPress} />
      <Untouched gap={gap}>
        <MetaRow market={market} showTimer={display.showTimer} />
        <MarketCardIdentityRow market={market} layout={layout} />
      </Untouched>
      {rail && <View style={styles.spacer} />}
      <Untouched gap={gap}>
        <Chance />
      </Untouched>
      <TradeButtons market={market} onTrade={onTrade} />
      <Untouched gap={gap}>
        <FooterFrame marketNo={market.id} layout={layout} opts={display} />
      </Untouched>
    </Card>
  );
});

/**
 * At least as high as its cell, with the spacer pushing chance and buttons to the bottom so that
 * neighbours line up. There is no footer, so of the display settings only showTimer has an effect
 * here.
 */
const CompactFrame = memo(function CompactFrame({
  display = DEFAULT_CMS_RAIL_DISPLAY,
  onPress,
  onTrade,
  ...market
}: FrameProps) {
  const { layout, spacing } = useTheme();
  const gap = spacing.space2;
  return (
    <Card variant="elevated" width="100%" minHeight="100%" padding="space3" style={{ gap }}>
      <PressLayer label={market.title} onPress={onPress} />
      <Untouched gap={gap}>
        <MetaRow market={market} showTimer={display.showTimer} compact />
        <Box flexDirection="row" alignItems="flex-start" gap="space2">
          <MarketCardIcon market={market} size={compactIconSize(layout)} />
          <Text variant="labelStrong" color="textPrimary" flex={1} {...LETTER_ROOM} numberOfLines={2}>
            {market.title}
          </Text>
        </Box>
      </Untouched>
      <View style={styles.spacer} />
      <Untouched gap={gap}>
        <Chance size="sm" />
      </Untouched>
      <TradeButtons market={market} onTrade={onTrade} height={layout.marketCardCompactTradeHeight} />
    </Card>
  );
});

const styles = StyleSheet.create({ spacer: { flexGrow: 1 } });
