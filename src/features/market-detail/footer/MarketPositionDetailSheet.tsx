/*
 * Shows a position in a modal sheet: its summary, the automations that guard it, a button to sell
 * and the orders. The props are dealt out in two steps: the modal keeps `ref` and `onDismiss`,
 * then `PositionDetail` takes what it uses itself and hands the rest to the summary card. The
 * number of shares that may be guarded is worked out here and limits the automations.
 */
import type { ComponentProps, Ref } from 'react';
import { useTranslation } from 'react-i18next';

import { TradeAutomations } from '@/features/trade/TradeAutomations';
import type { LegBounds } from '@/features/trade/legBounds';
import { useTradeAutomations } from '@/features/trade/useTradeAutomations';
import type { TradingAutomation } from '@/orders/tradingAutomations';
import { useRs } from '@/theme/theme';
import { RaisedButton } from '@/ui/buttons/RaisedButton';
import { SheetFrame } from '@/ui/sheets/SheetFrame';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { YourOrdersPanel } from '../orders/YourOrdersPanel';
import { MarketSummaryCard } from './MarketSummaryCard';

/**
 * Left out because the card is always embedded here.
 */
type Summary = Omit<ComponentProps<typeof MarketSummaryCard>, 'embedded'>;

interface ContentProps extends Summary {
  marketNo: string;
  /**
   * Left out because pressing an order always closes this sheet.
   */
  orders: Omit<ComponentProps<typeof YourOrdersPanel>, 'onOrderPress'>;
  /**
   * Without it there is no sell button at all, whereas `sellDisabled` leaves the button visible
   * but dead.
   */
  onSell?: () => void;
  sellDisabled: boolean;
  automations?: readonly TradingAutomation[];
  automationsEnabled?: boolean;
  /** The outcome whose shares the automations guard. */
  attachOutcomeId: string | null;
  attachBounds: LegBounds;
  attachSellable?: number;
  onClose: () => void;
}

interface Props extends ContentProps {
  /**
   * Told by the modal once it is gone; `onClose` is the request to go, made by the header or an
   * order.
   */
  onDismiss?: () => void;
  ref?: Ref<SheetHandle>;
}

const SNAP_POINTS = ['70%'];

/** The user's position on a market: what it is worth, what guards it, and the orders behind it. */
export const MarketPositionDetailSheet = ({ onDismiss, ref, ...content }: Props) => (
  <VelunBottomSheetModal ref={ref} snapPoints={SNAP_POINTS} contentWrapper="none" onDismiss={onDismiss}>
    <PositionDetail {...content} />
  </VelunBottomSheetModal>
);

/**
 * One shared array, because a literal `[]` as default would be a new value at every render for the
 * hook that receives it.
 */
const NO_AUTOMATIONS: readonly TradingAutomation[] = [];

function PositionDetail({
  marketNo,
  orders,
  onSell,
  sellDisabled,
  automations = NO_AUTOMATIONS,
  automationsEnabled = true,
  attachOutcomeId,
  attachBounds,
  attachSellable,
  onClose,
  ...summary
}: ContentProps) {
  const { t } = useTranslation();
  const rs = useRs();
  // The default of 0 holds only here. `summary` still carries undefined to the card, which then
  // leaves the sellable count out.
  const { sellableQty = 0, realizedFlat } = summary;
  // With 4 attachable and 6 sellable shares this is 4; with no attachable figure it is 6; a
  // negative one becomes 0. A given 0 stays 0 and turns the automations off below.
  const guardable = Math.max(0, attachSellable ?? sellableQty);
  // The default and the maximum are the same, so a new automation starts with all guardable
  // shares. The reset key changes with the market or the outcome, not with a price.
  const legs = useTradeAutomations({
    mode: 'attach',
    marketNo,
    outcomeId: attachOutcomeId,
    automations,
    bounds: attachBounds,
    defaultShares: guardable,
    maxShares: guardable,
    resetKey: `${marketNo}:${attachOutcomeId ?? ''}`,
    isMock: false,
    enabled: automationsEnabled && guardable > 0 && !realizedFlat,
  });
  return (
    <SheetFrame contentStyle={{ gap: rs(16) }}>
      <SheetHeader
        title={t('market.yourPosition')}
        onClose={onClose}
        closeAccessibilityLabel={t('trading.close')}
      />
      <MarketSummaryCard {...summary} embedded />
      <TradeAutomations automations={legs} />
      {onSell && sellableQty > 0 && (
        <RaisedButton
          variant="noSoft"
          title={t('trading.sellAll')}
          disabled={sellDisabled}
          onPress={onSell}
        />
      )}
      <YourOrdersPanel {...orders} onOrderPress={onClose} />
    </SheetFrame>
  );
}
