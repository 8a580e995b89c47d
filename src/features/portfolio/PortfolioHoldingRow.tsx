import { Image } from 'expo-image';
import { memo, type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';

import { formatInrAmount, formatSignedRupee } from '@/market/money';
import { isVoidedInPosition } from '@/market/marketStatus';
import { plinkoMarketTitle } from '@/market/plinkoMarketTitle';
import type { MatchupCrests, PositionCard } from '@/market/types';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';
import { casinoGlyph } from '@/ui/badges/casinoGlyph';
import { casinoThumbnail } from '@/ui/badges/casinoThumbnail';
import { PositionBadge } from '@/ui/badges/PositionBadge';
import { Tag } from '@/ui/badges/Tag';
import { useCategoryIconUrl } from '@/ui/badges/useCategoryIconUrl';
import { InfoButton } from '@/ui/buttons/InfoButton';
import { Reach } from '@/ui/buttons/Reach';
import { MatchupIcon } from '@/ui/cards/MatchupIcon';
import { Picture } from '@/ui/Picture';
import { Box, Card, Icon, LETTER_ROOM, Text } from '@/ui/primitives';
import { SellProfitBreakdownDialog } from '@/ui/SellProfitBreakdownDialog';

import { type BadgeInput, holdingBadge, shortSideLabel } from './holdingBadge';

interface Props extends BadgeInput {
  position: PositionCard;
  /** Rupees. */
  invested?: number;
  isLast?: boolean;
  onPress?: () => void;
  onShare?: () => void;
  imageUrl?: string | null;
  matchupTeams?: MatchupCrests | null;
  /** "T20" and the like. */
  matchFormat?: string | null;
  winnerLabel?: string | null;
  hideReturns?: boolean;
  investedLabelOverride?: string;
  investedValueOverride?: string;
  /** What the breakdown of a sale adds up to, when that isn't the returns shown. */
  sellProfitReturns?: number;
}

const FLAT = 0.0001;
const returnsColor = (rupees: number): ColorToken =>
  Math.abs(rupees) <= FLAT ? 'textSecondary' : rupees > 0 ? 'yes500' : 'no500';

/** An order, or what became of the user's shares in a closed market. */
export const PortfolioHoldingRow = memo(function PortfolioHoldingRow(props: Props) {
  const { position, isClosed = false, isLast = false, intentBadge, closedStory, onPress, onShare } = props;
  const { t } = useTranslation();
  const rs = useRs();
  const title = plinkoMarketTitle(position.title, t) ?? position.title;
  const badge = holdingBadge(props, t);
  const badgeRoom = badge.text.length > 6 ? 90 : badge.text ? 65 : 0;
  const returns = isClosed ? position.pnl : position.unrealizedPnl;

  const isSale = intentBadge === 'sell' || closedStory === 'exited' || closedStory === 'partial_realization';
  const soldMarketNo = isClosed && isSale ? position.marketNo : undefined;
  // By its market: a long list gives the row to another one as it scrolls.
  const [explained, setExplained] = useState<string | null>(null);

  return (
    <Box style={{ marginBottom: isLast ? 0 : rs(8) }}>
      <Card padding="space3" borderRadius="sm" overflow="hidden">
        {/* Behind the content and not around it: a button may not hold others. */}
        {onPress && (
          <Pressable role="button" aria-label={title} onPress={onPress} style={StyleSheet.absoluteFill} />
        )}
        {Boolean(badge.text) && (
          <Box
            position="absolute"
            top={0}
            right={0}
            paddingHorizontal="space4"
            borderBottomLeftRadius="sm"
            backgroundColor={badge.fill}
            style={[styles.untouched, { paddingVertical: rs(6) }]}
          >
            <Text variant="captionBold" color={badge.ink} {...LETTER_ROOM} numberOfLines={1}>
              {badge.text}
            </Text>
          </Box>
        )}
        <Box
          flexDirection="row"
          alignItems="flex-start"
          style={[styles.untouched, { gap: rs(10), paddingRight: rs(Math.max(badgeRoom, onShare ? 34 : 0)) }]}
        >
          {isClosed ? <ClosedPicture {...props} /> : <OpenPicture {...props} />}
          <Box flex={1} minWidth={0} justifyContent="center" gap="space1" style={{ minHeight: rs(40) }}>
            <Text variant="labelStrong" color="textPrimary" {...LETTER_ROOM} numberOfLines={2}>
              {title}
            </Text>
            {props.matchFormat && (
              <Box flexDirection="row">
                <Tag variant="compact">{props.matchFormat}</Tag>
              </Box>
            )}
            {isClosed && <WinnerLine {...props} />}
          </Box>
        </Box>
        {onShare && <ShareRowButton onPress={onShare} />}
        <Box height={1} marginVertical="space2" backgroundColor="borderDefault" style={styles.untouched} />
        <Figures {...props} returns={returns}>
          {soldMarketNo && (
            <InfoButton
              label={t('trading.sellProfitInfoTitle')}
              testID={`sell-profit-info-${soldMarketNo}`}
              onPress={() => setExplained(soldMarketNo)}
            />
          )}
        </Figures>
      </Card>
      {soldMarketNo && (
        <SellProfitBreakdownDialog
          visible={explained === soldMarketNo}
          marketNo={soldMarketNo}
          totalReturns={props.sellProfitReturns ?? returns}
          totalReturnsColor={returnsColor(returns)}
          onClose={() => setExplained(null)}
        />
      )}
    </Box>
  );
});

function OpenPicture({ position, imageUrl, matchupTeams }: Props) {
  const size = useRs()(40);
  const iconFor = useCategoryIconUrl();
  if (matchupTeams) return <MatchupIcon box={size} left={matchupTeams[0]} right={matchupTeams[1]} />;
  const { kind, color, short, ticker, category, eventType, casinoGame } = position;
  return (
    <PositionBadge
      {...{ kind, color, short, ticker, size, imageUrl }}
      categoryIconUrl={iconFor(category)}
      thumbnail={casinoThumbnail(eventType, casinoGame)}
      glyph={casinoGlyph(eventType, casinoGame)}
    />
  );
}

/** Nothing where there is no picture. */
function ClosedPicture({ position, imageUrl, matchupTeams }: Props) {
  const size = useRs()(44);
  const { colors, borderRadii } = useTheme();
  const iconFor = useCategoryIconUrl();
  const thumbnail = casinoThumbnail(position.eventType, position.casinoGame);
  const uri = imageUrl?.trim() || iconFor(position.category);
  if (!uri && thumbnail === null) return null;
  if (matchupTeams) return <MatchupIcon box={size} left={matchupTeams[0]} right={matchupTeams[1]} />;
  const style = {
    width: size,
    height: size,
    borderRadius: borderRadii.md,
    backgroundColor: colors.surfaceInput,
  };
  if (thumbnail !== null)
    return <Image source={thumbnail} contentFit="cover" accessibilityLabel="" style={style} />;
  return <Picture uri={uri} style={style} />;
}

/** Which outcome has won, and which one the user had. */
function WinnerLine(props: Props) {
  const { t } = useTranslation();
  const { winnerLabel, closedStory, marketStatus } = props;
  if (!winnerLabel || closedStory === 'exited' || isVoidedInPosition(marketStatus)) return null;
  const own = shortSideLabel(props, t);
  return (
    <Text variant="caption" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
      {t('portfolio.winner', { label: winnerLabel })}
      {own && ` · ${own}`}
    </Text>
  );
}

/** `children` stand before the returns. */
function Figures({
  position,
  isClosed,
  marketStatus,
  invested = 0,
  investedLabelOverride,
  investedValueOverride,
  hideReturns,
  returns,
  children,
}: Props & { returns: number; children: ReactNode }) {
  const { t } = useTranslation();
  const struck = isVoidedInPosition(marketStatus);
  return (
    <Box
      flexDirection="row"
      flexWrap="wrap"
      alignItems="center"
      justifyContent="space-between"
      columnGap={isClosed ? 'space4' : 'space3'}
      rowGap="space1"
      style={styles.letsThrough}
    >
      <Figure
        label={investedLabelOverride ?? t('market.invested')}
        value={investedValueOverride ?? formatInrAmount(invested)}
        struck={struck}
      />
      {!hideReturns && (
        <Box flexDirection="row" alignItems="center" gap="space1" style={styles.letsThrough}>
          {children}
          <Figure
            label={t('market.returns')}
            value={formatSignedRupee(returns).text}
            color={returnsColor(returns)}
            struck={struck}
          />
        </Box>
      )}
      {!isClosed && (
        <Text variant="caption" color="textSecondary" style={styles.untouched}>
          {t('portfolio.sharesCount', { count: Math.round(position.shares) })}
        </Text>
      )}
    </Box>
  );
}

interface FigureProps {
  label: string;
  value: string;
  color?: ColorToken;
  struck: boolean;
}

const Figure = ({ label, value, color = 'textPrimary', struck }: FigureProps) => (
  <Text variant="caption" color="textSecondary" style={styles.untouched}>
    {label}{' '}
    <Text
      variant="captionBold"
      color={color}
      fontVariant={['tabular-nums']}
      textDecorationLine={struck ? 'line-through' : 'none'}
    >
      {value}
    </Text>
  </Text>
);

function ShareRowButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Pressable
      role="button"
      aria-label={t('portfolio.shareCta')}
      onPress={onPress}
      style={({ pressed }) => [styles.share, { top: rs(36), right: rs(12), opacity: pressed ? 0.7 : 1 }]}
    >
      <Reach />
      <Box
        width={rs(24)}
        height={rs(24)}
        alignItems="center"
        justifyContent="center"
        borderRadius="md"
        borderWidth={1}
        borderColor="borderDefault"
        backgroundColor="surfaceCard"
      >
        <Icon name="share" size={rs(12)} color="textSecondary" />
      </Box>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  untouched: { pointerEvents: 'none' },
  letsThrough: { pointerEvents: 'box-none' },
  share: { position: 'absolute' },
});
