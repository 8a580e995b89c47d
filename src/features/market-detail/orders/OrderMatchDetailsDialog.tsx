/*
 * Lists the trades that filled an order in a side panel, with a closing line of totals. The order
 * id goes down to Matches, which reads the trades and leaves loading, errors and the empty text to
 * the panel body. MatchTable adds up the trades on the device and draws headings, trades and
 * totals through the same Line, so the columns stay aligned.
 */
import { skipToken } from '@reduxjs/toolkit/query';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';

import { type OrderMatch, tradingApi } from '@/api/trading';
import { useSignedInRead } from '@/api/useSignedInRead';
import { readAmount } from '@/core/read';
import { formatGrouped, formatInrAmount, formatInrPrice, formatMatchRupee } from '@/market/money';
import { Box, Text } from '@/ui/primitives';
import { SidePanelBody } from '@/ui/sheets/SidePanelBody';
import { SideSlidePanel } from '@/ui/sheets/SideSlidePanel';

interface Props {
  visible: boolean;
  /**
   * Null means that there is nothing to ask for, and the request is skipped.
   */
  orderId: string | null;
  onClose: () => void;
}

/** The trades that filled an order, and what they come to. */
export function OrderMatchDetailsDialog({ visible, orderId, onClose }: Props) {
  const { t } = useTranslation();
  return (
    <SideSlidePanel
      visible={visible}
      title={t('trading.matchedTrades')}
      backdropTestID="match-details-backdrop"
      onClose={onClose}
    >
      <Matches orderId={orderId} />
    </SideSlidePanel>
  );
}

/** The panel draws this anew at each opening, and the order may have filled further since the last one. */
const ASK_AGAIN = { refetchOnMountOrArgChange: true };

function Matches({ orderId }: { orderId: string | null }) {
  const { t } = useTranslation();
  // skipToken holds the query back while there is no order id, yet the hook still runs at each
  // render, as hooks must.
  const { data, fetching, error } = useSignedInRead(
    tradingApi.endpoints.getOrderMatches,
    orderId ?? skipToken,
    ASK_AGAIN,
  );
  const matches = data?.data ?? [];
  // With no trades the body gets null rather than a table, so headings and a total of zero never
  // stand alone.
  return (
    <SidePanelBody fetching={fetching} error={error} emptyText={t('trading.noMatchedTrades')}>
      {matches.length > 0 ? <MatchTable matches={matches} /> : null}
    </SidePanelBody>
  );
}

function MatchTable({ matches }: { matches: readonly OrderMatch[] }) {
  const { t } = useTranslation();
  const shares = matches.reduce((sum, match) => sum + match.matchedShares, 0);
  // The last line's price is this sum divided by the shares, which weights each trade by its size.
  // With 10 shares for 50 and 30 for 180 it is 230 / 40 = 5.75, where the plain mean of the prices
  // 5 and 6 would be 5.5. With no shares it falls back to 0 instead of dividing by zero.
  const amount = matches.reduce((sum, match) => sum + readAmount(match.totalAmount), 0);
  return (
    <ScrollView style={{ flexShrink: 1 }} contentContainerStyle={{ padding: 16 }}>
      <Line
        variant="caption"
        cells={[
          t('trading.matchedTradePrice'),
          t('trading.matchedTradeQuantity'),
          t('trading.matchedTradeAmount'),
        ]}
      />
      {matches.map(({ tradeId, matchedPrice, matchedShares, totalAmount }) => (
        <Line
          key={tradeId}
          variant="bodySm"
          cells={[
            formatMatchRupee(matchedPrice),
            formatGrouped(matchedShares),
            formatMatchRupee(totalAmount),
          ]}
        />
      ))}
      <Box height={1} marginVertical="space2" backgroundColor="surfaceDivider" />
      <Line
        variant="labelStrong"
        cells={[
          formatInrPrice(shares > 0 ? amount / shares : 0),
          formatGrouped(shares),
          formatInrAmount(amount),
        ]}
      />
    </ScrollView>
  );
}

/**
 * Read by the cell's position, and also used as its React key, so the values must stay distinct.
 */
const ALIGN = ['left', 'center', 'right'] as const;

interface LineProps {
  variant: 'caption' | 'bodySm' | 'labelStrong';
  /**
   * The tuple fixes three cells in this order, one for each entry of ALIGN.
   */
  cells: [price: string, quantity: string, amount: string];
}

const Line = ({ variant, cells }: LineProps) => (
  <Box flexDirection="row" gap="space2" paddingVertical="space1">
    {cells.map((cell, at) => (
      <Text key={ALIGN[at]} variant={variant} flex={1} textAlign={ALIGN[at]} fontVariant={['tabular-nums']}>
        {cell}
      </Text>
    ))}
  </Box>
);
