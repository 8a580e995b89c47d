import { memo } from 'react';

import { buildShareTicket, isShareableReturn, type ShareTicket } from '@/ui/shareTicket/shareTicket';

import type { ClosedHolding } from './closedHoldings';
import { PortfolioHoldingRow } from './PortfolioHoldingRow';

interface Props {
  item: ClosedHolding;
  isLast?: boolean;
  /** Both are missing where the positions are another user's. */
  onOpen?: (marketNo: string) => void;
  onShare?: (ticket: ShareTicket) => void;
  yesOutcomeLabel?: string;
  noOutcomeLabel?: string;
}

const ticketOf = ({ card, marketNo, metrics, representative, winnerLabel, imageUrl }: ClosedHolding) =>
  buildShareTicket({
    position: card,
    marketNo,
    invested: metrics.invested,
    returns: card.pnl,
    boughtAt: representative.lastTradeAt ?? null,
    sideLabel: winnerLabel ?? card.outcomeLabel ?? card.side,
    imageUrl,
  });

/** What became of the user's shares in one closed market. */
export const ClosedPortfolioRow = memo(function ClosedPortfolioRow({ item, onOpen, onShare, ...row }: Props) {
  const { card, marketNo, metrics, representative } = item;
  const isShareable = marketNo !== '' && isShareableReturn(card.pnl);
  return (
    <PortfolioHoldingRow
      {...row}
      isClosed
      position={card}
      invested={metrics.invested}
      marketStatus={representative.marketStatus}
      imageUrl={item.imageUrl}
      matchupTeams={item.matchupTeams}
      matchFormat={item.matchFormat}
      closedStory={item.closedStory}
      winnerLabel={item.winnerLabel}
      intentBadge={item.intentBadge}
      sellProfitReturns={card.grossRealizedPnl}
      onPress={onOpen && marketNo ? () => onOpen(marketNo) : undefined}
      onShare={onShare && isShareable ? () => onShare(ticketOf(item)) : undefined}
    />
  );
});
