/*
 * Opens a Zorbat match by the id in the address.
 */
import { useLocalSearchParams } from 'expo-router';

import { ZorbatScreen } from '@/features/casino/overGame/ZorbatScreen';

export default function ZorbatMatchRoute() {
  const { matchId } = useLocalSearchParams<{ matchId: string }>();
  // One to twelve digits pass: "42" stays "42", while "42a" becomes null.
  return <ZorbatScreen matchId={/^\d{1,12}$/.test(matchId) ? matchId : null} />;
}
