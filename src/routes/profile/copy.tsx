/*
 * Gives the copy leader screen its address and passes it nothing.
 */
import { CopyLeaderScreen } from '@/features/social/copy/CopyLeaderScreen';

export default function CopyRoute() {
  return <CopyLeaderScreen />;
}
