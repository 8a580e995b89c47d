import { PinLoginScreen } from '@/auth/screens/PinLoginScreen';

export default function PinRoute() {
  return <PinLoginScreen />;
}
