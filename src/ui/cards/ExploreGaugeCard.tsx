/*
 * Draws a market's feed card and keeps it cheap to redraw while prices tick. The live card reads
 * the market entity, builds the steady fields and the footer's texts under separate memos, and
 * hands both to the gauge card. There the ticking figures are split off: they travel by context to
 * the gauge, the side buttons and the footer, while the memoised frame gets the remaining props. A
 * prop that changes identity with every tick must therefore stay out of the frame, or the whole
 * card is drawn each time.
 */
import type { TFunction } from 'i18next';
import { type ComponentProps, createContext, memo, type ReactNode, use, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useMarketEntity } from '@/api/useLiveMarks';
import { useAuthFetchEnabled } from '@/core/store/auth';
import type { TradeSide } from '@/market/types';

import { StatusPill } from '../badges/StatusPill';
import { useCategoryIconUrl } from '../badges/useCategoryIconUrl';
import { Box, LETTER_ROOM, Text } from '../primitives';
import { ExploreCardFooter } from './ExploreCardFooter';
import { ExploreIconSquare } from './ExploreIconSquare';
import {
  buildMarketCard,
  type CardMarket,
  marketFooterParts,
  type MarketFeedCard,
  marketNameParts,
} from './feedCard';
import { HotCategoryBadges } from './HotCategoryBadges';
import { MatchSideButton } from './MatchSideButton';
import { ProbGauge } from './ProbGauge';
import { useIsBookmarked, useToggleBookmark } from './useBookmarks';

interface Actions {
  onOpen?: () => void;
  onTrade?: (side: TradeSide) => void;
  selected?: boolean;
  /** Only with it the card has a checkbox. */
  onToggleSelect?: () => void;
  /** Drawn at the foot of the card. */
  children?: ReactNode;
}

interface Props extends MarketFeedCard, Actions {
  /** Of the category, for a market without a picture. */
  iconUrl?: string | null;
}

/**
 * These fields are left out of the frame's props by type. One that starts to tick has to be added
 * here, to the context's default and to the value that ExploreGaugeCard provides.
 */
type Figure = 'pct' | 'yesPrice' | 'noPrice' | 'footerParts';

/** What ticks goes straight to the parts that show it, so that a tick draws those and not the card around them. */
const Figures = createContext<Pick<MarketFeedCard, Figure>>({
  pct: 0,
  yesPrice: 0,
  noPrice: 0,
  footerParts: [],
});

/** A feed's card for one market: its chance, and a button for each side. */
export const ExploreGaugeCard = memo(function ExploreGaugeCard({
  pct,
  yesPrice,
  noPrice,
  footerParts,
  ...frame
}: Props) {
  // The value is a new object on each draw, so every reader of the context draws even if one
  // figure changed. The frame does not, as long as its own props are the same.
  return (
    <Figures value={{ pct, yesPrice, noPrice, footerParts }}>
      <CardFrame {...frame} />
    </Figures>
  );
});

const Chance = () => <ProbGauge pct={use(Figures).pct} />;

/**
 * Turns down NaN, infinity, zero and negative numbers, which then give way to a price made from
 * the chance.
 */
const isPrice = (price: number) => Number.isFinite(price) && price > 0;

function SideButton(button: Omit<ComponentProps<typeof MatchSideButton>, 'price'>) {
  const { pct, yesPrice, noPrice } = use(Figures);
  // The fallback is a tenth of the side's chance: at 62 percent, yes costs 6.2 and no 3.8. At 100
  // percent no would come to 0, so it is held at 0.01.
  const [price, fallback] =
    button.side === 'yes' ? [yesPrice, pct / 10] : [noPrice, Math.max(0.01, (100 - pct) / 10)];
  return <MatchSideButton {...button} price={isPrice(price) ? price : fallback} />;
}

const Footer = (frame: Omit<ComponentProps<typeof ExploreCardFooter>, 'parts'>) => (
  <ExploreCardFooter {...frame} parts={use(Figures).footerParts} />
);

/**
 * Props are compared by identity, so a caller that passes fresh onOpen, onTrade or children on
 * each draw makes the frame draw as well.
 */
