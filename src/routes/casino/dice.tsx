/*
 * Opens the dice game's screen, with no parameters read here.
 */
import { DiceScreen } from '@/features/casino/dice/DiceScreen';

export default function DiceRoute() {
  return <DiceScreen />;
}
