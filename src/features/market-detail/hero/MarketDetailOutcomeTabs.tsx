import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, View } from 'react-native';

import { useMarketEntity } from '@/api/useLiveMarks';
import { groupChipLabels } from '@/market/chipLabel';
import type { DisplayMarket } from '@/market/types';
import { useIsDarkAppearance, useRs, useTheme } from '@/theme/theme';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import { gaugeTone } from '@/ui/cards/ProbGauge';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { useMarketDetailActions, useMarketDetailDataContext } from '../marketDetailContexts';

const MOST_IN_A_ROW = 3;
/** Has room for two lines, since beside a long label the chance goes below it. */
const TAB_HEIGHT = 52;

/** The markets of a group, such as the outcomes of one match; a tap shows another of them. */
export function MarketDetailOutcomeTabs() {
  const { spacing } = useTheme();
  const { selectMarket } = useMarketDetailActions();
  const { market, marketOptions, isSettled, isVoided, isClosed } = useMarketDetailDataContext();
  // The tab lights up at the tap, and the page follows.
  const [held, setHeld] = useState({ shown: market.id, selected: market.id });
  if (held.shown !== market.id) setHeld({ shown: market.id, selected: market.id });
  if (marketOptions.length < 2) {
    const isOver = isSettled || isVoided || isClosed; // as the rest of its group is, most often
    return market.groupKey && !isOver ? <FreeRow /> : null;
  }

  const fill = marketOptions.length <= MOST_IN_A_ROW;
  const row = { flexDirection: 'row', gap: spacing.space2, paddingHorizontal: spacing.pageGutter } as const;
  const labels = groupChipLabels(marketOptions);
  const tabs = marketOptions.map((option, at) => (
    <MarketDetailOutcomeTab
      key={option.id}
      market={option}
      label={labels[at]!}
      shownYes={option.id === market.id ? market.yes : null}
      selected={option.id === held.selected}
      fill={fill}
      onPress={() => {
        setHeld({ shown: market.id, selected: option.id });
        selectMarket(option);
      }}
    />
  ));
  return fill ? (
    <Box role="tablist" style={row}>
      {tabs}
    </Box>
  ) : (
    <ScrollView
      role="tablist"
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={row}
      style={{ flexGrow: 0 }}
    >
      {tabs}
    </ScrollView>
  );
}

/**
 * As high as a row of tabs, which comes half a second after the page, and later still on a bad line. What stands below
 * must not move then, nor when no tabs come.
 */
function FreeRow() {
  const rs = useRs();
  return <View style={{ height: rs(TAB_HEIGHT) }} />;
}

interface TabProps {
  market: DisplayMarket;
  /** What tells it from the others. */
  label: string;
  /** The chance that the page itself shows for this market; both must say the same. */
  shownYes: number | null;
  selected: boolean;
  /** Shares a row with others, instead of scrolling. */
  fill: boolean;
  onPress: () => void;
}

export function MarketDetailOutcomeTab({ market, label, shownYes, selected, fill, onPress }: TabProps) {
  const { t } = useTranslation();
  const { colors, borderRadii, spacing } = useTheme();
  const rs = useRs();
  const dark = useIsDarkAppearance();
  const live = useMarketEntity(market, { enabled: shownYes === null });
  const pct = Math.min(100, Math.max(0, Math.round(shownYes ?? live.yes)));

  const isNamed = Boolean(market.chipLabel?.trim());
  const inverted = selected && !dark;
  const borderWidth = dark ? (selected ? 2 : 1) : 0;
  return (
    <Pressable
      role="tab"
      aria-selected={selected}
      onPress={onPress}
      {...pressOnSpace(onPress)}
      style={{
        ...(fill ? { flex: 1, minWidth: 0 } : { minWidth: rs(96), maxWidth: rs(140) }),
        justifyContent: 'center',
        gap: spacing.space1,
        minHeight: rs(TAB_HEIGHT),
        paddingVertical: 3 - borderWidth,
        paddingHorizontal: rs(10) - borderWidth,
        borderWidth,
        borderColor: selected ? colors.brand500 : colors.borderDefault,
        borderRadius: borderRadii.md,
        backgroundColor: inverted ? colors.neutral900 : colors.surfaceInput,
      }}
    >
      <Box
        flexDirection="row"
        flexWrap="wrap"
        alignItems="center"
        justifyContent="space-between"
        columnGap="space1"
      >
        <Text
          variant="labelStrong"
          color={inverted ? 'textOnBrand' : 'textPrimary'}
          flexShrink={1}
          {...LETTER_ROOM}
          numberOfLines={2}
        >
          {label}
        </Text>
        <Text
          variant="metaStrong"
          color={inverted ? 'textOnBrand' : 'textSecondary'}
          flexShrink={0}
          fontVariant={['tabular-nums']}
        >
          {isNamed ? `${pct}%` : `${t('common.yes')} ${pct}%`}
        </Text>
      </Box>
      <Box height={rs(3)} borderRadius="full" overflow="hidden" backgroundColor="neutral200">
        <Box height="100%" width={`${pct}%`} borderRadius="full" backgroundColor={gaugeTone(pct).fill} />
      </Box>
    </Pressable>
  );
}
