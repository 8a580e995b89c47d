/*
 * Draws one market as a card: heading, bookmark, a button for each side, a footer, and what the
 * caller adds below. LiveMarket wraps it all, and the parts read chance, price, status and trades
 * through its hooks instead of from the market prop, so they have to be drawn inside it. Title,
 * picture, side labels and the time of the last update still come from the prop. The card is
 * memoized and draws again for new props only if one differs by identity.
 */
import { memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useAuthFetchEnabled } from '@/core/store/auth';
import { CardButton } from '@/features/topics/CardButton';
import { YouTubeChannelFrame } from '@/features/topics/youtube/YouTubeChannelCard';
import { updatedAgo } from '@/features/topics/youtube/youtubeFormats';
import { hotTagLabelKey, marketHotTag } from '@/market/categoryList';
import { isMarketSuspended, isMarketTradingInactive } from '@/market/marketStatus';
import { sideLabels, type SideLabel } from '@/market/sides';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { useRs } from '@/theme/theme';
import { StatusPill } from '@/ui/badges/StatusPill';
import { pressedState } from '@/ui/buttons/pressedState';
import { Reach } from '@/ui/buttons/Reach';
import { formatTradeCount } from '@/ui/cards/feedCard';
import { LiveMarket, useLiveChance, useLivePrice, useLiveStatus, useLiveTraded } from '@/ui/cards/LiveMarket';
import { MatchSideButton } from '@/ui/cards/MatchSideButton';
import { useIsBookmarked, useToggleBookmark } from '@/ui/cards/useBookmarks';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { YouTubeAvatar } from './YouTubeAvatar';

interface Props {
  market: DisplayMarket;
  /** Of the event, for a market without a picture. */
  imageUrl: string | null;
  onOpen?: () => void;
  /**
   * Without it a press on a side has no effect, though the button does not look disabled.
   */
  onTrade?: (side: TradeSide) => void;
  /** Drawn at the foot of the card. */
  children?: ReactNode;
}

/** One market of an event about a channel or a video. */
export const YouTubeMarketCard = memo(function YouTubeMarketCardInner({
  market,
  imageUrl,
  onOpen,
  onTrade,
  children,
}: Props) {
  // The bookmark is mounted only for a signed-in user, so its hooks do not run for anybody else.
  const signedIn = useAuthFetchEnabled();
  return (
    <LiveMarket market={market}>
      <YouTubeChannelFrame id={market.id}>
        <Box flexDirection="row" alignItems="flex-start" gap="space2">
          <Heading market={market} imageUrl={imageUrl} onOpen={onOpen} />
          {signedIn && <Bookmark marketNo={market.id} />}
        </Box>
        <Trade market={market} onTrade={onTrade} />
        <Footer updatedAtIso={market.updatedAtIso ?? null} />
        {children}
      </YouTubeChannelFrame>
    </LiveMarket>
  );
});

/**
 * The picture of the market goes before that of the event. `||` passes over an empty or blank
 * address as well as a missing one, so '  ' also leads to the event's picture. The button that
 * opens the market carries its title as label.
 */
function Heading({ market, imageUrl, onOpen }: Pick<Props, 'market' | 'imageUrl' | 'onOpen'>) {
  const { t } = useTranslation();
  const rs = useRs();
  const hotTag = marketHotTag(market);
  return (
    <Box flex={1} minWidth={0} flexDirection="row" alignItems="center" gap="space3">
      <YouTubeAvatar uri={market.imageUrl?.trim() || imageUrl} size={rs(52)} />
      <Box flex={1} minWidth={0} gap="space1">
        <Box flexDirection="row" alignItems="center" style={{ gap: rs(6) }}>
          {hotTag && (
            <StatusPill kind="hot" compact>
              {t(hotTagLabelKey(hotTag))}
            </StatusPill>
          )}
          <Text variant="sectionOverline" color="textSecondary" numberOfLines={1}>
            {t('youtube.overline')}
          </Text>
        </Box>
        <Text variant="labelStrong" {...LETTER_ROOM} numberOfLines={3}>
          {market.title}
        </Text>
      </Box>
      <CardButton label={market.title} onPress={onOpen} />
    </Box>
  );
}

