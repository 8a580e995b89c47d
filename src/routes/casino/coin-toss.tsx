/*
 * Opens the coin toss screen, which takes nothing from the address.
 */
import { CoinTossScreen } from '@/features/casino/coinToss/CoinTossScreen';

export default function CoinTossRoute() {
  return <CoinTossScreen />;
}
