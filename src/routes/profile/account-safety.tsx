/*
 * Gives the account safety screen its address, without a sign-in check.
 */
import { AccountSafetyScreen } from '@/features/settings/AccountSafetyScreen';

export default function AccountSafetyRoute() {
  return <AccountSafetyScreen />;
}
