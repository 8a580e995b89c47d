import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { readAmount } from '@/core/read';
import { matchFormatFromMetadata } from '@/features/feed/eventMarketList';
import { matchupTeamsFromEventMetadata } from '@/market/mappers';
import { formatInrAmount } from '@/market/money';
import { exactOrderInvested, FILLED, mapOrderToPosition, SELL } from '@/market/orders';
import type { OrderRow } from '@/market/types';
import { type AppPath, marketOrGameHref } from '@/navigation/links';
import { buildShareTicket, isShareableReturn, type ShareTicket } from '@/ui/shareTicket/shareTicket';

import { PortfolioHoldingRow } from './PortfolioHoldingRow';

interface Props {
  order: OrderRow;
  onOpenMarket: (href: AppPath) => void;
  onShare: (ticket: ShareTicket) => void;
}

/** A filled buy stands for the shares that it brought, any other order for its price. */
export const PortfolioOrderRow = memo(function PortfolioOrderRow({ order, onOpenMarket, onShare }: Props) {
  const { t } = useTranslation();
  const { marketNo, marketTitle, eventMetadata, tradeType } = order;
  const position = useMemo(() => mapOrderToPosition(order), [order]);
  const matchupTeams = useMemo(() => matchupTeamsFromEventMetadata(eventMetadata), [eventMetadata]);
  const invested = exactOrderInvested(order);
  const isFilled = order.status === FILLED;
  const limitPrice = readAmount(order.limitPrice);

  const share = () =>
    onShare(
      buildShareTicket({
        position,
        marketNo,
        invested,
        returns: position.pnl,
        boughtAt: order.createdAt ?? null,
        sideLabel: position.outcomeLabel ?? position.side,
        imageUrl: position.imageUrl,
      }),
    );
  return (
    <PortfolioHoldingRow
      position={position}
      invested={invested}
      intentBadge={tradeType === SELL ? 'sell' : 'buy'}
      imageUrl={position.imageUrl}
      matchupTeams={matchupTeams}
      matchFormat={matchFormatFromMetadata(eventMetadata)}
      onPress={
        marketNo ? () => onOpenMarket(marketOrGameHref(marketNo, eventMetadata, marketTitle)) : undefined
      }
      onShare={marketNo && isFilled && isShareableReturn(position.pnl) ? share : undefined}
      {...(isFilled
        ? { hideReturns: order._isFullyExited }
        : {
            hideReturns: true,
            investedLabelOverride: t('portfolio.unitPrice'),
            investedValueOverride: limitPrice > 0 ? formatInrAmount(limitPrice) : t('trading.market'),
          })}
    />
  );
});
