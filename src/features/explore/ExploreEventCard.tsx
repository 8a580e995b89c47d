/*
 * Draws an event with its market rows and keeps a price tick from redrawing more than the figures.
 * A row whose market is in `liveMarketById` goes through `LiveMarketRow`, which subscribes for
 * itself; the rest go straight to `MarketRow` with the figures of the feed. `MarketRow` then
 * splits its props: what ticks goes into the `Chance` context, the rest to the memoized
 * `RowFrame`. `Percent` and `BestReturn` read the context below that frame, so a tick reaches them
 * without passing through it.
 */
import type { TFunction } from 'i18next';
import { createContext, memo, use, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useMarketEntity } from '@/api/useLiveMarks';
import { ExploreEventMatchSlot } from '@/features/sports/matches/ExploreEventMatchSlot';
import { higherReturnMultiplier } from '@/market/payout';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { useRs } from '@/theme/theme';
import { tradeActionColorKey } from '@/theme/variants';
import { StatusPill } from '@/ui/badges/StatusPill';
import { ExploreCardFooter } from '@/ui/cards/ExploreCardFooter';
import { ExploreIconSquare } from '@/ui/cards/ExploreIconSquare';
import { eventMarketRow, type EventCardRow } from '@/ui/cards/feedCard';
import { HotCategoryBadges } from '@/ui/cards/HotCategoryBadges';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { EventFeedCard } from './homeFeed';
import { MiniPriceButton } from './MiniPriceButton';

/**
 * These should keep their identity between draws. A new function from the parent gets past every
 * `memo` in this file and redraws the frames.
 */
interface RowActions {
  onOpenMarket?: (marketNo: string) => void;
  onTrade?: (marketNo: string, side: TradeSide) => void;
}

interface Props extends RowActions {
  card: EventFeedCard;
  /** A row whose market is among these follows its live price. */
  liveMarketById?: ReadonlyMap<string, DisplayMarket>;
  /** Hidden pages pass false and don't follow live prices. */
  liveEnabled?: boolean;
  onOpen?: () => void;
  /** The event whose invested amount stands in the footer. */
  investedEventNo?: string;
}

/** An event of the home feed with its first markets. */
export const ExploreEventCard = memo(function ExploreEventCard({
  card,
  liveMarketById,
  liveEnabled = true,
  onOpen,
  onOpenMarket,
  onTrade,
  investedEventNo,
}: Props) {
  const { t } = useTranslation();
  return (
    <Box
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="lg"
      backgroundColor="surfaceCard"
      style={{ padding: 10, gap: 10 }}
    >
      {card.hotTag && <HotCategoryBadges hotTag={card.hotTag} category={card.category} />}
      <Pressable role="button" onPress={onOpen} style={HEADER}>
        <ExploreIconSquare
          iconName={card.iconName}
          color={card.iconColor}
          imageUrl={card.iconUrl}
          matchupTeams={card.matchupTeams}
        />
        <Text variant="cardTitle" flex={1} {...LETTER_ROOM} numberOfLines={2}>
          {card.title}
        </Text>
        {card.match ? <ExploreEventMatchSlot match={card.match} /> : card.live && <LiveMark />}
      </Pressable>
      {card.markets.map((row) => {
        // The map is keyed by the same id as the card's rows. Without a map, or without an entry,
        // the row stays at the figures it came with.
        const market = liveMarketById?.get(row.id);
        // This object is new on each draw, but it is spread into the row, so `memo` compares the
        // two handlers and not the object.
        const actions = { onOpenMarket, onTrade };
        return market ? (
          <LiveMarketRow key={row.id} {...{ market, liveEnabled, t }} {...actions} />
        ) : (
          <MarketRow key={row.id} {...row} {...actions} />
        );
      })}
      <ExploreCardFooter parts={card.footerParts} investedEventNo={investedEventNo} />
    </Box>
  );
});

function LiveMark() {
  const { t } = useTranslation();
  return (
    <Box flexDirection="row" alignItems="center" flexShrink={0} gap="space1">
      <Box width={5} height={5} borderRadius="full" backgroundColor="no500" />
      <Text variant="microStrong" color="no500" letterSpacing={0.4} textTransform="uppercase">
        {t('explore.live')}
      </Text>
    </Box>
  );
}

/**
 * `t` is passed down with the market, so the row's memoized labels are built again when the
 * language changes.
 */
interface LiveRowProps extends RowActions {
  market: DisplayMarket;
  liveEnabled: boolean;
  t: TFunction;
}

