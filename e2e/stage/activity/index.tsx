/*
 * Shows one market card with the user's orders below it, and a button that opens a dialogue with a
 * single answer. The orders come from the fixed answer of the layout around it, through the
 * activity provider that wraps the page.
 */
import { useState } from 'react';
import { ScrollView } from 'react-native';

import { mapActiveMarketRow } from '@/market/mappers';
import { MarketActivityProvider } from '@/orders/marketActivity';
import { Button } from '@/ui/buttons/Button';
import { MarketActivitySection } from '@/ui/cards/MarketActivitySection';
import { MarketCard } from '@/ui/cards/MarketCard';
import { ConfirmDialog } from '@/ui/feedback/ConfirmDialog';
import { Box, Card } from '@/ui/primitives';

/**
 * Made by the app's own mapper from a row as the server words it. The number M1 is the one that
 * the orders of the layout carry.
 */
const market = mapActiveMarketRow({
  marketNo: 'M1',
  title: 'Will Mumbai Indians beat Royal Challengers Bengaluru?',
  status: 'open',
  yesRealtimePrice: '6.2',
  noRealtimePrice: '3.8',
});

/** What the user has in a market, under its card. */
export default function ActivityPage() {
  // The dialogue stays until its OK is pressed; it is given no way to cancel.
  const [told, setTold] = useState(false);
  return (
    <MarketActivityProvider>
      <ScrollView>
        <Box padding="pageGutter" gap="space3" backgroundColor="surfacePage" minHeight={852}>
          <Card variant="elevated" padding="cardPadding" gap="space3">
            <MarketCard market={market} />
            <MarketActivitySection market={market} />
          </Card>
          <Button title="One button" onPress={() => setTold(true)} />
        </Box>
      </ScrollView>
      <ConfirmDialog
        visible={told}
        title="Bank account removed"
        message={'Withdrawals need a new one.\nYou can add it at any time.'}
        confirmLabel="OK"
        onConfirm={() => setTold(false)}
      />
    </MarketActivityProvider>
  );
}
