/*
 * Draws one market as a large card, with a row to trade each outcome, and a variant that feeds it
 * from live market data. HomeFeaturedMarketCard passes its market through useMarketEntity, turns
 * the result into plain props and hands them to FeaturedMarketCard, which knows nothing of the
 * source. A Pressable fills the card behind the content, so parts without buttons must let touches
 * fall through to it, while the outcome rows, bookmark and Details link take their own.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';

import { useMarketEntity } from '@/api/useLiveMarks';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { useRs } from '@/theme/theme';
import { CountdownText } from '@/ui/badges/CountdownText';
import { MarketInvestedPill } from '@/ui/badges/InvestedPill';
import { formatTradeCount } from '@/ui/cards/feedCard';
import { letsThrough } from '@/ui/letsThrough';
import { Picture } from '@/ui/Picture';
import { Box, Card, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { type FeaturedMarketCardProps, featuredMarketCardPropsFromMarket } from './featuredMarket';
import { OutcomeRow } from './OutcomeRow';

interface Actions {
  /**
   * Runs for a press on the card's free area, and for an outcome row too when onTrade isn't given.
   */
  onPress?: () => void;
  /** On first touch, to fetch what the press will need. */
  onPressIn?: () => void;
  /**
   * Belongs to the Details link alone; it doesn't fall back on onPress.
   */
  onDetails?: () => void;
  /**
   * Gets the side of the row that was pressed, 'yes' or 'no'.
   */
  onTrade?: (side: TradeSide) => void;
}

/** One market large, with both outcomes as rows. */
export function FeaturedMarketCard({
  onPress,
  onPressIn,
  onDetails,
  onTrade,
  tradingInactive = false,
  ...market
}: FeaturedMarketCardProps & Actions) {
  const { t } = useTranslation();
  // Returns a handler and doesn't trade during the render: trade('no') is given to the row, and
  // its press calls onTrade('no').
  const trade = (side: TradeSide) => () => (onTrade ? onTrade(side) : onPress?.());
  // The second row's share is worked out as 100 - yesPct, so 63 gives 37 and the two always add up
  // to 100; its price is a field of its own. tradingInactive disables only the outcome rows: the
  // card, the bookmark and Details still answer.
  return (
    <Card padding="cardPadding" borderRadius="xl" style={{ gap: 10 }}>
      {/* Behind the content and not around it: a button that holds others would hide them from screen readers. */}
      <Pressable
        role="button"
        aria-label={market.title}
        onPress={onPress}
        onPressIn={onPressIn}
        style={StyleSheet.absoluteFill}
      />
      <Box flexDirection="row" alignItems="center" gap="space2" style={letsThrough}>
        <Text
          variant="metaStrong"
          color="secondary500"
          letterSpacing={0.8}
          textTransform="uppercase"
          flex={1}
          {...LETTER_ROOM}
          numberOfLines={1}
        >
          {market.category}
        </Text>
        <ClosingTime closesAtIso={market.closesAtIso} closesIn={market.closesIn} />
        <BookmarkMark />
      </Box>
      <TitleRow {...market} />
      <Box style={[letsThrough, { gap: 6 }]}>
        <OutcomeRow
          side="yes"
          short={market.yesShort}
          badgeColor={market.yesBadgeColor}
          imageUrl={market.yesImageUrl}
          name={market.yesLabel}
          price={market.yesPrice}
          pct={market.yesPct}
          disabled={tradingInactive}
          onPress={trade('yes')}
        />
        <OutcomeRow
          side="no"
          short={market.noShort}
          badgeColor={market.noBadgeColor}
          imageUrl={market.noImageUrl}
          name={market.noLabel}
          price={market.noPrice}
          pct={100 - market.yesPct}
          disabled={tradingInactive}
          onPress={trade('no')}
        />
      </Box>
      <Box
        flexDirection="row"
        alignItems="center"
        justifyContent="space-between"
        gap="space2"
        paddingTop="space2"
        borderTopWidth={1}
        borderColor="surfaceDivider"
        style={letsThrough}
      >
        <Box flex={1} flexDirection="row" alignItems="center" gap="space2" style={UNTOUCHED}>
          <Text
            variant="meta"
            fontVariant={['tabular-nums']}
            flexShrink={1}
            {...LETTER_ROOM}
            numberOfLines={1}
          >
            {market.volume} Vol · {formatTradeCount(market.trades, t)}
          </Text>
          {market.marketNo !== '' && <MarketInvestedPill marketNo={market.marketNo} />}
        </Box>
        <Pressable role="button" hitSlop={8} onPress={onDetails}>
          <Box flexDirection="row" alignItems="center">
            <Text variant="captionStrong" color="secondary600">
              Details
            </Text>
            <Icon name="chevRight" size={16} stroke={2} color="secondary600" />
          </Box>
        </Pressable>
      </Box>
    </Card>
  );
}