const CardFrame = memo(function CardFrame({
  marketNo,
  iconName,
  iconColor,
  imageUrl,
  iconUrl,
  matchupTeams,
  title,
  hotTag,
  category,
  upLabel,
  downLabel,
  live,
  tradingInactive,
  suspended,
  onOpen,
  onTrade,
  selected = false,
  onToggleSelect,
  children,
}: Omit<Props, Figure>) {
  const { t } = useTranslation();
  // Without it, or without a market number, the footer gets no save handler and therefore shows no
  // bookmark button.
  const signedIn = useAuthFetchEnabled();
  const saved = useIsBookmarked(marketNo);
  const { toggle } = useToggleBookmark();
  return (
    <Box
      borderWidth={1}
      borderColor={selected ? 'brand500' : 'borderDefault'}
      borderRadius="lg"
      backgroundColor="surfaceCard"
      style={{ padding: 10, gap: 10 }}
    >
      {hotTag && <HotCategoryBadges hotTag={hotTag} category={category} />}
      <Pressable role="button" onPress={onOpen} style={HEADER}>
        <ExploreIconSquare
          iconName={iconName}
          color={iconColor}
          imageUrl={imageUrl ?? iconUrl}
          matchupTeams={matchupTeams}
          live={live}
        />
        <Text variant="cardTitle" flex={1} {...LETTER_ROOM} numberOfLines={2}>
          {title}
        </Text>
        <Chance />
      </Pressable>
      {suspended && (
        <StatusPill kind="suspended" compact>
          {t('common.suspended')}
        </StatusPill>
      )}
      <Box flexDirection="row" style={{ gap: 6 }}>
        <SideButton
          side="yes"
          size="md"
          {...upLabel}
          disabled={tradingInactive}
          onPress={() => onTrade?.('yes')}
        />
        <SideButton
          side="no"
          size="md"
          {...downLabel}
          disabled={tradingInactive}
          onPress={() => onTrade?.('no')}
        />
      </Box>
      <Footer
        live={live}
        investedMarketNo={marketNo}
        saved={saved}
        onToggleSave={signedIn && marketNo ? () => toggle(marketNo, saved) : undefined}
        selected={selected}
        onToggleSelect={onToggleSelect}
      />
      {children}
    </Box>
  );
});

/**
 * Kept outside the component so that the style is one object for all draws.
 */
const HEADER = { flexDirection: 'row', alignItems: 'center', gap: 10 } as const;

interface LiveProps extends Actions {
  market: CardMarket;
  /** Hidden pages pass false and don't follow live prices. */
  liveEnabled?: boolean;
  /**
   * Affects the name parts that open the footer, not the header.
   */
  showCategory?: boolean;
}

/** The card of a market, with its live price. */
export const ExploreLiveGaugeCard = memo(function ExploreLiveGaugeCard(props: LiveProps) {
  const { t } = useTranslation();
  const iconFor = useCategoryIconUrl();
  return <LiveCard {...props} t={t} iconUrl={iconFor(props.market.category)} />;
});

/** Takes every tick, so it has no hooks but those that a tick needs. */
function LiveCard({
  market,
  liveEnabled = true,
  showCategory = false,
  t,
  ...frame
}: LiveProps & Pick<Props, 'iconUrl'> & { t: TFunction }) {
  const live = useMarketEntity(market, { enabled: liveEnabled });
  const { status, apiStatus, volume, trades, yes, yesPrice, noPrice } = live;
  // Built from the market as it was given, because the live one is another with every tick.
  const card = useMemo(
    () => buildMarketCard({ ...market, status, apiStatus }, t),
    [market, status, apiStatus, t],
  );
  // Names come first, then the traded figures. A tick that moves just the price leaves this array
  // as it was, so the footer's texts and the line around them aren't drawn again.
  const footerParts = useMemo(
    () => [...marketNameParts(market, showCategory), ...marketFooterParts(volume, trades, t)],
    [market, showCategory, volume, trades, t],
  );
  // Later props win: the live prices, footer parts and chance replace any of the same name in the
  // built card.
  return <ExploreGaugeCard {...card} {...{ yesPrice, noPrice, footerParts }} pct={yes} {...frame} />;
}
