import { usePaymentsConfig } from '@/api/useWallet';
import { useUiActions } from '@/core/store/ui';

/** What the wallet pill does; nothing while no money can be added. */
export function useWalletPress(): (() => void) | undefined {
  const { openWalletSheet } = useUiActions();
  return usePaymentsConfig().depositsEnabled ? () => void openWalletSheet() : undefined;
}
