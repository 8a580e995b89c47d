import type { ModuleStore } from '@/core/moduleStore';
import { useRs } from '@/theme/theme';
import { YesPriceGraph } from '@/ui/charts/YesPriceGraph';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box } from '@/ui/primitives';

import { BitcoinPriceGraph } from '../bitcoin/BitcoinPriceGraph';
import { useBitcoinSpot } from '../bitcoin/BitcoinSpot';
import { BitcoinSpotPriceCard } from '../bitcoin/BitcoinSpotPriceCard';
import { useBitcoinHistoricalPrices } from '../bitcoin/useBitcoinHistoricalPrices';
import { chartDelta } from './HeroReadouts';

const HEIGHT = 200;
/** What the card above the bitcoin chart takes, with its gap. */
const CARD_HEIGHT = 72;

const lineColor = (points: readonly number[]) => ((chartDelta(points) ?? 0) < 0 ? 'no500' : 'yes500');

interface ChanceProps {
  points: readonly number[];
  startMs: number | null;
  endMs: number | null;
  ready: boolean;
  loading: boolean;
  scrubbed: ModuleStore<number | null>;
}

/** The YES chance over the chosen time. */
export function ChanceChart({ points, startMs, endMs, ready, loading, scrubbed }: ChanceProps) {
  const rs = useRs();
  const height = rs(HEIGHT);
  if (loading) return <SkeletonBlock height={height} borderRadius="lg" />;
  // Without a line the history couldn't be read yet: it is asked for until it is there.
  if (!ready || points.length < 2) return <Box height={height} />;
  return (
    <YesPriceGraph
      points={points}
      height={height}
      color={lineColor(points)}
      enableScrub={points.some((point) => point !== points[0])}
      startMs={startMs ?? undefined}
      endMs={endMs ?? undefined}
      onScrub={({ value }) => scrubbed.set(value)}
      onScrubEnd={() => scrubbed.set(null)}
    />
  );
}

interface BitcoinProps {
  opensAtIso?: string | null;
  closesAtIso?: string | null;
  hasTarget: boolean;
  imageUrl?: string | null;
}

/** The bitcoin price over the market's life, and how far it now stands from the market's own. */
export function BitcoinChart({ opensAtIso, closesAtIso, hasTarget, imageUrl }: BitcoinProps) {
  const rs = useRs();
  const { loading, points, startMs, endMs } = useBitcoinHistoricalPrices(true, opensAtIso, closesAtIso);
  const height = rs(HEIGHT - CARD_HEIGHT);
  return (
    <Box gap="space2">
      <LiveSpotCard hasTarget={hasTarget} imageUrl={imageUrl} />
      {loading ? (
        <SkeletonBlock height={height} borderRadius="lg" />
      ) : (
        <BitcoinPriceGraph
          points={points}
          height={height}
          color={lineColor(points)}
          enableScrub={points.length > 1}
          startMs={startMs ?? undefined}
          endMs={endMs ?? undefined}
        />
      )}
    </Box>
  );
}

const LiveSpotCard = (props: Pick<BitcoinProps, 'hasTarget' | 'imageUrl'>) => (
  <BitcoinSpotPriceCard {...props} {...useBitcoinSpot()} />
);
