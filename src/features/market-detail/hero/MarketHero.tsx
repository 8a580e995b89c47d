/*
 * Lays out an open market: its title and details on the left, the current figures and the options
 * button on the right, the chart below. One selected view drives both figures and chart, which
 * show either the chance or the bitcoin price. That view is kept here and changed from the options
 * sheet, while the timeframe belongs to the caller. The chance chart and its readout share a small
 * store for the scrubbed value, and two providers around everything supply the market's figures
 * and the bitcoin spot price.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import Animated, { FadeInUp, ReduceMotion } from 'react-native-reanimated';

import { createModuleStore } from '@/core/moduleStore';
import { sideLabels, sideNames } from '@/market/sides';
import type { ChartTimeframe, DisplayMarket } from '@/market/types';
import { motionEasing, useMotionDuration } from '@/theme/motion';
import { useRs } from '@/theme/theme';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';

import { bitcoinTargetFromTitle } from '../bitcoin/bitcoinFeed';
import { BitcoinSpotProvider } from '../bitcoin/BitcoinSpot';
import { chartViewsForMarket, defaultChartView, type MarketChartView } from './chartViews';
import { ExpandableLine } from './ExpandableLine';
import { BitcoinChart, ChanceChart } from './HeroChart';
import {
  chartDelta,
  HeroBtcChange,
  HeroBtcPrice,
  HeroDelta,
  HeroFigures,
  HeroMeta,
  HeroYesReadout,
} from './HeroReadouts';
import { HeroTitle } from './HeroTitle';
import { MarketChartOptionsSheet } from './MarketChartOptionsSheet';

interface Props {
  market: DisplayMarket;
  tf: ChartTimeframe;
  onChangeTf: (timeframe: ChartTimeframe) => void;
  /** YES chances in percent, oldest first. */
  points: readonly number[];
  chartStartMs: number | null;
  chartEndMs: number | null;
  /** The chart waits until the screen has settled. */
  chartReady: boolean;
  /**
   * While this is true the change figure is given null, not a change worked out from the points at
   * hand.
   */
  chartDataLoading?: boolean;
}

/** What an open market asks, what people think of it now, and how that has changed. */
export function MarketHero({
  market,
  tf,
  onChangeTf,
  points,
  chartStartMs,
  chartEndMs,
  chartReady,
  chartDataLoading = false,
}: Props) {
  // The entrance below uses `ReduceMotion.Never`, so Reanimated does not skip it because of the
  // system setting; how long it runs is decided by this duration alone.
  const enterMs = useMotionDuration();
  const rs = useRs();
  // Their number matters too: with more than one, the bitcoin provider is enabled and the options
  // button names the current view.
  const views = chartViewsForMarket(market);
  const [chosen, setChosen] = useState<MarketChartView['id']>();
  // The choice is looked up among the current views on each render. If nothing has been chosen, or
  // the chosen view is not offered for this market, the default applies.
  const view = views.find(({ id }) => id === chosen)?.id ?? defaultChartView(views);
  // The lazy initialiser creates one store for the life of the component. This component passes it
  // on without subscribing, so a scrub need not render the whole hero again.
  const [scrubbed] = useState(() => createModuleStore<number | null>(null));
  const options = useRef<SheetHandle>(null);
  // Undefined where the title yields no target; the bitcoin chart is then told that it has none.
  const target = bitcoinTargetFromTitle(market.title);
  const { yes, volume, trades } = market;

  return (
    <HeroFigures value={{ yes, volume, trades }}>
      <BitcoinSpotProvider enabled={views.length > 1} referencePrice={target}>
        <Animated.View
          entering={FadeInUp.duration(enterMs).easing(motionEasing).reduceMotion(ReduceMotion.Never)}
          style={{ gap: rs(14) }}
        >
          <Box flexDirection="row" alignItems="flex-start" gap="space3">
            <Box flex={1} minWidth={0} gap="space1">
              <HeroTitle>{market.title}</HeroTitle>
              <MatchupLine market={market} />
              <HeroMeta format={market.formatString} />
            </Box>
            <Box flexShrink={0} alignItems="flex-end" maxWidth={rs(148)} gap="space1">
              {view === 'chance' ? (
                <>
                  <HeroYesReadout scrubbed={scrubbed} />
                  <HeroDelta delta={chartDataLoading ? null : chartDelta(points)} timeframe={tf} />
                </>
              ) : (
                <>
                  <HeroBtcPrice />
                  <HeroBtcChange />
                </>
              )}
              <OptionsButton views={views} view={view} tf={tf} onPress={() => options.current?.present()} />
            </Box>
          </Box>
          {view === 'chance' ? (
            <ChanceChart
              points={points}
              startMs={chartStartMs}
              endMs={chartEndMs}
              ready={chartReady}
              loading={chartDataLoading}
              scrubbed={scrubbed}
            />
          ) : (
            <BitcoinChart
              opensAtIso={market.opensAtIso}
              closesAtIso={market.closesAtIso}
              hasTarget={target !== undefined}
              imageUrl={market.imageUrl}
            />
          )}
        </Animated.View>
        <MarketChartOptionsSheet
          ref={options}
          views={views}
          view={view}
          timeframe={tf}
          onChangeView={setChosen}
          onChangeTimeframe={onChangeTf}
          onClose={() => options.current?.dismiss()}
        />
      </BitcoinSpotProvider>
    </HeroFigures>
  );
}

