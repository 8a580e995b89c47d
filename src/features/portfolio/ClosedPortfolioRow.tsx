import type { TFunction } from 'i18next';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { eventTeamsOf } from '@/market/mappers';
import { outcomeLabelOrGeneric } from '@/market/outcomes';
import { buildShareTicket, isShareableReturn, type ShareTicket } from '@/ui/shareTicket/shareTicket';

import type { ClosedHolding } from './closedHoldings';
import { sideLabel } from './holdingBadge';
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

const winnerName = ({ winnerSide, winnerLabel }: ClosedHolding, t: TFunction) =>
  winnerSide && outcomeLabelOrGeneric(winnerLabel, t(`common.${winnerSide}`));

function ticketOf(item: ClosedHolding, t: TFunction): ShareTicket {
  const { card, marketNo, metrics, representative, winnerSide, imageUrl } = item;
  // Shares sold in time bring a profit also where the other side has won.
  const hadWinner = card.side === 'mixed' || card.side === winnerSide;
  return buildShareTicket({
    position: card,
    marketNo,
    invested: metrics.invested,
    returns: card.pnl,
    boughtAt: representative.lastTradeAt ?? null,
    sideLabel: (hadWinner && winnerName(item, t)) || sideLabel({ position: card }, t),
    imageUrl,
  });
}

/** What became of the user's shares in one closed market. */
export const ClosedPortfolioRow = memo(function ClosedPortfolioRow({ item, onOpen, onShare, ...row }: Props) {
  const { t } = useTranslation();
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
      eventTeams={eventTeamsOf(representative.eventMetadata)}
      closedStory={item.closedStory}
      winnerLabel={winnerName(item, t)}
      intentBadge={item.intentBadge}
      sellProfitReturns={card.grossRealizedPnl}
      onPress={onOpen && marketNo ? () => onOpen(marketNo) : undefined}
      onShare={onShare && isShareable ? () => onShare(ticketOf(item, t)) : undefined}
    />
  );
});
