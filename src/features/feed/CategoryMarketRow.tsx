/*
 * Draws one market of a list as a card. It first settles whether the market gets the crypto look,
 * then hands that choice to the parts, so that icon, volume, bar and buttons agree. The parts read
 * status, price, chance and traded volume through hooks that name no market, so they have to stay
 * inside LiveMarket. Fixed facts such as title and closing time come from the market prop instead.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { marketHotTag, marketListIconColor, marketListIconName } from '@/market/categoryList';
import { isMarketSuspended, isMarketTradingInactive } from '@/market/marketStatus';
import { formatMarketVolumeLabel } from '@/market/money';
import { sideLabels, sideLabelsToCut } from '@/market/sides';
import type { DisplayMarket, TradeSide } from '@/market/types';
import type { ColorToken } from '@/theme/palette';
import { useTheme } from '@/theme/theme';
import { CountdownText } from '@/ui/badges/CountdownText';
import { type MarketTone, ProbBar } from '@/ui/badges/ProbBar';
import { StatusPill } from '@/ui/badges/StatusPill';
import { useCategoryIconUrl } from '@/ui/badges/useCategoryIconUrl';
import { ExploreCardFooter } from '@/ui/cards/ExploreCardFooter';
import { ExploreIconSquare } from '@/ui/cards/ExploreIconSquare';
import { marketFooterParts } from '@/ui/cards/feedCard';
import { HotCategoryBadges } from '@/ui/cards/HotCategoryBadges';
import { LiveMarket, useLiveChance, useLivePrice, useLiveStatus, useLiveTraded } from '@/ui/cards/LiveMarket';
import { MarketActivitySection } from '@/ui/cards/MarketActivitySection';
import { formatMarketStatusLabel } from '@/ui/cards/marketStatusLabel';
import { MatchSideButton } from '@/ui/cards/MatchSideButton';
import { useStatusLabel } from '@/ui/cards/useStatusLabel';
import { TradeButton } from '@/ui/controls/TradeButton';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { isBitcoinMarket } from './bitcoinMarket';

interface Props {
  market: DisplayMarket;
  onPress: () => void;
  /**
   * Without it the side buttons are still drawn, but a tap does nothing.
   */
  onTrade?: (side: TradeSide) => void;
  /**
   * Can turn the crypto look on but not off: a market found to be crypto has it whatever is
   * passed.
   */
  tone?: MarketTone;
  /**
   * When false, the badges get a null category; the hot tag is passed either way.
   */
  showCategory?: boolean;
}

/** One market of a topic's list, with its live price and what the user has in it. */
export const CategoryMarketRow = memo(function CategoryMarketRow({
  market,
  onPress,
  onTrade,
  tone = 'default',
  showCategory = true,
}: Props) {
  // Any one sign is enough: a bitcoin market of another kind in a list with the default tone still
  // gets the crypto look.
  const crypto = tone === 'crypto' || market.kind === 'crypto' || isBitcoinMarket(market);
  const shownTone = crypto ? 'crypto' : 'default';
  // Only the row with icon, title and chance opens the market. The side buttons lie outside that
  // pressable, so a tap meant for a trade isn't also a press on the row.
  return (
    <LiveMarket market={market}>
      <Box
        borderWidth={1}
        borderColor="borderDefault"
        borderRadius="lg"
        backgroundColor="surfaceCard"
        padding="space3"
        style={{ gap: 10 }}
      >
        <HotCategoryBadges hotTag={marketHotTag(market)} category={showCategory ? market.category : null} />
        <Pressable role="button" onPress={onPress}>
          <Box flexDirection="row" alignItems="center" style={{ gap: 10 }}>
            <RowIcon market={market} crypto={crypto} />
            <Box flex={1} minWidth={0} gap="space1">
              <Text variant="cardTitle" lineHeight={18} {...LETTER_ROOM} numberOfLines={2}>
                {market.title}
              </Text>
              <MetaLine closesAtIso={market.closesAtIso} crypto={crypto} />
            </Box>
            <Chance tone={shownTone} />
          </Box>
        </Pressable>
        <Bar tone={shownTone} />
        <SideButtons market={market} crypto={crypto} onTrade={onTrade} />
        <Footer market={market} crypto={crypto} />
        <MarketActivitySection market={market} />
      </Box>
    </LiveMarket>
  );
});

/**
 * The crypto flag is passed along, not worked out again from the market, since it may come from
 * the list's tone, which the market doesn't know.
 */
interface PartProps {
  market: DisplayMarket;
  crypto: boolean;
}

function RowIcon({ market, crypto }: PartProps) {
  const iconFor = useCategoryIconUrl();
  const { status } = useLiveStatus();
  // Overrides the market's own kind, so that icon and colour match the rest of a card with the
  // crypto look.
  const kind = crypto ? 'crypto' : market.kind;
  return (
    <ExploreIconSquare
      size={40}
      iconName={marketListIconName(kind)}
      glyph={crypto ? 'bitcoin' : null}
      color={marketListIconColor(kind, market.id)}
      imageUrl={market.imageUrl || iconFor(market.category)}
      live={status === 'live'}
    />
  );
}

