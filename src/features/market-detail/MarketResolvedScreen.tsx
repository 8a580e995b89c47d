/*
 * Draws the end of a market from one MarketResolution: whether the position won, what it paid, its
 * details, the source and the dispute notice. The screen passes the same object to the hero and
 * the two cards, and only the `disputeEnds` text to the notice. TopBar and Footer take no props;
 * they are absolutely placed and come after the ScrollView, so they are painted over the scrolling
 * content. The list makes room for them with its own padding, which has to follow their heights.
 * Nothing here holds state or loads data: what is shown follows from the props, the theme and the
 * safe area.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { MarketResolution } from '@/market/mockMarkets';
import { formatGrouped } from '@/market/money';
import { TABS_HREF } from '@/navigation/links';
import { useSafeBack } from '@/navigation/useSafeBack';
import { colorWithAlpha } from '@/theme/colorWithAlpha';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { Box, Card, Icon, LETTER_ROOM, StatusBarChrome, Text } from '@/ui/primitives';

/**
 * Shared by the screen, OutcomeHero, PositionCard and SourceCard, so a field added here is asked
 * of all four.
 */
interface Props {
  resolution: MarketResolution;
}

/** How a market ended for the user's position. Only sample markets have it; the others end on their own page. */
export function MarketResolvedScreen({ resolution }: Props) {
  // The top padding repeats the bar's height, rs(52), and adds one more card gap. With an inset of
  // 47 and an rs that leaves numbers as they are, the first card starts at 47 + 52 + 12 = 111. If
  // TopBar's height changes, this sum must change too, or the bar covers the hero. The bottom
  // padding is likewise a fixed reserve for the footer, whose real height comes from its buttons
  // and is measured nowhere.
  const rs = useRs();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <Box flex={1} backgroundColor="surfacePage">
      <StatusBarChrome />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{
          gap: rs(12),
          paddingTop: top + rs(52) + rs(12),
          paddingBottom: bottom + rs(100),
          paddingHorizontal: rs(16),
        }}
      >
        <OutcomeHero resolution={resolution} />
        <PositionCard resolution={resolution} />
        <SourceCard resolution={resolution} />
        <DisputeNotice ends={resolution.disputeEnds} />
      </ScrollView>
      <TopBar />
      <Footer />
    </Box>
  );
}

/**
 * Starts below the top inset and keeps a fixed height, which the screen's top padding counts on.
 * The card background keeps the content that scrolls beneath it from showing through.
 */
function TopBar() {
  const { t } = useTranslation();
  const rs = useRs();
  const { top } = useSafeAreaInsets();
  const goBack = useSafeBack();
  return (
    <Box
      position="absolute"
      top={top}
      left={0}
      right={0}
      height={rs(52)}
      flexDirection="row"
      alignItems="center"
      gap="space2"
      paddingHorizontal="pageGutter"
      borderBottomWidth={1}
      borderColor="borderDefault"
      backgroundColor="surfaceCard"
    >
      <Pressable role="button" aria-label={t('common.goBack')} hitSlop={8} onPress={goBack}>
        <Icon name="chevLeft" size={rs(24)} color="textPrimary" />
      </Pressable>
      <Text variant="bodyStrong" role="heading">
        {t('market.resolved')}
      </Text>
    </Box>
  );
}

/**
 * `color` is a finished colour value and goes through `style`, while the backgroundColor props in
 * this file take token names. Callers therefore pass `colors.surfaceInput` or the result of
 * colorWithAlpha, never a bare token name.
 */
const Tile = ({ color, children }: { color: string; children: ReactNode }) => (
  <Box
    width={40}
    height={40}
    alignItems="center"
    justifyContent="center"
    borderRadius="md"
    style={{ backgroundColor: color }}
  >
    {children}
  </Box>
);

/**
 * `won` alone picks the gradient, the icon, the label and the amount, so these four can't
 * contradict each other. A lost position shows "₹ 0" whatever `payout` holds; a won one shows the
 * grouped payout with a plus sign before it.
 */
function OutcomeHero({ resolution: { won, outcomeTitle, payout } }: Props) {
  const { t } = useTranslation();
  const { colors, borderRadii } = useTheme();
  const rs = useRs();
  // `as const` keeps each pair a tuple of exactly two colours; without it the type widens to an
  // array of unknown length, and the gradient needs at least two stops.
  const fill = won
    ? ([colors.actionYes500, colors.actionYes700] as const)
    : ([colors.actionNo500, colors.actionNo700] as const);
  return (
    <LinearGradient
      colors={fill}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={{ minHeight: rs(120), padding: rs(16), gap: rs(12), borderRadius: borderRadii.lg }}
    >
      <Box flexDirection="row" alignItems="center" gap="space3">
        <Tile color={colorWithAlpha(colors.textOnMedia, 0.18)}>
          <Icon name={won ? 'check' : 'close'} stroke={2.5} color="textOnMedia" />
        </Tile>
        <Box flex={1}>
          <Text variant="micro" color="textOnMedia" opacity={0.85}>
            {t(won ? 'market.positionWon' : 'market.positionLost')}
          </Text>
          <Text variant="h3" color="textOnMedia" role="heading">
            {outcomeTitle}
          </Text>
        </Box>
      </Box>
      <Box height={1} style={{ backgroundColor: colorWithAlpha(colors.textOnMedia, 0.18) }} />
      <Box>
        <Text variant="caption" color="textOnMedia">
          {t('market.payout')}
        </Text>
        <Text variant="amountMd" color="textOnMedia" fontVariant={['tabular-nums']}>
          {won ? `+₹ ${formatGrouped(payout)}` : '₹ 0'}
        </Text>
      </Box>
    </LinearGradient>
  );
}

