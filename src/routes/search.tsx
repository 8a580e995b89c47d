/*
 * Opens search, with a saved search if the address names one.
 */
import { useLocalSearchParams } from 'expo-router';

import { SearchScreen } from '@/features/search/SearchScreen';

export default function SearchRoute() {
  const { saved } = useLocalSearchParams<{ saved?: string | string[] }>();
  const savedId = Array.isArray(saved) ? saved[0] : saved;
  // Another saved id starts a fresh search screen.
  return <SearchScreen key={savedId} savedId={savedId} />;
}
