/*
 * Draws an event with its market in one of two forms. With trading, the header is a button that
 * leads to the event, and the sides have buttons of their own; without it, a single CardButton
 * serves the whole card. LiveMarket wraps both forms, and the hooks for the live status, price and
 * trades are called without a market in the small components beneath it. Moving such a call up
 * into the card itself would put it outside that wrapper.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { isMarketSuspended, isMarketTradingInactive } from '@/market/marketStatus';
import { formatEventType, mapEventStatus } from '@/market/mappers';
import { formatInrVolume, formatMarketVolumeLabel } from '@/market/money';
import { inWords } from '@/market/outcomes';
import { sideLabels, type SideLabel } from '@/market/sides';
import type { DisplayMarket, EventRow, TradeSide } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { StatusPill } from '@/ui/badges/StatusPill';
import { ExploreCardFooter } from '@/ui/cards/ExploreCardFooter';
import { formatTradeCount } from '@/ui/cards/feedCard';
import { LiveMarket, useLivePrice, useLiveStatus, useLiveTraded } from '@/ui/cards/LiveMarket';
import { MarketActivitySection } from '@/ui/cards/MarketActivitySection';
import { MatchSideButton } from '@/ui/cards/MatchSideButton';
import { Picture } from '@/ui/Picture';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { CardButton } from '../CardButton';
import { CardGradient } from '../CardGradient';
import { useYoutubeCardPalette } from './useYoutubeCardPalette';
import { YouTubeLiveStatLine } from './YouTubeLiveStatLine';

interface Props {
  event: EventRow;
  /** The one that stands for the event. */
  market: DisplayMarket;
  liveEnabled?: boolean;
  /** Whose title goes first. */
  titleSource?: 'market' | 'event';
  showLiveStat?: boolean;
  /** Without it the whole card leads to the event. */
  showTrade?: boolean;
  /** In the colours of the channels' pages. */
  navy?: boolean;
  /**
   * With trading it answers to the header alone, otherwise to the CardButton.
   */
  onPress?: () => void;
  /**
   * Gets the side that was pressed. Without it the side buttons are still drawn, but a press does
   * nothing.
   */
  onTrade?: (side: TradeSide) => void;
}

/** An event with its picture, the number that it is about, and its first market. */
export const YouTubeEventCard = memo(function YouTubeEventCardInner({
  event,
  market,
  liveEnabled = true,
  titleSource = 'market',
  showLiveStat = false,
  showTrade = true,
  navy = false,
  onPress,
  onTrade,
}: Props) {
  // Trimmed first, so that a title of mere spaces counts as missing. With the event's title
  // preferred but blank, the market's is taken, and the other way round; if both are blank, the
  // title is an empty string.
  const titles = [market.title.trim(), event.title.trim()];
  const title = (titleSource === 'event' ? [...titles].reverse() : titles).find(Boolean) ?? '';
  // Built once for both forms, which differ only in whether a Pressable goes around it.
  const header = <Header {...{ event, market, title, showLiveStat, showTrade }} />;
  return (
    <LiveMarket market={market} enabled={liveEnabled}>
      {showTrade ? (
        <Frame navy={navy} eventNo={event.eventNo}>
          <Pressable role="button" onPress={onPress}>
            {header}
          </Pressable>
          <Trade market={market} onTrade={onTrade} />
          <Footer event={event} marketNo={market.id} showTrade />
          <MarketActivitySection market={market} />
        </Frame>
      ) : (
        <Frame navy={navy} eventNo={event.eventNo}>
          {header}
          <Footer event={event} marketNo={market.id} showTrade={false} />
          <CardButton label={title} onPress={onPress} />
        </Frame>
      )}
    </LiveMarket>
  );
});

/**
 * The navy style overrides the theme's border colour, and the gradient is painted before the
 * children so that it lies beneath them. The event's number keeps the gradient ids of several
 * cards apart.
 */
