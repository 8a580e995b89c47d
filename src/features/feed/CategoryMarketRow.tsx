import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useMarketEntity } from '@/api/useLiveMarks';
import { marketHotTag, marketListIconColor, marketListIconName } from '@/market/categoryList';
import { isMarketSuspended, isMarketTradingInactive } from '@/market/marketStatus';
import { formatMarketVolumeLabel } from '@/market/money';
import { outcomeLabelOrGeneric } from '@/market/outcomes';
import { markSharePriceForSide } from '@/market/sharePrices';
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
import { MarketActivitySection } from '@/ui/cards/MarketActivitySection';
import { formatMarketStatusLabel } from '@/ui/cards/marketStatusLabel';
import { MatchSideButton } from '@/ui/cards/MatchSideButton';
import { TradeButton } from '@/ui/controls/TradeButton';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { isBitcoinMarket } from './bitcoinMarket';

interface Props {
  market: DisplayMarket;
  onPress: () => void;
  onTrade?: (side: TradeSide) => void;
  tone?: MarketTone;
  showCategory?: boolean;
}

const SIDES: readonly TradeSide[] = ['yes', 'no'];

/** One market of a topic's list, with its live price and what the user has in it. */
export const CategoryMarketRow = memo(function CategoryMarketRow({
  market: given,
  onPress,
  onTrade,
  tone = 'default',
  showCategory = true,
}: Props) {
  const { t } = useTranslation();
  const market = useMarketEntity(given);
  const crypto = tone === 'crypto' || market.kind === 'crypto' || isBitcoinMarket(market);
  const shownTone = crypto ? 'crypto' : 'default';
  const volume = crypto ? market.volume.replace(/₹ ?/, '') : market.volume;
  const { formatString, status, trades } = market;
  const traded = marketFooterParts(volume, trades, t);
  return (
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
            <MetaLine market={market} volume={formatMarketVolumeLabel(volume)} />
          </Box>
          <Chance yes={market.yes} tone={shownTone} />
        </Box>
      </Pressable>
      <ProbBar yes={market.yes} size="sm" showLabels={false} tone={shownTone} />
      <SideButtons market={market} crypto={crypto} onTrade={onTrade} />
      <ExploreCardFooter
        parts={formatString ? [formatString, ...traded] : traded}
        status={status}
        investedMarketNo={market.id}
      />
      <MarketActivitySection market={given} />
    </Box>
  );
});

function RowIcon({ market, crypto }: { market: DisplayMarket; crypto: boolean }) {
  const iconFor = useCategoryIconUrl();
  const kind = crypto ? 'crypto' : market.kind;
  return (
    <ExploreIconSquare
      size={40}
      iconName={marketListIconName(kind)}
      glyph={crypto ? 'bitcoin' : null}
      color={marketListIconColor(kind, market.id)}
      imageUrl={market.imageUrl || iconFor(market.category)}
      live={market.status === 'live'}
    />
  );
}

/** How the market stands, how long it goes on, and how much was traded. */
function MetaLine({ market, volume }: { market: DisplayMarket; volume: string | null }) {
  const { t } = useTranslation();
  const { statusLabel, closesAtIso } = market;
  const status = formatMarketStatusLabel(statusLabel, t);
  const text = { variant: 'meta', color: 'textSecondary', numberOfLines: 1, ...LETTER_ROOM } as const;
  return (
    <Box flexDirection="row" alignItems="center" flexWrap="wrap" gap="space1">
      {isMarketSuspended(market) ? (
        <StatusPill kind="suspended" compact>
          {status}
        </StatusPill>
      ) : (
        <Text {...text}>{status}</Text>
      )}
      <CountdownText targetIso={closesAtIso} prefix="· " {...text} />
      {volume && <Text {...text}>{`· ${volume}`}</Text>}
    </Box>
  );
}

const LEADING = { default: 'actionYes700', crypto: 'warning700' } as const satisfies Record<
  MarketTone,
  ColorToken
>;
const TRAILING = { default: 'textSecondary', crypto: 'brand700' } as const satisfies Record<
  MarketTone,
  ColorToken
>;

const Chance = ({ yes, tone }: { yes: number; tone: MarketTone }) => (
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

function SideButtons({
  market,
  crypto,
  onTrade,
}: { market: DisplayMarket; crypto: boolean } & Pick<Props, 'onTrade'>) {
  const { t } = useTranslation();
  const { layout, spacing } = useTheme();
  const labels = { yes: market.yesOutcomeLabel, no: market.noOutcomeLabel };
  const generic = { yes: t('common.yes'), no: t('common.no') };
  return (
    <Box flexDirection="row" style={{ gap: crypto ? spacing.space2 : layout.marketCardTradeGap }}>
      {SIDES.map((side) => {
        const button = {
          side,
          price: markSharePriceForSide(market, side),
          disabled: isMarketTradingInactive(market),
          onPress: () => onTrade?.(side),
        };
        return crypto ? (
          <MatchSideButton
            key={side}
            {...button}
            label={outcomeLabelOrGeneric(labels[side], generic[side])}
            size="md"
            tone="crypto"
          />
        ) : (
          <TradeButton key={side} {...button} outcomeLabel={labels[side]} height={36} />
        );
      })}
    </Box>
  );
}