/** A bitcoin market tells its volume without the rupee sign. */
function useVolume(crypto: boolean): string {
  // Takes off the first sign and one space after it, if there is one: "₹ 1,200" and "₹1,200" both
  // become "1,200".
  const { volume } = useLiveTraded();
  return crypto ? volume.replace(/₹ ?/, '') : volume;
}

/**
 * Spread into the texts of the meta line, so they share one style and each stays on one line; the
 * line as a whole may wrap.
 */
const META = { variant: 'meta', color: 'textSecondary', numberOfLines: 1, ...LETTER_ROOM } as const;

/** How the market stands, how long it goes on, and how much was traded. */
function MetaLine({ closesAtIso, crypto }: Pick<DisplayMarket, 'closesAtIso'> & Pick<PartProps, 'crypto'>) {
  return (
    <Box flexDirection="row" alignItems="center" flexWrap="wrap" gap="space1">
      <Status closesAtIso={closesAtIso} />
      <CountdownText targetIso={closesAtIso} prefix="· " {...META} />
      <Volume crypto={crypto} />
    </Box>
  );
}

function Status({ closesAtIso }: Pick<DisplayMarket, 'closesAtIso'>) {
  const { t } = useTranslation();
  // The live status is joined with the closing time from the market prop, because the label needs
  // both. A suspended market shows the same label in a pill in place of plain text.
  const market = useLiveStatus();
  const label = formatMarketStatusLabel(useStatusLabel({ ...market, closesAtIso }), t);
  if (!isMarketSuspended(market)) return <Text {...META}>{label}</Text>;
  return (
    <StatusPill kind="suspended" compact>
      {label}
    </StatusPill>
  );
}

function Volume({ crypto }: Pick<PartProps, 'crypto'>) {
  // The sign is taken off before the label is built, so this line and the footer tell the volume
  // alike.
  const label = formatMarketVolumeLabel(useVolume(crypto));
  return label && <Text {...META}>{`· ${label}`}</Text>;
}

/**
 * Colours for a chance of 50 and above; the map after it serves those below. Both must name every
 * tone or they fail to compile.
 */
const LEADING = { default: 'actionYes700', crypto: 'warning700' } as const satisfies Record<
  MarketTone,
  ColorToken
>;
const TRAILING = { default: 'textSecondary', crypto: 'brand700' } as const satisfies Record<
  MarketTone,
  ColorToken
>;

function Chance({ tone }: { tone: MarketTone }) {
  const yes = useLiveChance();
  // An even market counts as leading: 50 gets the leading colour, 49 the trailing one. Equal digit
  // widths keep the number from jittering as it changes.
  return (
    <Text
      variant="cardTitle"
      fontFamily="Inter_700Bold"
      color={(yes >= 50 ? LEADING : TRAILING)[tone]}
      fontVariant={['tabular-nums']}
      flexShrink={0}
    >
      {yes}%
    </Text>
  );
}

/**
 * The bar's own labels are off, as the chance is already told in figures beside the title.
 */
const Bar = ({ tone }: { tone: MarketTone }) => (
  <ProbBar yes={useLiveChance()} size="sm" showLabels={false} tone={tone} />
);

function SideButtons({ market, crypto, onTrade }: PartProps & Pick<Props, 'onTrade'>) {
  const { layout, spacing } = useTheme();
  return (
    <Box flexDirection="row" style={{ gap: crypto ? spacing.space2 : layout.marketCardTradeGap }}>
      <SideButton side="yes" {...{ market, crypto, onTrade }} />
      <SideButton side="no" {...{ market, crypto, onTrade }} />
    </Box>
  );
}

interface SideProps extends PartProps, Pick<Props, 'onTrade'> {
  side: TradeSide;
}

function SideButton({ side, market, crypto, onTrade }: SideProps) {
  const { t } = useTranslation();
  // Both kinds of button take these props. The hooks run here, ahead of the branch, so their
  // number and order stay the same whichever button is drawn.
  const button = {
    side,
    price: useLivePrice(side),
    disabled: isMarketTradingInactive(useLiveStatus()),
    onPress: () => onTrade?.(side),
  };
  if (crypto) return <MatchSideButton {...button} {...sideLabels(market, t)[side]} size="md" tone="crypto" />;
  const { yes, no } = sideLabelsToCut(market, t);
  // Puts this button's own label first: for "no" the pair is turned round, and the label of "yes"
  // goes along as its neighbour's.
  const [own, other] = side === 'yes' ? [yes, no] : [no, yes];
  return <TradeButton {...button} outcomeLabel={own} beside={other} height={36} />;
}

function Footer({ market, crypto }: PartProps) {
  const { t } = useTranslation();
  // The format, if the market has one, goes ahead of the traded parts; an empty one is left out
  // and adds no blank part.
  const traded = marketFooterParts(useVolume(crypto), useLiveTraded().trades, t);
  return (
    <ExploreCardFooter
      parts={market.formatString ? [market.formatString, ...traded] : traded}
      status={useLiveStatus().status}
      investedMarketNo={market.id}
    />
  );
}
