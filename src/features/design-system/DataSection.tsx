/*
 * Shows the data displays on mock market data.
 */
import { MOCK_ORDER_BOOK, MOCK_POSITION, MOCK_RECENT_TRADES } from '@/market/mockMarkets';
import { ProbBar } from '@/ui/badges/ProbBar';
import { OrderBook } from '@/ui/cards/OrderBook';
import { Sparkline } from '@/ui/charts/Sparkline';
import { TradeTape } from '@/ui/charts/TradeTape';
import { Text } from '@/ui/primitives';

import { GallerySection } from './GallerySection';

/**
 * The three bars share the value 62, so that only their height and labels differ. The smallest
 * switches its labels off, and the sparkline draws the same points as the mock position in the
 * cards section.
 */
export const DataSection = () => (
  <GallerySection title="Data">
    <Text variant="micro">Size S · 5 px</Text>
    <ProbBar yes={62} size="sm" showLabels={false} />
    <Text variant="micro">Size M · 8 px</Text>
    <ProbBar yes={62} size="md" />
    <Text variant="micro">Size L · 12 px</Text>
    <ProbBar yes={62} size="tall" />
    <Sparkline points={MOCK_POSITION.spark} />
    <OrderBook contract={MOCK_ORDER_BOOK} />
    <TradeTape trades={MOCK_RECENT_TRADES} yesLabel="MI" noLabel="PBKS" />
  </GallerySection>
);
