/*
 * Lists the user's orders in a settled market, a few at a time, and opens the trades behind any
 * that matched. useOrderLines turns the data into ready lines, SettledOrderRow draws them, and
 * MoreOrLess changes the limit that is fed back into the hook.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { Spinner } from '@/ui/feedback/Spinner';
import { Box, Text } from '@/ui/primitives';

import { MoreOrLess, ORDERS_AT_ONCE } from './MoreOrLess';
import { OrderMatchDetailsDialog } from './OrderMatchDetailsDialog';
import { SettledOrderRow } from './SettledOrderRow';
import { type OwnOrders, useOrderLines } from './useOrderLines';
import type { OrderLine } from './yourOrders';

/** How each of the user's orders in a settled market ended. */
export function SettledOrders({ data }: { data: OwnOrders }) {
  const { t } = useTranslation();
  const [most, setMost] = useState(ORDERS_AT_ONCE);
  // `count` decides on the empty text and the more and less buttons, while `lines` holds what is
  // drawn.
  const { count, lines } = useOrderLines(data, { filter: 'all', most, isSettled: true });
  // One dialog serves the whole list, and the id held here both opens it and says whose trades to
  // load.
  const [matchesOf, setMatchesOf] = useState<string | null>(null);
  const showMatches = ({ row, matched }: OrderLine) => {
    // An order that matched nothing has no trades to list, so the press is ignored.
    if (matched > 0) setMatchesOf(row.orderId);
  };
  return (
    <Box gap="space3">
      <OrderMatchDetailsDialog
        visible={matchesOf !== null}
        orderId={matchesOf}
        onClose={() => setMatchesOf(null)}
      />
      <Box paddingBottom="space2" borderBottomWidth={1} borderColor="surfaceDivider">
        <Text variant="bodyStrong" role="heading">
          {t('trading.yourOrders')}
        </Text>
      </Box>
      {data.ordersLoading ? (
        <Spinner />
      ) : (
        <>
          {count === 0 && (
            <Text variant="body" color="textSecondary" textAlign="center">
              {t('trading.noOrders')}
            </Text>
          )}
          {lines.map((line) => (
            <SettledOrderRow key={line.row.orderId} line={line} onShowMatches={showMatches} />
          ))}
          <MoreOrLess count={count} most={most} onChange={setMost} />
        </>
      )}
    </Box>
  );
}
