import {
  invalidatePortfolioActivityQueries,
  invalidatePortfolioDashboardQueries,
  invalidateWalletQueries,
} from '@/api/invalidation';
import { depositedAvailableRupees, selectDepositedWallet } from '@/api/useWallet';
import { walletApi } from '@/api/wallet';
import { store } from '@/core/store';

const ANEW = { forceRefetch: true, subscribe: false };

/** Fetches what a payment changes, for all screens at once; tells the deposited balance in rupees. */
export async function refreshDepositedBalance(): Promise<number | null> {
  const { getWallet, getWalletLedger } = walletApi.endpoints;
  invalidateWalletQueries(); // an open trade sheet, too, may be waiting for the money
  const wallet = store.dispatch(getWallet.initiate(undefined, ANEW));
  const ledger = store.dispatch(getWalletLedger.initiate({ limit: 20, offset: 0 }, ANEW));
  try {
    const { wallets } = await wallet.unwrap();
    return depositedAvailableRupees(selectDepositedWallet(wallets));
  } finally {
    await ledger; // never rejects
    // Last: asked for together with the balance, they could miss a payment that it has, and nothing asks again then.
    invalidatePortfolioDashboardQueries();
    invalidatePortfolioActivityQueries();
  }
}