/** Takes a tick for itself, so that the card around it stands still. */
const LiveMarketRow = memo(function LiveMarketRow({ market, liveEnabled, t, ...actions }: LiveRowProps) {
  // Each row subscribes separately, so a tick for one market leaves its neighbours alone. With
  // `enabled` false the row stays mounted but follows nothing.
  const { status, apiStatus, yes, yesPrice, noPrice } = useMarketEntity(market, { enabled: liveEnabled });
  // Built from the market as it was given, because the live one is another with every tick.
  const row = useMemo(
    () => eventMarketRow({ ...market, status, apiStatus }, t),
    [market, status, apiStatus, t],
  );
  // The order matters: `row` still holds the figures of the market as given, and the live prices
  // and percentage after it overwrite them.
  return <MarketRow {...row} {...{ yesPrice, noPrice }} pct={yes} {...actions} />;
});

/** What ticks goes straight to its texts, so that a tick draws the texts and not the row around them. */
const Chance = createContext({ pct: 0, yesPrice: 0, noPrice: 0 });

/**
 * The context value is a new object on each draw, so its readers update whenever this row does.
 * `frame` holds the same labels and flags after a mere price tick, which lets `RowFrame` skip it.
 */
const MarketRow = memo(function MarketRow({ pct, yesPrice, noPrice, ...frame }: EventCardRow & RowActions) {
  return (
    <Chance value={{ pct, yesPrice, noPrice }}>
      <RowFrame {...frame} />
    </Chance>
  );
});

/**
 * A field that changes with ticks has to be left out here and carried by `Chance`; otherwise each
 * tick redraws the whole row.
 */
type Still = Omit<EventCardRow, 'pct' | 'yesPrice' | 'noPrice'>;

/**
 * Must not read `Chance` itself: a context update goes past `memo` and would draw the buttons
 * again with every tick. The row's `id` is what both handlers get as the market number.
 */
const RowFrame = memo(function RowFrame({
  id,
  question,
  yesLabel,
  noLabel,
  tradingInactive,
  suspended,
  onOpenMarket,
  onTrade,
}: Still & RowActions) {
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      borderTopWidth={1}
      borderColor="surfaceDivider"
      style={{ gap: 10, paddingTop: 10 }}
    >
      <Pressable role="button" onPress={() => onOpenMarket?.(id)} style={FREE_WIDTH}>
        <Text variant="labelStrong" {...LETTER_ROOM}>
          {question}
        </Text>
        <ChanceLine suspended={suspended} />
      </Pressable>
      <Box flexDirection="row" flexShrink={0} style={{ gap: 6 }}>
        <MiniPriceButton
          side="yes"
          {...yesLabel}
          question={question}
          disabled={tradingInactive}
          onPress={() => onTrade?.(id, 'yes')}
        />
        <MiniPriceButton
          side="no"
          {...noLabel}
          question={question}
          disabled={tradingInactive}
          onPress={() => onTrade?.(id, 'no')}
        />
      </Box>
    </Box>
  );
});

/**
 * `as const` keeps "row" and "center" as literal types, which the style type asks for; inferred as
 * plain strings they would be refused.
 */
const HEADER = { flexDirection: 'row', alignItems: 'center', gap: 10 } as const;
/**
 * Takes the width that the buttons leave, so a long question wraps instead of pushing them out.
 */
const FREE_WIDTH = { flex: 1, gap: 2 };

/**
 * `suspended` comes as a prop because it changes what stands in the line, not just a figure. While
 * it is true `BestReturn` isn't mounted. The minimum height keeps the line from collapsing when
 * there is no return to show.
 */
function ChanceLine({ suspended }: Pick<Still, 'suspended'>) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box flexDirection="row" flexWrap="wrap" alignItems="center" columnGap="space2" minHeight={rs(18)}>
      <Text
        variant="caption"
        fontVariant={['tabular-nums']}
        flexShrink={1}
        {...LETTER_ROOM}
        numberOfLines={1}
      >
        <Percent t={t} />
      </Text>
      {suspended ? (
        <StatusPill kind="suspended" compact>
          {t('common.suspended')}
        </StatusPill>
      ) : (
        <BestReturn />
      )}
    </Box>
  );
}

/**
 * Gives back a bare string, so it has to stand inside a `Text`. In return a tick changes only that
 * string and not the element around it.
 */
function Percent({ t }: { t: TFunction }) {
  const { pct } = use(Chance);
  // A price can move without moving the percentage; the text is then kept and not translated
  // again.
  return useMemo(() => t('explore.percentChance', { pct }), [t, pct]);
}

function BestReturn() {
  // Reads the prices here and not in `ChanceLine`, so that the line and its pill stay out of
  // ticks.
  const { yesPrice, noPrice } = use(Chance);
  // Picks the side that pays more, and its colour follows that side. When there is no multiplier
  // to show, nothing is drawn.
  const best = higherReturnMultiplier(yesPrice, noPrice);
  return (
    best && (
      <Text
        variant="captionStrong"
        color={tradeActionColorKey(best.side, 'label700')}
        fontVariant={['tabular-nums']}
        flexShrink={0}
        numberOfLines={1}
      >
        {best.text}
      </Text>
    )
  );
}
