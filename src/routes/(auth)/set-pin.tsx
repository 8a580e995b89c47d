/*
 * Uses the account security screen as the set-PIN step.
 */
import { AccountSecurityScreen } from '@/features/sign-in/AccountSecurityScreen';

export default function SetPinRoute() {
  return <AccountSecurityScreen />;
}
