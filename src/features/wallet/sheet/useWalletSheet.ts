import { useMemo } from 'react';

import { useUiActions, type WalletSheetMode } from '@/core/store/ui';

/** Opens the sheet in which money is added or withdrawn, over any screen. */
export function useWalletSheet() {
  const { openWalletSheet } = useUiActions();
  return useMemo(
    () => ({
      openAddMoney: () => void openWalletSheet('recharge'),
      openWithdraw: () => void openWalletSheet('withdraw'),
      openFantasyWithdraw: () => void openWalletSheet('withdraw', 'fantasy'),
      openWalletSheet: (mode: WalletSheetMode) => void openWalletSheet(mode),
    }),
    [openWalletSheet],
  );
}
