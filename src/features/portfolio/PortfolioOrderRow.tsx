/*
 * Turns an order into a row of the portfolio. The order is mapped to a position, which gives the
 * title, picture, number of shares and returns, while the side's name is worked out from the
 * order's labels and the teams of its match. A filled order shows what was invested and, unless
 * fully exited, its returns; any other shows its unit price. Opening and sharing are handed up to
 * the parent as a path and a ticket.
 */
import type { TFunction } from 'i18next';
import { memo, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { readAmount } from '@/core/read';
import { matchFormatFromMetadata } from '@/features/feed/eventMarketList';
import { cricketAnswerTeams, withTeamNames } from '@/features/sports/cricket/cricketCardTeams';
import { eventTeamsOf, matchupTeamsFromEventMetadata } from '@/market/mappers';
import { formatInrAmount } from '@/market/money';
import { exactOrderInvested, FILLED, mapOrderToPosition, outcomeSide } from '@/market/orders';
import { sideLabels } from '@/market/sides';
import type { MatchupCrests, OrderRow, PositionCard } from '@/market/types';
import { type AppPath, marketOrGameHref } from '@/navigation/links';
import { useRs } from '@/theme/theme';
import { casinoGlyph } from '@/ui/badges/casinoGlyph';
import { casinoThumbnail } from '@/ui/badges/casinoThumbnail';
import { PositionBadge } from '@/ui/badges/PositionBadge';
import { useCategoryIconUrl } from '@/ui/badges/useCategoryIconUrl';
import { MatchupIcon } from '@/ui/cards/MatchupIcon';
import { Text } from '@/ui/primitives';
import { buildShareTicket, isShareableReturn, type ShareTicket } from '@/ui/shareTicket/shareTicket';

import { orderBadge } from './holdingBadge';
import { HoldingFigure, HoldingFigures, HoldingReturns } from './HoldingFigures';
import { type NamedSide, PortfolioHoldingRow } from './PortfolioHoldingRow';

interface Props {
  order: OrderRow;
  onOpenMarket: (href: AppPath) => void;
  onShare: (ticket: ShareTicket) => void;
}

/** Elsewhere a "no" may also be a draw. */
const ONE_SIDE_WINS = ['cricket', 'tennis'];

/** Called as on the card of the match, else as on the market's buttons; null where nobody knows the side. */
function sideOf(order: OrderRow, t: TFunction): NamedSide | null {
  const side = outcomeSide(order);
  if (!side) return null;
  // The order's own label names just the side that it is on, so it may fill in for that side
  // alone, and only where the market has no label. With side "no", outcomeLabel "Royal
  // Challengers" and no market labels, the "no" label becomes "Royal Challengers" and the "yes"
  // label stays undefined.
  const { marketTitle, outcomeLabel, yesOutcomeLabel, noOutcomeLabel, eventMetadata = null } = order;
  const market = {
    title: marketTitle ?? '',
    // An order just placed has no name but its own.
    yesOutcomeLabel: yesOutcomeLabel ?? (side === 'yes' ? outcomeLabel : null) ?? undefined,
    noOutcomeLabel: noOutcomeLabel ?? (side === 'no' ? outcomeLabel : null) ?? undefined,
  };
  // Upper or lower case doesn't matter, and a missing event type becomes '', which is not in the
  // list. For other events `answers` stays null, so that a "no" that may mean a draw isn't given
  // the other team's name here.
  const isMatch = ONE_SIDE_WINS.includes(order.eventType?.toLowerCase() ?? '');
  const answers = isMatch
    ? cricketAnswerTeams(market, { metadata: eventMetadata, cricketScore: null })
    : null;
  const eventTeams = eventTeamsOf(eventMetadata);
  // Labels are worked out for both sides at once, and the order's own is picked at the end.
  return { side, ...sideLabels({ ...withTeamNames(market, answers), eventTeams }, t)[side] };
}

/** A filled buy stands for the shares that it brought, any other order for its price. */
export const PortfolioOrderRow = memo(function PortfolioOrderRow({ order, onOpenMarket, onShare }: Props) {
  const { t } = useTranslation();
  const { marketNo, marketTitle, eventMetadata, eventType } = order;
  // Worked out again only when the order is another object. The memo around the row compares its
  // props in the same way, so an order has to be replaced and not changed in place, and the parent
  // should pass handlers that keep their identity.
  const position = useMemo(() => mapOrderToPosition(order), [order]);
  const matchupTeams = useMemo(() => matchupTeamsFromEventMetadata(eventMetadata), [eventMetadata]);
  // Used for both the figure in the row and the share ticket, so the two show the same investment.
  const invested = exactOrderInvested(order);
  const isFilled = order.status === FILLED;
  // Only shown while the order isn't filled. Above 0 it appears as an amount; at 0 the row has the
  // text for a market order in its place.
  const limitPrice = readAmount(order.limitPrice);

  // The ticket is built when the button is pressed, not at each render. Its returns are
  // position.pnl, the same value that decides whether the button is offered, whereas the row
  // itself shows unrealizedPnl.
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
  // Passed on only if the order has a market number; without one the row can be neither opened nor
  // shared.
  const openMarket = () => onOpenMarket(marketOrGameHref(marketNo, eventMetadata, marketTitle, eventType));
  return (
    <PortfolioHoldingRow
      title={position.title}
      side={sideOf(order, t)}
      badge={orderBadge(order, t)}
      picture={<OrderPicture position={position} matchupTeams={matchupTeams} />}
      matchFormat={matchFormatFromMetadata(eventMetadata)}
      onPress={marketNo ? openMarket : undefined}
      onShare={marketNo && isFilled && isShareableReturn(position.pnl) ? share : undefined}
    >
      <HoldingFigures gap="space3">
        {isFilled ? (
          <HoldingFigure label={t('market.invested')} value={formatInrAmount(invested)} />
        ) : (
          <HoldingFigure
            label={t('portfolio.unitPrice')}
            value={limitPrice > 0 ? formatInrAmount(limitPrice) : t('trading.market')}
          />
        )}
        {isFilled && !order._isFullyExited && <HoldingReturns rupees={position.unrealizedPnl} />}
        <Text variant="caption" color="textSecondary" style={UNTOUCHED}>
          {t('portfolio.sharesCount', { count: Math.round(position.shares) })}
        </Text>
      </HoldingFigures>
    </PortfolioHoldingRow>
  );
});

/**
 * Lets a press on the number of shares through to the row's button behind it.
 */
const UNTOUCHED = { pointerEvents: 'none' } as const;

interface PictureProps {
  position: PositionCard;
  matchupTeams: MatchupCrests | null;
}

/**
 * Crests of the two teams come before any other picture. Both hooks run ahead of that early
 * return, because React needs the same hooks in the same order at each render.
 */
function OrderPicture({ position, matchupTeams }: PictureProps) {
  const size = useRs()(40);
  const iconFor = useCategoryIconUrl();
  if (matchupTeams) return <MatchupIcon box={size} left={matchupTeams[0]} right={matchupTeams[1]} />;
  const { kind, color, short, ticker, imageUrl, category, eventType, casinoGame } = position;
  return (
    <PositionBadge
      {...{ kind, color, short, ticker, size, imageUrl }}
      categoryIconUrl={iconFor(category)}
      thumbnail={casinoThumbnail(eventType, casinoGame)}
      glyph={casinoGlyph(eventType, casinoGame)}
    />
  );
}
