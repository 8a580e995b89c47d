import { usePortfolioDashboard } from '@/api/usePortfolioDashboard';
import { useHeaderBalance, useWallet } from '@/api/useWallet';
import { parseRupeeString } from '@/market/money';
import type { ServerAmount } from '@/market/types';

const rupeesOf = (amount: ServerAmount | null | undefined) =>
  amount === null || amount === undefined || amount === '' ? null : parseRupeeString(amount);

/** The user's money as the fantasy area tells it, in rupees; null is not known, or not to be had. */
export function useFantasyMoney() {
  const wallet = useWallet();
  const dashboard = usePortfolioDashboard({ refetchOnMount: false });
  const cashFlow = dashboard.earnings?.cashFlow;
  return {
    totalCash: useHeaderBalance(),
    deposit: rupeesOf(cashFlow?.availablePrincipal),
    bonus: rupeesOf(wallet.bonus?.balance),
    winnings: rupeesOf(cashFlow?.availableWinnings),
    loading: wallet.loading || dashboard.loading,
    error: wallet.error ?? dashboard.error,
    refetch: () => {
      void wallet.refetch();
      void dashboard.refetch();
    },
  };
}
