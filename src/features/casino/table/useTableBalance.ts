import { useState } from 'react';

import { useWallet } from '@/api/useWallet';
import { formatInrAmount, rupeesToMinor } from '@/market/money';

/** The money in the table's header. It stands still while a result is not told: a payment would give it away. */
export function useTableBalance(isUntold: boolean) {
  const { buyingPower } = useWallet();
  const [shown, setShown] = useState(buyingPower);
  const isHeld = isUntold && shown !== null && buyingPower !== null;
  if (!isHeld && shown !== buyingPower) setShown(buyingPower);
  return {
    balanceMinor: shown === null ? null : rupeesToMinor(shown),
    walletText: shown === null ? null : formatInrAmount(shown),
  };
}
