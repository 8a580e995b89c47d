/*
 * Opens the roulette game's screen; the route holds no state.
 */
import { RouletteScreen } from '@/features/casino/roulette/RouletteScreen';

export default function RouletteRoute() {
  return <RouletteScreen />;
}