function Frame({ navy, eventNo, children }: { navy: boolean; eventNo: string; children: React.ReactNode }) {
  const { border, gradStart, gradEnd } = useYoutubeCardPalette();
  return (
    <Box
      padding="space3"
      gap="space3"
      borderWidth={1}
      borderRadius="lg"
      borderColor="borderDefault"
      backgroundColor="surfaceCard"
      overflow="hidden"
      style={navy && { borderColor: border }}
    >
      {navy && <CardGradient id={`youtube-event-grad-${eventNo}`} start={gradStart} end={gradEnd} />}
      {children}
    </Box>
  );
}

type HeaderProps = Pick<Props, 'event' | 'market' | 'showLiveStat' | 'showTrade'> & { title: string };

/**
 * A banner address that is blank after trimming gives way to the market's image. The market's
 * title gets a line of its own only when the card trades and that title, compared through inWords,
 * says something other than the one above it.
 */
function Header({ event, market, title, showLiveStat, showTrade }: HeaderProps) {
  const rs = useRs();
  const { borderRadii } = useTheme();
  const about = formatEventType(event.eventType);
  // The buttons of "Australian Open Winner" sell one of its players.
  const namesMore = showTrade && inWords(market.title) !== inWords(title);
  return (
    <Box flexDirection="row" gap="space3">
      <Picture
        uri={event.bannerUrl?.trim() || market.imageUrl}
        style={{ width: rs(48), height: rs(48), borderRadius: borderRadii.md }}
      />
      <Box flex={1} minWidth={0} gap="space1">
        {about && (
          <Text variant="micro" {...LETTER_ROOM} numberOfLines={1}>
            {about}
          </Text>
        )}
        <Text variant="cardTitle" {...LETTER_ROOM} numberOfLines={3}>
          {title}
        </Text>
        {namesMore && (
          <Text variant="caption" color="textBody" {...LETTER_ROOM} numberOfLines={3}>
            {market.title.trim()}
          </Text>
        )}
        {/* A list gives its cards other events, and no number may count on from another one's. */}
        {showLiveStat && <YouTubeLiveStatLine key={event.eventNo} event={event} />}
      </Box>
    </Box>
  );
}

/**
 * The status is the live one, so the buttons can lock while the card is on the screen. They stay
 * in place when trading is inactive and are only disabled; a suspended market gets a pill above
 * them as well.
 */
function Trade({ market, onTrade }: Pick<Props, 'market' | 'onTrade'>) {
  const { t } = useTranslation();
  const status = useLiveStatus();
  const disabled = isMarketTradingInactive(status);
  const labels = sideLabels(market, t);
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

interface SideProps extends SideLabel {
  side: TradeSide;
  disabled: boolean;
  onPress: () => void;
}

/**
 * A component for each side, because the price comes from a hook and hooks may not be called
 * inside the map over the sides.
 */
const SideButton = (button: SideProps) => <MatchSideButton {...button} price={useLivePrice(button.side)} />;

interface FooterProps extends Pick<Props, 'event'> {
  marketNo: string;
  showTrade: boolean;
}

/**
 * Volume and number of trades are chosen separately, so one can come from the event while the
 * other comes from the live market.
 */
function Footer({ event, marketNo, showTrade }: FooterProps) {
  const { t } = useTranslation();
  const traded = useLiveTraded();
  // Only a missing tradeVolume falls back to tradeAmount; a volume of zero is kept.
  const ofEvent = formatMarketVolumeLabel(formatInrVolume(event.tradeVolume ?? event.tradeAmount));
  // A card that trades shows its market's live volume and turns to the event's when that label is
  // empty. A card without trading shows the event's at once.
  const volume = (showTrade && formatMarketVolumeLabel(traded.volume)) || ofEvent;
  // The event's own count wins even when it is 0; the live one steps in only if the event has
  // none.
  const trades = event.tradeCount ?? traded.trades;
  // With no volume label and 3 trades, the count stands alone. With neither a label nor a trade,
  // the footer says that there are no trades yet instead of showing a zero.
  const parts = volume ? [volume, formatTradeCount(trades, t)] : [formatTradeCount(trades, t)];
  return (
    <ExploreCardFooter
      parts={volume || trades > 0 ? parts : [t('trading.noTradesYet')]}
      live={mapEventStatus(event.status) === 'live'}
      investedMarketNo={marketNo}
    />
  );
}
