/*
 * Shows the market, position and event cards on mock data. Each position sample carries its
 * caption next to the props of its card, and the loop separates the two before it spreads the
 * props.
 */
import type { ComponentProps } from 'react';

import { MOCK_MARKETS, MOCK_POSITION } from '@/market/mockMarkets';
import { Tag } from '@/ui/badges/Tag';
import { EventCard } from '@/ui/cards/EventCard';
import { MarketCard } from '@/ui/cards/MarketCard';
import { PositionCard } from '@/ui/cards/PositionCard';
import { Box, Text } from '@/ui/primitives';

import { GalleryCard, GallerySection, Samples } from './GallerySection';
import { SAMPLE_EVENT } from './sampleData';

/**
 * `tag` is the label and also the React key, so it has to be unique. The flat sample replaces only
 * the figures that must agree with no gain and takes the rest from the mock; the settled one keeps
 * the mock's figures and changes just the closing props.
 */
const POSITIONS: readonly ({ tag: string; note: string } & ComponentProps<typeof PositionCard>)[] = [
  { tag: 'Gain', note: 'Default profitable state', position: MOCK_POSITION },
  {
    tag: 'Flat',
    note: 'Break-even preview',
    position: {
      ...MOCK_POSITION,
      title: 'CSK to win vs RR',
      avg: 5,
      pnl: 0,
      unrealizedPnl: 0,
      pnlPct: 0,
      spark: [18, 18, 18, 18, 18],
    },
  },
  {
    tag: 'Settled',
    note: 'Closed win preview',
    position: MOCK_POSITION,
    isClosed: true,
    settled: 'won',
    settledLabel: 'Settled 9:42 PM',
  },
];

/**
 * Only the event cards get it; the others are shown without a handler.
 */
const noAction = () => {};

/**
 * The rail card sits in a fixed 260, while the fluid one starts at 200 and takes what is left,
 * moving to its own row where both do not fit.
 */
export const CardsSection = () => (
  <GallerySection title="Cards">
    {MOCK_MARKETS.map((market) => (
      <MarketCard key={market.id} market={market} />
    ))}
    <GalleryCard title="PositionCard" caption="Clear gain, flat, and settled examples for screenshot review.">
      {POSITIONS.map(({ tag, note, ...card }) => (
        <Box key={tag} gap="space2">
          <Samples>
            <Tag>{tag}</Tag>
            <Text variant="micro">{note}</Text>
          </Samples>
          <PositionCard {...card} />
        </Box>
      ))}
    </GalleryCard>
    <GalleryCard title="EventCard" caption="Rail and fluid layouts share the same event payload.">
      <Box flexDirection="row" flexWrap="wrap" gap="space3">
        <Box width={260}>
          <EventCard event={SAMPLE_EVENT} layoutMode="rail" onPress={noAction} />
        </Box>
        <Box flexGrow={1} flexShrink={1} flexBasis={200} minWidth={0}>
          <EventCard event={SAMPLE_EVENT} layoutMode="fluid" onPress={noAction} />
        </Box>
      </Box>
    </GalleryCard>
  </GallerySection>
);
