/*
 * Puts the PIN login screen at its address, without parameters.
 */
import { PinLoginScreen } from '@/features/sign-in/PinLoginScreen';

export default function PinRoute() {
  return <PinLoginScreen />;
}
