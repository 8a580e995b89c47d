/*
 * Shows the list of matches where the address names none.
 */
import { ZbMatchList } from '@/features/casino/overGame/ZbMatchList';

export default function ZorbatRoute() {
  return <ZbMatchList />;
}
