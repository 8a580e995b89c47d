/*
 * Joins the growing-list hook to the wallet's infinite query, and passes on whatever else that
 * hook returns beside the rows.
 */
import {
  walletApi,
  type WalletMovement,
  type WalletMovementPage,
  type WalletMovementQuery,
} from '@/api/wallet';

import { useGrowingList } from '../activity/useGrowingList';

/**
 * One shared array, so that renders without data hand out the same reference.
 */
const NO_MOVEMENTS: WalletMovement[] = [];
const countMovements = ({ data }: WalletMovementPage) => data.length;

/** The user's requests of one kind and status, newest first. */
export function useWalletMovements(kind: WalletMovement['kind'], status: WalletMovementQuery['status']) {
  const { data, ...list } = useGrowingList(
    walletApi.endpoints.getWalletMovementsInfinite,
    { kind, status },
    countMovements,
  );
  return { movements: data?.data ?? NO_MOVEMENTS, ...list };
}
