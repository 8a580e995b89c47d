/*
 * Gives the transaction history its address and passes it nothing.
 */
import { TransactionHistoryScreen } from '@/features/wallet/history/TransactionHistoryScreen';

export default function TransactionsRoute() {
  return <TransactionHistoryScreen />;
}
