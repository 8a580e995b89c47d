/*
 * Uses the wallet return screen for the wallet's address.
 */
import { WalletReturnScreen } from '@/features/wallet/pay/WalletReturnScreen';

export default function WalletRoute() {
  return <WalletReturnScreen />;
}
