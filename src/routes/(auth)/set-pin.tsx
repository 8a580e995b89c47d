import { AccountSecurityScreen } from '@/auth/screens/AccountSecurityScreen';

export default function SetPinRoute() {
  return <AccountSecurityScreen />;
}
