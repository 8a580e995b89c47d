/*
 * Draws placeholder blocks in four cards that stand in for the parts of a market page. It takes no
 * props and holds no state. Fixed sizes are scaled through `useRs`, while widths in percent follow
 * the card they are in.
 */
import type { ReactNode } from 'react';

import { useRs } from '@/theme/theme';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box } from '@/ui/primitives';

/**
 * Serves as both the list to map and the React keys. Used whole it makes the five rows of the
 * order book; `slice(1)` leaves 1 to 4, for the four pills and the four lines of the chart. The
 * order does not change, so the numbers are stable keys.
 */
const FIVE = [0, 1, 2, 3, 4];

/** The page of a market of which nothing is known yet: price, chart, order book and text. */
export function MarketDetailLoadingSkeleton() {
  const rs = useRs();
  return (
    <Box gap="space3" paddingHorizontal="pageGutter">
      <Section>
        <Row>
          <SkeletonBlock width={rs(64)} height={rs(20)} borderRadius="full" />
          <SkeletonBlock width={rs(88)} height={rs(20)} borderRadius="full" />
        </Row>
        <SkeletonBlock width="88%" height={rs(24)} />
        <SkeletonBlock width="56%" height={rs(16)} />
        <SkeletonBlock height={rs(8)} borderRadius="full" />
      </Section>
      <Section>
        <SkeletonBlock width="40%" height={rs(18)} />
        <Row>
          {FIVE.slice(1).map((pill) => (
            <SkeletonBlock key={pill} width={rs(48)} height={rs(24)} borderRadius="full" />
          ))}
        </Row>
        <Box height={rs(140)} justifyContent="space-between">
          {FIVE.slice(1).map((line) => (
            <SkeletonBlock key={line} height={rs(2)} />
          ))}
        </Box>
      </Section>
      <Section>
        <SkeletonBlock width="36%" height={rs(18)} />
        {FIVE.map((row) => (
          <Row key={row}>
            <SkeletonBlock width="30%" height={rs(16)} />
            <SkeletonBlock width="30%" height={rs(16)} />
            <SkeletonBlock width="30%" height={rs(16)} />
          </Row>
        ))}
      </Section>
      <Section>
        <SkeletonBlock width="44%" height={rs(18)} />
        <SkeletonBlock height={rs(14)} />
        <SkeletonBlock height={rs(14)} />
        <SkeletonBlock width="64%" height={rs(14)} />
      </Section>
    </Box>
  );
}

const Section = ({ children }: { children: ReactNode }) => (
  <Box gap="space3" padding="cardPadding" borderRadius="lg" backgroundColor="surfaceCard">
    {children}
  </Box>
);

/**
 * The order book puts three blocks of 30% in one row, which leaves 10% of the width for the two
 * gaps between them.
 */
const Row = ({ children }: { children: ReactNode }) => (
  <Box flexDirection="row" gap="space2">
    {children}
  </Box>
);
