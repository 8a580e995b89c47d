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
  // Before any answer: one that fails must not leave the others with money that has gone.
  invalidateWalletQueries(); // an open trade sheet, too, may be waiting for the money
  invalidatePortfolioDashboardQueries();
  invalidatePortfolioActivityQueries();
  const wallet = store.dispatch(getWallet.initiate(undefined, ANEW));
  const ledger = store.dispatch(getWalletLedger.initiate({ limit: 20, offset: 0 }, ANEW));
  const { wallets } = await wallet.unwrap();
  await ledger; // never rejects
  return depositedAvailableRupees(selectDepositedWallet(wallets));
}
