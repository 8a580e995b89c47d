/*
 * Shows a user's stake in one market as two folding groups, the lots held and the orders still
 * resting. Activity comes from the list the cards share, and from the market's own orders only
 * when that list lacks shares the user holds. Rows get the market as it was given; a position row
 * follows the live one by itself, for its worth and for selling. Cancelling runs back up: a row
 * hands its order to Activity, whose dialog shows while there is one, and confirming sends the
 * cancel.
 */
import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet } from 'react-native';

import { useMarketEntity } from '@/api/useLiveMarks';
import { useUiActions } from '@/core/store/ui';
import { isMarketTradingInactive } from '@/market/marketStatus';
import { formatInrAmount, formatInrPrice, NO_FIGURE } from '@/market/money';
import { SELL } from '@/market/orders';
import { isOneLabel } from '@/market/outcomes';
import { ownSideLabel, sideLabels } from '@/market/sides';
import type { DisplayMarket, OrderRow, TradeSide } from '@/market/types';
import {
  type MarketActivity,
  type MarketActivityLot,
  restingOrderSide,
  useMarketActivity,
  useMarketActivityByMarket,
  valueLot,
} from '@/orders/marketActivity';
import { useOrderCancel } from '@/orders/useOrderCancel';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';

import { useMarketInvested } from '../badges/invested';
import { Reach } from '../buttons/Reach';
import { CancelOrderDialog } from '../feedback/CancelOrderDialog';
import { Box, Icon, LETTER_ROOM, Text } from '../primitives';

/** Under a market card: what the user holds and has resting there. Draws nothing when there is neither. */
export function MarketActivitySection({ market }: { market: DisplayMarket }) {
  const { activity, lacksShares } = useMarketActivity(market.id);
  const isHeld = useMarketInvested(market.id) > 0;
  // Both must hold, as a gap in the list matters only where something is invested. OlderActivity
  // is a component of its own so that its hook runs for these markets alone; called here, it would
  // run for every card.
  if (lacksShares && isHeld) return <OlderActivity market={market} newest={activity} />;
  return activity ? <Activity market={market} activity={activity} /> : null;
}

/** What the market's own orders tell, where so many came after them that the cards' common list lacks them. */
function OlderActivity({ market, newest }: { market: DisplayMarket; newest?: MarketActivity }) {
  // Until the market's own entry is there, what the common list knew is shown, so that resting
  // orders don't vanish from the card in the meantime.
  const activity = useMarketActivityByMarket(market.id).markets.get(market.id) ?? newest;
  return activity ? <Activity market={market} activity={activity} /> : null;
}

/**
 * Keeps the dialog's state above both groups, so that one dialog serves all rows. Each group is
 * drawn only when it has rows, and the line between them only when both are there.
 */
function Activity({ market, activity }: { market: DisplayMarket; activity: MarketActivity }) {
  const { t } = useTranslation();
  // The order the user is being asked about, or null while no dialog is open.
  const [cancelling, setCancelling] = useState<OrderRow | null>(null);
  const { cancel } = useOrderCancel(market.id);
  const { positions, openOrders } = activity;

  return (
    <Box borderTopWidth={1} borderColor="surfaceDivider">
      {positions.length > 0 && (
        <ActivityGroup title={t('event.activityPositions')}>
          {positions.map((lot) => (
            <PositionRow key={lot.key} lot={lot} market={market} />
          ))}
        </ActivityGroup>
      )}
      {positions.length > 0 && openOrders.length > 0 && <Box height={1} backgroundColor="surfaceDivider" />}
      {openOrders.length > 0 && (
        <ActivityGroup title={t('event.activityOpenOrders')}>
          {openOrders.map((order) => (
            <OpenOrderActivityRow
              key={order.orderId}
              order={order}
              market={market}
              onCancel={() => setCancelling(order)}
            />
          ))}
        </ActivityGroup>
      )}
      {cancelling && (
        <CancelOrderDialog
          visible
          onKeep={() => setCancelling(null)}
          onConfirm={() => {
            // The dialog closes without waiting for the server. Clearing the state doesn't touch
            // the order this closure holds, so its id can still be read afterwards.
            setCancelling(null);
            cancel(cancelling.orderId);
          }}
        />
      )}
    </Box>
  );
}

