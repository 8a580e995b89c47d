/*
 * Returns a callback that picks one of three toasts for a placed bet: nothing bought yet, bought
 * with the figures of the fill, or bought with those worked out by `boughtOf`.
 */
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import type { OrderFill } from '@/orders/placeOrder';

import { type ArmedBet, boughtOf } from '../bets/useOneTapBet';

/** Tells what became of a bet, at the tables that do. */
export function useFillToast(questionName: (slug: string) => string) {
  const { t } = useTranslation();
  const toast = useToast();
  return (bet: ArmedBet, fill: OrderFill | null) => {
    const title = questionName(bet.slug);
    const bought = boughtOf(bet, fill);
    if (!bought) {
      toast.show(t('casino.diceResting', { title }), 'info');
    } else if (fill?.cost) {
      // The fill's own cost goes out unchanged; only the price may be absent and then shows as a
      // dash.
      const { matchedShares: shares, fillPrice, cost: paid } = fill;
      toast.show(
        t('casino.diceFilledToast', { title, shares: String(shares), price: fillPrice ?? '—', cost: paid }),
        'success',
      );
    } else {
      // Without a cost in the fill, the figures of `boughtOf` step in.
      toast.show(
        t('casino.diceFilledLocal', {
          title,
          cost: bought.cost.toFixed(2),
          payout: String(bought.payout),
        }),
        'success',
      );
    }
  };
}
