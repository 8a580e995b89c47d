/*
 * Opens the wheel game's screen; nothing is checked on the way.
 */
import { WheelScreen } from '@/features/casino/wheel/WheelScreen';

export default function WheelRoute() {
  return <WheelScreen />;
}