/** Closed at first; open, it shows one row and the way to the others. */
function ActivityGroup({ title, children }: { title: string; children: ReactNode[] }) {
  const { t } = useTranslation();
  const rs = useRs();
  const [open, setOpen] = useState(false);
  // Not reset on closing: a group that is folded and opened again shows all its rows.
  const [showAll, setShowAll] = useState(false);
  // Three rows leave 2 for the link, a single row leaves 0 and no link. The children are the
  // mapped array itself, which is why length and slice count rows; another child beside the map
  // would break that.
  const hidden = showAll ? 0 : children.length - 1;
  return (
    <Box>
      <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space3">
        <Pressable
          role="button"
          aria-expanded={open}
          onPress={() => setOpen(!open)}
          style={[styles.header, { minHeight: rs(44) }]}
        >
          <Text variant="captionStrong" {...LETTER_ROOM} numberOfLines={1}>
            {title}
          </Text>
          <Icon name={open ? 'chevUp' : 'chevDown'} size={rs(16)} color="textSecondary" />
        </Pressable>
        {open && hidden > 0 && (
          <Pressable role="button" onPress={() => setShowAll(true)} hitSlop={MORE_SLOP} style={styles.more}>
            <Reach />
            <Text variant="captionStrong" color="textLink">
              {t('event.activityMore', { count: hidden })}
            </Text>
          </Pressable>
        )}
      </Box>
      {open && <Box paddingBottom="space2">{showAll ? children : children.slice(0, 1)}</Box>}
    </Box>
  );
}

/**
 * One lot with what was paid and what it is worth at the live price: 3 shares bought for ₹15 show
 * ↑₹18.00 while their side stands at ₹6. Selling passes on the lot's key and share count, so the
 * sheet knows which lot is meant.
 */
function PositionRow({ lot, market }: { lot: MarketActivityLot; market: DisplayMarket }) {
  const { t } = useTranslation();
  const { openSellIndividual } = useUiActions();
  const live = useMarketEntity(market); // here and not above: cards with closed groups need no prices
  // A null current means there is no worth to tell and is drawn as a dash, not as zero. Without a
  // trend the figure has neither arrow nor colour.
  const { invested, current, trend } = valueLot(lot, live);
  // A lot that carries no side is shown, and sold, as YES.
  const side = lot.side ?? 'yes';
  return (
    <Row>
      <SideChip side={side} label={lot.outcomeLabel} market={market} />
      <Figure caption={t('event.activityInvested')}>{formatInrAmount(invested)}</Figure>
      <Figure caption={t('event.activityCurrent')} color={trend ? TREND[trend].color : undefined}>
        {trend && TREND[trend].arrow}
        {current === null ? NO_FIGURE : formatInrAmount(current)}
      </Figure>
      <RowAction
        label={t('event.activitySell')}
        leadsOn
        disabled={isMarketTradingInactive(live)}
        onPress={() => openSellIndividual(live, side, { closeOrderId: lot.key, availableShares: lot.shares })}
      />
    </Row>
  );
}

const TREND = {
  up: { arrow: '↑', color: 'actionYes500' },
  down: { arrow: '↓', color: 'actionNo500' },
} as const;

interface OrderRowProps {
  order: OrderRow;
  market: DisplayMarket;
  onCancel: () => void;
}

/**
 * The quantity is what still waits to be matched, not what was ordered at first. The caption tells
 * a selling price from a buying price, since the chip shows only the side.
 */
