/*
 * Opens the flush game's screen and adds nothing to it.
 */
import { FlushScreen } from '@/features/casino/flush/FlushScreen';

export default function FlushRoute() {
  return <FlushScreen />;
}
