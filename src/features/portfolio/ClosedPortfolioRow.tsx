/*
 * Draws one closed holding: the picture, the winner beside the user's own side, the money put in
 * and what came of it. `namesOf` works out the outcome names once for both the line under the
 * title and the share ticket, so the two cannot disagree. A holding that was sold also gets an
 * info button and a dialog on its profit. Opening and sharing are handed to the parent and offered
 * only when it passes the callbacks and the item allows them.
 */
import type { TFunction } from 'i18next';
import { memo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { eventTeamsOf } from '@/market/mappers';
import { isVoidedInPosition } from '@/market/marketStatus';
import { formatInrAmount } from '@/market/money';
import { outcomeLabelOrGeneric } from '@/market/outcomes';
import { quoteSide } from '@/market/quoteSide';
import { shortName, shortNames } from '@/market/shortNames';
import { sideNames } from '@/market/sides';
import type { TradeSide } from '@/market/types';
import { useRs, useTheme } from '@/theme/theme';
import { casinoThumbnail } from '@/ui/badges/casinoThumbnail';
import { useCategoryIconUrl } from '@/ui/badges/useCategoryIconUrl';
import { InfoButton } from '@/ui/buttons/InfoButton';
import { MatchupIcon } from '@/ui/cards/MatchupIcon';
import { Picture } from '@/ui/Picture';
import { LETTER_ROOM, Text } from '@/ui/primitives';
import { SellProfitBreakdownDialog } from '@/ui/SellProfitBreakdownDialog';
import { buildShareTicket, isShareableReturn, type ShareTicket } from '@/ui/shareTicket/shareTicket';

import type { ClosedHolding } from './closedHoldings';
import { closedBadge } from './holdingBadge';
import { HoldingFigure, HoldingFigures, HoldingReturns, returnsColor } from './HoldingFigures';
import { PortfolioHoldingRow } from './PortfolioHoldingRow';

interface Props {
  item: ClosedHolding;
  /** Both are missing where the positions are another user's. */
  onOpen?: (marketNo: string) => void;
  /**
   * Gets a finished ticket, built at the press and not on every render.
   */
  onShare?: (ticket: ShareTicket) => void;
}

/** Which outcome has won, and which one the user had, in full and in short. */
function namesOf({ card, winnerSide, winnerLabel, representative }: ClosedHolding, t: TFunction) {
  const { title, side } = card;
  const eventTeams = eventTeamsOf(representative.eventMetadata);
  // Starts with the one label that is known, that of the user's side. For a mixed holding it sits
  // under "mixed", which the yes and no lookups never read.
  const labels = { [side]: card.outcomeLabel };
  // The servers may know which side has won, but not its name.
  if (winnerSide) labels[winnerSide] = outcomeLabelOrGeneric(winnerLabel, labels[winnerSide] ?? '');
  // A title that the winner contradicts names nobody.
  const names = sideNames({ title, yesOutcomeLabel: labels.yes, noOutcomeLabel: labels.no, eventTeams });
  // The label comes first and the name derived from title and teams second; empty means that the
  // side has no name of its own.
  const nameOf = (one: TradeSide) => outcomeLabelOrGeneric(labels[one], names[one] ?? '');

  // Stays null without a winning side; a winner without a name becomes the translated yes or no.
  const winner = winnerSide && (nameOf(winnerSide) || t(`common.${winnerSide}`));
  // Leaves early, because a mixed holding has no single side to look up or shorten.
  if (side === 'mixed') return { winner, own: t('common.mixed'), ownShort: t('common.mixed') };
  const own = nameOf(side) || t(`common.${side}`);
  // Two different sides are shortened together; the user's side alone is enough when it won or
  // when no winner is known.
  const short =
    winner && side !== winnerSide ? shortNames([own, winner], eventTeams)[0] : shortName(own, eventTeams);
  // Beside a winner with a name, a mere "No" would say nothing.
  const isMissing = winnerSide !== null && nameOf(winnerSide) !== '' && nameOf(side) === '';
  // `own` is always filled, as the ticket needs a label. Only the short form may be null, and the
  // winner line then leaves it out.
  return { winner, own, ownShort: isMissing ? null : short };
}

/**
 * Puts the winner's name on the ticket if the user held that side, even among others, and the
 * user's own side if not. Held "no", sold at a profit, "yes" won: the ticket says "no". A mixed
 * holding without a known winner stays "mixed".
 */
function ticketOf(item: ClosedHolding, t: TFunction): ShareTicket {
  const { card, marketNo, metrics, representative, winnerSide, imageUrl } = item;
  // Shares sold in time bring a profit also where the other side has won.
  const hadWinner = card.side === 'mixed' || card.side === winnerSide;
  const { winner, own } = namesOf(item, t);
  return buildShareTicket({
    position: card,
    marketNo,
    invested: metrics.invested,
    returns: card.pnl,
    boughtAt: representative.lastTradeAt ?? null,
    sideLabel: (hadWinner && winner) || own,
    imageUrl,
  });
}

/**
 * A partial sale counts as well. This decides whether the profit can be explained.
 */
const isSold = ({ intentBadge, closedStory }: ClosedHolding) =>
  intentBadge === 'sell' || closedStory === 'exited' || closedStory === 'partial_realization';

/** What became of the user's shares in one closed market. */
export const ClosedPortfolioRow = memo(function ClosedPortfolioRow({ item, onOpen, onShare }: Props) {
  const { t } = useTranslation();
  const { card, marketNo, metrics, representative } = item;
  // An empty market number rules out sharing whatever the return.
  const isShareable = marketNo !== '' && isShareableReturn(card.pnl);
  // A voided market strikes through both figures.
  const struck = isVoidedInPosition(representative.marketStatus);
  // By its market: a long list gives the row to another one as it scrolls.
  const [explained, setExplained] = useState<string | null>(null);
  // Undefined hides the button and the dialog together. The dialog compares this with the number
  // held in state: if "7" was opened and the row now shows "9", it stays closed.
  const soldMarketNo = isSold(item) ? card.marketNo : undefined;
  // Handlers are left undefined, not made into empty functions, where the row cannot be opened or
  // shared. The dialog's total prefers the gross profit and falls back to the net one, but its
  // colour follows the net figure in both cases.
  return (
    <>
      <PortfolioHoldingRow
        title={card.title}
        badge={closedBadge(item, t)}
        picture={<ClosedPicture item={item} />}
        matchFormat={item.matchFormat}
        note={<WinnerLine item={item} />}
        onPress={onOpen && marketNo ? () => onOpen(marketNo) : undefined}
        onShare={onShare && isShareable ? () => onShare(ticketOf(item, t)) : undefined}
      >
        <HoldingFigures gap="space4">
          <HoldingFigure
            label={t('market.invested')}
            value={formatInrAmount(metrics.invested)}
            struck={struck}
          />
          <HoldingReturns rupees={card.pnl} struck={struck}>
            {soldMarketNo && (
              <InfoButton
                label={t('trading.sellProfitInfoTitle')}
                testID={`sell-profit-info-${soldMarketNo}`}
                onPress={() => setExplained(soldMarketNo)}
              />
            )}
          </HoldingReturns>
        </HoldingFigures>
      </PortfolioHoldingRow>
      {soldMarketNo && (
        <SellProfitBreakdownDialog
          visible={explained === soldMarketNo}
          marketNo={soldMarketNo}
          totalReturns={card.grossRealizedPnl ?? card.pnl}
          totalReturnsColor={returnsColor(card.pnl)}
          onClose={() => setExplained(null)}
        />
      )}
    </>
  );
});

/** Nothing where there is no picture. */
function ClosedPicture({ item: { card, imageUrl, matchupTeams } }: Pick<Props, 'item'>) {
  const size = useRs()(44);
  const { colors, borderRadii } = useTheme();
  const iconFor = useCategoryIconUrl();
  const thumbnail = casinoThumbnail(card.eventType, card.casinoGame);
  // `||` and not `??`, so that a blank address also gives way to the category's icon.
  const uri = imageUrl?.trim() || iconFor(card.category);
  // Comes before the team icons, so a match with neither an image nor a thumbnail shows nothing
  // either.
  if (!uri && thumbnail === null) return null;
  if (matchupTeams) return <MatchupIcon box={size} left={matchupTeams[0]} right={matchupTeams[1]} />;
  const style = {
    width: size,
    height: size,
    borderRadius: borderRadii.md,
    backgroundColor: colors.surfaceInput,
  };
  // A casino thumbnail wins over the market's image.
  return <Picture uri={thumbnail ?? uri} style={style} />;
}

/** Which outcome has won, and which one the user had. */
function WinnerLine({ item }: Pick<Props, 'item'>) {
  const { t } = useTranslation();
  const { closedStory, representative } = item;
  const { winner, ownShort } = namesOf(item, t);
  // No line for a position left before the end or for a voided market, even when a winner is
  // known.
  if (!winner || closedStory === 'exited' || isVoidedInPosition(representative.marketStatus)) return null;
  // The winner comes first and the user's side follows after a dot; a null `ownShort` takes the
  // dot with it.
  return (
    <Text variant="caption" color="textSecondary" {...LETTER_ROOM} numberOfLines={2}>
      {t('portfolio.winner', { label: quoteSide(winner) })}
      {ownShort && ` · ${quoteSide(ownShort)}`}
    </Text>
  );
}
