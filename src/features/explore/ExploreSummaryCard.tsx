/*
 * Shows three figures of the user's positions in a card that is one large button, and offers a
 * skeleton of the same shape for the time before they are known. The amounts arrive as finished
 * texts, so nothing is computed or formatted here. Card and skeleton share `Columns` and `Column`,
 * which keeps their widths equal.
 */
import { memo, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, Card, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { StripHeader } from './StripHeader';

interface Props {
  /** Amounts as texts. */
  invested: string;
  currentValue: string;
  pnl: string;
  /**
   * Decides the colour alone, because `pnl` is a text and its sign isn't read here. What a result
   * of zero counts as is therefore up to the caller.
   */
  pnlGain: boolean;
  onOpenPortfolio?: () => void;
}

/** What the user's open positions cost and are worth now. */
export const ExploreSummaryCard = memo(function ExploreSummaryCard({
  invested,
  currentValue,
  pnl,
  pnlGain,
  onOpenPortfolio,
}: Props) {
  const { t } = useTranslation();
  return (
    <Pressable role="button" onPress={onOpenPortfolio}>
      <Card padding="space3" gap="space3">
        <StripHeader icon="portfolio" title={t('explore.yourOpenPositions')}>
          <Box flexDirection="row" alignItems="center" flexShrink={0}>
            <Text variant="captionStrong" color="secondary600">
              {t('explore.portfolio')}
            </Text>
            <Icon name="chevRight" size={14} stroke={2} color="secondary600" />
          </Box>
        </StripHeader>
        <Columns>
          <Figure label={t('explore.invested')} value={invested} />
          <Figure label={t('explore.currentValue')} value={currentValue} />
          <Figure label={t('explore.pnl')} value={pnl} color={pnlGain ? 'actionYes700' : 'actionNo700'} />
        </Columns>
      </Card>
    </Pressable>
  );
});

/**
 * Used by the skeleton too, so a change of gap reaches both.
 */
const Columns = ({ children }: { children: ReactNode }) => (
  <Box flexDirection="row" gap="space3">
    {children}
  </Box>
);

/**
 * Equal shares of the row whatever the texts are: `minWidth` of 0 lets a column become narrower
 * than its content.
 */
const Column = ({ children }: { children: ReactNode }) => (
  <Box flex={1} minWidth={0} style={{ gap: 2 }}>
    {children}
  </Box>
);

/**
 * A long amount first shrinks, down to 0.8 of its size, and is cut off only if it still doesn't
 * fit on one line. The label keeps its size and is cut at once.
 */
function Figure({
  label,
  value,
  color = 'textPrimary',
}: {
  label: string;
  value: string;
  color?: ColorToken;
}) {
  return (
    <Column>
      <Text variant="meta" {...LETTER_ROOM} numberOfLines={1}>
        {label}
      </Text>
      <Text
        variant="cardTitle"
        color={color}
        fontVariant={['tabular-nums']}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.8}
      >
        {value}
      </Text>
    </Column>
  );
}

/** As high as the card, so that nothing moves when the figures arrive. */
export function ExploreSummaryCardSkeleton({ loading = true }: { loading?: boolean }) {
  // With `loading` false the blocks stay in place but stand still.
  const rs = useRs();
  const { textVariants } = useTheme();
  // The box has the line height of the text it stands for and the bar is centred in it. So the bar
  // can be thinner than the text without changing the card's height; without a line height the box
  // is just as high as the bar.
  const line = (height: number | undefined, width: `${number}%`, bar: number) => (
    <Box height={height} justifyContent="center">
      <SkeletonBlock width={width} height={rs(bar)} borderRadius="xs" animated={loading} />
    </Box>
  );
  // One element is placed three times, which React allows because an element only describes what
  // to draw. Its two lines use the variants of `Figure`, `meta` and `cardTitle`, and must follow
  // if those change.
  const column = (
    <Column>
      {line(textVariants.meta.lineHeight, '70%', 10)}
      {line(textVariants.cardTitle.lineHeight, '88%', 14)}
    </Column>
  );
  return (
    <Card padding="space3" gap="space3">
      <Box flexDirection="row" alignItems="center" gap="space2">
        <SkeletonBlock width={rs(22)} height={rs(22)} borderRadius="sm" animated={loading} />
        <Box flex={1}>
          <SkeletonBlock width="42%" height={rs(12)} borderRadius="xs" animated={loading} />
        </Box>
        <SkeletonBlock width={rs(64)} height={rs(12)} borderRadius="xs" animated={loading} />
      </Box>
      <Columns>
        {column}
        {column}
        {column}
      </Columns>
    </Card>
  );
}