/** Who is behind YES and NO, where the buttons only have room for short forms. */
function MatchupLine({ market }: Pick<Props, 'market'>) {
  const { t } = useTranslation();
  const names = sideNames(market);
  const { yes, no } = sideLabels(market, t);
  // A label that differs from its short form means the buttons do not show it in full: "River
  // Town" against "RT" counts, "Yes" against "Yes" does not. One such side is enough, but both
  // names must be known for the line to appear.
  const isShortened = [yes, no].some(({ label, short }) => label !== short);
  return names.yes && names.no && isShortened ? (
    <ExpandableLine>{`${names.yes} vs ${names.no}`}</ExpandableLine>
  ) : null;
}

interface OptionsButtonProps {
  views: readonly MarketChartView[];
  view: MarketChartView['id'];
  tf: ChartTimeframe;
  onPress: () => void;
}

function OptionsButton({ views, view, tf, onPress }: OptionsButtonProps) {
  const { t } = useTranslation();
  const rs = useRs();
  // The view is named only where there is another to choose from.
  const labels =
    views.length > 1 ? views.filter(({ id }) => id === view).map(({ labelKey }) => t(labelKey)) : [];
  // The timeframe applies to the chance view alone. So a market with just that view shows the
  // timeframe, one with several shows name and timeframe joined by the dot, and the bitcoin view
  // shows only its name.
  const label = [...labels, ...(view === 'chance' ? [tf] : [])].join(' · ');
  // The padding enlarges the touch area by this much on each side, and the equal negative margin
  // takes it back from the layout, so the neighbours do not move.
  const reach = rs(8); // around the pill, for the finger
  return (
    <Pressable
      role="button"
      aria-label={`${t('market.chartOptions')}: ${label}`}
      onPress={onPress}
      style={{ padding: reach, margin: -reach }}
    >
      <Box
        flexDirection="row"
        alignItems="center"
        gap="space1"
        borderRadius="full"
        backgroundColor="surfaceInput"
        style={{ paddingHorizontal: rs(10), paddingVertical: rs(6) }}
      >
        <Text variant="captionStrong" color="textPrimary" flexShrink={1} {...LETTER_ROOM} numberOfLines={1}>
          {label}
        </Text>
        <Icon name="chevDown" size={rs(14)} color="textSecondary" />
      </Box>
    </Pressable>
  );
}
