/*
 * Sends this address on to the fantasy account and draws nothing itself.
 */
import { Redirect } from 'expo-router';

import { FANTASY_ACCOUNT_HREF } from '@/navigation/fantasyLinks';

export default function FantasyMeRedirect() {
  return <Redirect href={FANTASY_ACCOUNT_HREF} />;
}
