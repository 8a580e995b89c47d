/*
 * Offers the choices for the market's chart in a bottom sheet: which view it shows and, for the
 * chance alone, over which time. The sheet keeps no choice of its own: a tap calls the parent, and
 * the new values come back as props that mark the chosen rows. Both lists are built from the same
 * group and row, which act as radio buttons for a screen reader.
 */
import type { ReactNode, Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { ChartTimeframe } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import { CHART_TIMEFRAME_OPTIONS } from '@/ui/charts/priceHistory';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import type { MarketChartView } from './chartViews';

interface Props {
  /**
   * With fewer than two there is nothing to choose, and the group of views is left out.
   */
  views: readonly MarketChartView[];
  view: MarketChartView['id'];
  timeframe: ChartTimeframe;
  onChangeView: (view: MarketChartView['id']) => void;
  onChangeTimeframe: (timeframe: ChartTimeframe) => void;
  onClose: () => void;
  /**
   * Goes straight to the modal, so whoever holds it opens and closes the sheet from outside.
   */
  ref?: Ref<SheetHandle>;
}

/** What the market's chart shows, and of which time. */
export function MarketChartOptionsSheet({
  views,
  view,
  timeframe,
  onChangeView,
  onChangeTimeframe,
  onClose,
  ref,
}: Props) {
  const { t } = useTranslation();
  return (
    <VelunBottomSheetModal ref={ref} enableDynamicSizing>
      <SheetHeader
        title={t('market.chartOptions')}
        onClose={onClose}
        closeAccessibilityLabel={t('trading.close')}
      />
      <Box gap="space4" paddingTop="space3">
        {views.length > 1 && (
          <OptionGroup title={t('market.chartView')}>
            {views.map(({ id, labelKey }) => (
              <OptionRow
                key={id}
                selected={id === view}
                title={t(labelKey)}
                onPress={() => {
                  // The parent must hand the new id back as view: that is what marks the row and,
                  // for the chance, brings up the timeframes below.
                  onChangeView(id);
                  // Any other view has no further choice here, so the sheet is done.
                  if (id !== 'chance') onClose(); // the chance has a timeframe to choose, too
                }}
              />
            ))}
          </OptionGroup>
        )}
        {view === 'chance' && (
          <OptionGroup title={t('market.chartTimeframe')}>
            {CHART_TIMEFRAME_OPTIONS.map(({ value, label }) => (
              <OptionRow
                key={value}
                selected={value === timeframe}
                title={label}
                subtitle={t(`market.since${value}`)}
                onPress={() => {
                  onChangeTimeframe(value);
                  // The last choice there is, so the sheet closes, also when the tapped timeframe
                  // was already the chosen one.
                  onClose();
                }}
              />
            ))}
          </OptionGroup>
        )}
      </Box>
    </VelunBottomSheetModal>
  );
}

/**
 * The title is there twice: as text to see, and as the label that a screen reader gives the group.
 */
function OptionGroup({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Box role="radiogroup" aria-label={title} gap="space1">
      <Text variant="sectionOverline" color="textSecondary" marginBottom="space1">
        {title}
      </Text>
      {children}
    </Box>
  );
}

interface RowProps {
  selected: boolean;
  title: string;
  /**
   * The timeframes have one, which says since when; the views leave it out, and their title stands
   * alone.
   */
  subtitle?: string;
  onPress: () => void;
}

/**
 * A row doesn't know its group or remember a tap. It shows what selected says, so marking exactly
 * one row is up to the comparison in the lists above.
 */
function OptionRow({ selected, title, subtitle, onPress }: RowProps) {
  const { colors, borderRadii, spacing } = useTheme();
  const rs = useRs();
  // The handler goes in twice, for a tap and through pressOnSpace. The props from pressOnSpace are
  // spread after onPress, so one of the same name would win; keep that order. The height is a
  // minimum, so large letters can make the row grow.
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      onPress={onPress}
      {...pressOnSpace(onPress)}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: 'space-between',
        gap: spacing.space3,
        minHeight: rs(44),
        paddingHorizontal: spacing.space3,
        borderRadius: borderRadii.md,
        backgroundColor: selected ? colors.secondary50 : undefined,
      }}
    >
      <Text variant="bodyStrong" color={selected ? 'secondary600' : 'textPrimary'} {...LETTER_ROOM}>
        {title}
      </Text>
      {subtitle && (
        <Text variant="label" color="textSecondary" {...LETTER_ROOM}>
          {subtitle}
        </Text>
      )}
    </Pressable>
  );
}
