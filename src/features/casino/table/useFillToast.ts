import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import type { OrderFill } from '@/orders/placeOrder';

import type { ArmedBet } from '../bets/useOneTapBet';

/** Tells what became of a bet, at the tables that do. */
export function useFillToast(questionName: (slug: string) => string) {
  const { t } = useTranslation();
  const toast = useToast();
  return ({ slug, cost, payout }: ArmedBet, fill: OrderFill | null) => {
    const title = questionName(slug);
    if (fill?.matchedShares === 0) {
      toast.show(t('casino.diceResting', { title }), 'info');
    } else if (fill?.cost) {
      const { matchedShares: shares, fillPrice, cost: paid } = fill;
      toast.show(
        t('casino.diceFilledToast', { title, shares: String(shares), price: fillPrice ?? '—', cost: paid }),
        'success',
      );
    } else {
      toast.show(
        t('casino.diceFilledLocal', { title, cost: cost.toFixed(2), payout: String(payout) }),
        'success',
      );
    }
  };
}