function OpenOrderActivityRow({ order, market, onCancel }: OrderRowProps) {
  const { t } = useTranslation();
  const { limitPrice, tradeType, remainingShares, outcomeLabel } = order;
  // Compared with undefined and null, not just tested for truth: a limit price of 0 would still be
  // drawn as a price.
  const isMarketOrder = limitPrice === undefined || limitPrice === null;
  return (
    <Row>
      <SideChip side={restingOrderSide(order, market)} label={outcomeLabel} market={market} />
      <Figure caption={t(tradeType === SELL ? 'event.activitySellPrice' : 'event.activityBuyPrice')}>
        {isMarketOrder ? t('trading.market') : formatInrPrice(Number(limitPrice))}
      </Figure>
      <Figure caption={t('event.activityQty')}>{remainingShares}</Figure>
      <RowAction label={t('event.activityCancel')} onPress={onCancel} />
    </Row>
  );
}

const Row = ({ children }: { children: ReactNode }) => (
  <Box flexDirection="row" alignItems="center" gap="space2">
    {children}
  </Box>
);

interface ChipProps {
  side: TradeSide;
  label?: string | null;
  market: DisplayMarket;
}

/**
 * Shows the short name of a side in that side's colours. The colour goes by the side alone, so it
 * is right whatever the label says.
 */
function SideChip({ side, label, market }: ChipProps) {
  const { t } = useTranslation();
  const rs = useRs();
  const yes = side === 'yes';
  const labels = sideLabels(market, t);
  // When this holds for the market's two outcome labels, the label of the lot or order is withheld
  // below, and the name has to come from the side.
  const isNameless = isOneLabel(market.yesOutcomeLabel, market.noOutcomeLabel);
  const names = { yes: labels.yes.label, no: labels.no.label, eventTeams: market.eventTeams };
  return (
    <Box
      minWidth={rs(64)}
      paddingHorizontal="space2"
      paddingVertical="space1"
      borderRadius="md"
      backgroundColor={yes ? 'actionYes50' : 'actionNo50'}
    >
      <Text
        variant="captionStrong"
        color={yes ? 'actionYes700' : 'actionNo700'}
        textAlign="center"
        {...LETTER_ROOM}
        numberOfLines={1}
      >
        {ownSideLabel(isNameless ? null : label, side, names).short}
      </Text>
    </Box>
  );
}

/**
 * Figures in a row share its width equally. A long amount shrinks to at most 0.65 of its size
 * before it is cut, and digits of one width keep it steady while prices move.
 */
function Figure({ caption, color, children }: { caption: string; color?: ColorToken; children: ReactNode }) {
  return (
    <Box flex={1}>
      <Text
        variant="captionStrong"
        color={color ?? 'textPrimary'}
        fontVariant={['tabular-nums']}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.65}
      >
        {children}
      </Text>
      <Text variant="footnote" {...LETTER_ROOM} numberOfLines={1}>
        {caption}
      </Text>
    </Box>
  );
}

interface ActionProps {
  label: string;
  /** To another sheet, instead of acting here. */
  leadsOn?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/**
 * The least height of 44, scaled, also sets the height of the row around it, as the texts beside
 * it are lower. When disabled it is dimmed and takes no press.
 */
function RowAction({ label, leadsOn = false, disabled = false, onPress }: ActionProps) {
  const rs = useRs();
  return (
    <Pressable
      role="button"
      disabled={disabled}
      onPress={onPress}
      style={[styles.action, { minHeight: rs(44), opacity: disabled ? 0.4 : 1 }]}
    >
      <Text variant="captionStrong" color="actionNo500">
        {label}
      </Text>
      {leadsOn && <Icon name="chevRight" size={rs(14)} color="actionNo500" />}
    </Pressable>
  );
}

/**
 * Widens the area that takes a touch beyond the text without moving anything in the layout.
 */
const MORE_SLOP = { top: 14, bottom: 14, left: 8, right: 8 };

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 4, flexShrink: 1 },
  more: { flexShrink: 0 },
  action: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', minWidth: 48 },
});