/**
 * Turns the numbers of the resolution into text before they reach DetailRow, which takes only
 * strings. An average price of 6.5 becomes "₹ 6.50", and 1200 shares stay "1200" because String
 * adds no grouping. The settled label arrives as finished text together with its own colour. The
 * last row must carry `isLast`; a row added after it has to take that flag over.
 */
function PositionCard({ resolution }: Props) {
  const { t } = useTranslation();
  const { sideLabel, shares, avgPrice, invested, settledLabel, settledValueColor } = resolution;
  return (
    <Card padding="cardPadding">
      <Text variant="micro">{t('market.yourPosition')}</Text>
      <DetailRow label={t('market.side')} value={sideLabel} />
      <DetailRow label={t('market.shares')} value={String(shares)} />
      <DetailRow label={t('market.avgPrice')} value={`₹ ${avgPrice.toFixed(2)}`} />
      <DetailRow label={t('market.invested')} value={`₹ ${formatGrouped(invested)}`} />
      <DetailRow label={t('market.settledAt')} value={settledLabel} color={settledValueColor} isLast />
    </Card>
  );
}

interface DetailRowProps {
  label: string;
  value: string;
  /**
   * Colours the value only; the label keeps the look of its variant.
   */
  color?: ColorToken;
  /**
   * Drops the line under the row, so that none is drawn right above the card's lower edge.
   */
  isLast?: boolean;
}

/**
 * The value may shrink and wrap to the right, while the label keeps its width: a long side or
 * settlement text then grows downwards instead of running out of the card. Tabular digits keep the
 * figures of neighbouring rows aligned.
 */
const DetailRow = ({ label, value, color = 'textPrimary', isLast = false }: DetailRowProps) => (
  <Box
    flexDirection="row"
    justifyContent="space-between"
    gap="space3"
    paddingVertical="space3"
    borderBottomWidth={isLast ? 0 : 1}
    borderColor="borderDefault"
  >
    <Text variant="label">{label}</Text>
    <Text variant="labelStrong" color={color} flexShrink={1} textAlign="right" fontVariant={['tabular-nums']}>
      {value}
    </Text>
  </Box>
);

/**
 * The middle column takes all the width that is left, which holds the chevron at the right edge
 * however short the source's name is.
 */
function SourceCard({ resolution: { sourceName, sourceDetail } }: Props) {
  const { colors } = useTheme();
  return (
    <Pressable>
      <Card padding="cardPadding" flexDirection="row" alignItems="center" gap="space3">
        <Tile color={colors.surfaceInput}>
          <Text variant="labelStrong">CB</Text>
        </Tile>
        <Box flex={1}>
          <Text variant="bodyStrong">{sourceName}</Text>
          <Text variant="caption">{sourceDetail}</Text>
        </Box>
        <Icon name="chevRight" size={20} color="textSecondary" />
      </Card>
    </Pressable>
  );
}

/**
 * `ends` is printed as it comes, so the caller must hand over a finished, readable text. The
 * explicit {' '} pieces are needed because JSX drops the white space around a line break, which
 * would glue the bold part to its neighbours.
 */
const DisputeNotice = ({ ends }: { ends: string }) => (
  <Box
    flexDirection="row"
    alignItems="center"
    gap="space3"
    padding="space3"
    borderRadius="lg"
    backgroundColor="warning50"
  >
    <Icon name="info" size={18} color="warning700" />
    <Box flex={1}>
      <Text variant="bodySm" color="warning700">
        Disputes accepted within{' '}
        <Text variant="labelStrong" color="warning700">
          24h
        </Text>{' '}
        of settlement.
      </Text>
      <Text variant="caption" color="warning700" opacity={0.85}>
        {ends}
      </Text>
    </Box>
    <Pressable hitSlop={8}>
      <Text variant="labelStrong" color="warning700" {...LETTER_ROOM}>
        Report →
      </Text>
    </Pressable>
  </Box>
);

/**
 * The bottom inset is added to the padding rather than to the position: the background reaches the
 * edge of the screen while the buttons stay above the system's gesture area. Both buttons have
 * flex 1 and so share the width equally.
 */
function Footer() {
  const { t } = useTranslation();
  const rs = useRs();
  // Used with `replace`, not `push`: the tabs take the place of this screen in the history, so
  // going back from them does not lead here again.
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  return (
    <Box
      position="absolute"
      bottom={0}
      left={0}
      right={0}
      flexDirection="row"
      gap="space3"
      paddingTop="space3"
      paddingHorizontal="pageGutter"
      borderTopWidth={1}
      borderColor="borderDefault"
      backgroundColor="surfaceCard"
      style={{ paddingBottom: bottom + rs(16) }}
    >
      <Button variant="secondary" title={t('market.share')} style={{ flex: 1 }} />
      <Button
        title={t('market.tradeMoreMarkets')}
        onPress={() => router.replace(TABS_HREF)}
        style={{ flex: 1 }}
      />
    </Box>
  );
}
