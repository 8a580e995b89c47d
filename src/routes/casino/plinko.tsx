/*
 * Opens the plinko game's screen, which gets no props here.
 */
import { PlinkoScreen } from '@/features/casino/plinko/PlinkoScreen';

export default function PlinkoRoute() {
  return <PlinkoScreen />;
}