/**
 * Reads and changes the saved state by market number. The toggle is told the state as it is now,
 * not the one that is wanted.
 */
function Bookmark({ marketNo }: { marketNo: string }) {
  const { t } = useTranslation();
  const rs = useRs();
  const saved = useIsBookmarked(marketNo);
  const { toggle } = useToggleBookmark();
  return (
    <Pressable
      role="button"
      {...pressedState(saved)}
      aria-label={t('youtube.bookmark')}
      hitSlop={8}
      onPress={() => toggle(marketNo, saved)}
    >
      <Reach />
      <Icon
        name={saved ? 'bookmarkOn' : 'bookmark'}
        size={rs(20)}
        color={saved ? 'secondary600' : 'textSecondary'}
      />
    </Pressable>
  );
}

/**
 * Offers both sides in a fixed order, yes before no. The status comes from the live hook, while
 * the labels are made from the market itself.
 */
function Trade({ market, onTrade }: Pick<Props, 'market' | 'onTrade'>) {
  const { t } = useTranslation();
  const status = useLiveStatus();
  const labels = sideLabels(market, t);
  // Kept apart from the check for the pill below: this one disables the buttons, while the pill
  // shows for a suspended market alone.
  const disabled = isMarketTradingInactive(status);
  return (
    <>
      {isMarketSuspended(status) && (
        <Box flexDirection="row">
          <StatusPill kind="suspended" compact>
            {t('common.suspended')}
          </StatusPill>
        </Box>
      )}
      <Box flexDirection="row" gap="space2">
        {(['yes', 'no'] as const).map((side) => (
          <SideButton
            key={side}
            side={side}
            {...labels[side]}
            disabled={disabled}
            onPress={() => onTrade?.(side)}
          />
        ))}
      </Box>
    </>
  );
}

/**
 * The label fields come from SideLabel, so a whole entry of the labels can be spread into the
 * button.
 */
interface SideProps extends SideLabel {
  side: TradeSide;
  disabled: boolean;
  onPress: () => void;
}

/**
 * Passes its own props on to MatchSideButton and adds the price. Each button reads the live values
 * for itself.
 */
function SideButton(button: SideProps) {
  const chance = useLiveChance();
  // A price of 0 counts as no price, and the one worked out from the chance is used instead. The
  // chance is a percentage and the two sides share 10: at 65, yes gets 6.5 and no gets 3.5. At
  // 100, no gets 0.01 instead of 0.
  const price = useLivePrice(button.side);
  // A share costs something even where its side has no chance left.
  const ofChance = button.side === 'yes' ? chance / 10 : Math.max(0.01, (100 - chance) / 10);
  return <MatchSideButton {...button} size="md" price={price > 0 ? price : ofChance} />;
}

/**
 * Has no entry for the unit `now`, whose text takes no count. Footer must deal with that unit
 * before it looks here, or the lookup would not type-check.
 */
const UPDATED = {
  minutes: 'youtube.lastUpdatedMinutes',
  hours: 'youtube.lastUpdatedHours',
  days: 'youtube.lastUpdatedDays',
} as const;

/**
 * Joins the parts that are known. One trade and an update 90 seconds ago give "1 trade · Last
 * updated 1 min ago".
 */
function Footer({ updatedAtIso }: { updatedAtIso: string | null }) {
  const { t } = useTranslation();
  // The trades are there from the start, so the line is not empty when the time of the update is
  // null.
  const parts = [formatTradeCount(useLiveTraded().trades, t)];
  const updated = updatedAgo([updatedAtIso]);
  if (updated?.unit === 'now') parts.push(t('youtube.lastUpdatedNow'));
  else if (updated) parts.push(t(UPDATED[updated.unit], { count: updated.count }));
  return (
    <Text variant="caption" fontVariant={['tabular-nums']} {...LETTER_ROOM} numberOfLines={1}>
      {parts.join(' · ')}
    </Text>
  );
}