/**
 * For boxes that only show something. It shuts out touches for all they hold, so a button moved
 * into one would go dead. Without 'as const' the value would widen to string, which the style type
 * doesn't accept.
 */
const UNTOUCHED = { pointerEvents: 'none' } as const;

/**
 * A closing time in ISO form wins and ticks as a countdown; otherwise the ready text is shown as
 * it stands, and with neither the row simply has no time.
 */
function ClosingTime({ closesAtIso, closesIn }: Pick<FeaturedMarketCardProps, 'closesAtIso' | 'closesIn'>) {
  if (closesAtIso) return <CountdownText targetIso={closesAtIso} variant="meta" flexShrink={0} />;
  return closesIn ? (
    <Text variant="meta" flexShrink={0} fontVariant={['tabular-nums']}>
      {closesIn}
    </Text>
  ) : null;
}

/** Marks the card for as long as it is on the screen; nothing is stored. */
function BookmarkMark() {
  // Held here and not in the card, so a tap draws only this icon again. A card that is mounted
  // anew starts unmarked.
  const [on, setOn] = useState(false);
  return (
    <Pressable
      role="button"
      aria-label={on ? 'Remove bookmark' : 'Bookmark market'}
      hitSlop={8}
      onPress={() => setOn(!on)}
    >
      <Icon name={on ? 'bookmarkOn' : 'bookmark'} size={18} color={on ? 'secondary500' : 'textSecondary'} />
    </Pressable>
  );
}

function TitleRow({
  title,
  subtitle,
  titleImageUrl,
  categoryIconUrl,
}: Pick<FeaturedMarketCardProps, 'title' | 'subtitle' | 'titleImageUrl' | 'categoryIconUrl'>) {
  const rs = useRs();
  // With || an empty title image gives way to the category's icon too, which ?? would let through.
  // With neither, the title takes the full width.
  const imageUrl = titleImageUrl || categoryIconUrl;
  return (
    <Box flexDirection="row" alignItems="center" style={[UNTOUCHED, { gap: 10 }]}>
      {imageUrl && <RoundImage imageUrl={imageUrl} size={rs(38)} />}
      <Box flex={1} style={{ gap: 2 }}>
        <Text variant="h3" {...LETTER_ROOM}>
          {title}
        </Text>
        {subtitle && (
          <Text variant="caption" {...LETTER_ROOM}>
            {subtitle}
          </Text>
        )}
      </Box>
    </Box>
  );
}

export function RoundImage({ imageUrl, size }: { imageUrl: string; size: number }) {
  // Half the size as radius makes the square a circle, 19 for 38, and the hidden overflow trims
  // the picture to it.
  const circle = { width: size, height: size, borderRadius: size / 2 };
  return (
    <Box
      style={circle}
      flexShrink={0}
      overflow="hidden"
      borderWidth={1}
      borderColor="borderDefault"
      backgroundColor="surfaceInput"
    >
      <Picture uri={imageUrl} />
    </Box>
  );
}

/**
 * Takes the market as a whole, where the plain card wants single fields; the handlers are the same
 * and pass through untouched.
 */
interface LiveProps extends Actions {
  market: DisplayMarket;
  eventSubtitle?: string;
  categoryIconUrl?: string | null;
  /**
   * On unless the caller says false; it is handed to useMarketEntity as its enabled option.
   */
  liveEnabled?: boolean;
}

/** The same with the market's live price. */
export function HomeFeaturedMarketCard({
  market,
  eventSubtitle,
  categoryIconUrl,
  liveEnabled = true,
  ...actions
}: LiveProps) {
  const { t } = useTranslation();
  // What the hook returns, and not the market prop, fills the card below. Reading a price from the
  // prop here would bypass the live one.
  const live = useMarketEntity(market, { enabled: liveEnabled });
  // Worked out again on each render, so a new price or language reaches the card with no copy of
  // it to keep in step.
  const card = featuredMarketCardPropsFromMarket(live, t, { eventSubtitle, categoryIconUrl });
  return <FeaturedMarketCard {...card} {...actions} />;
}
