/*
 * Gives the chicken game its address; the screen does everything else.
 */
import { ChickenScreen } from '@/features/casino/chicken/ChickenScreen';

export default function ChickenRoute() {
  return <ChickenScreen />;
}
