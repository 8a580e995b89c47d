/*
 * Gives the linked bank screen its address and passes it nothing.
 */
import { LinkedBankScreen } from '@/features/settings/LinkedBankScreen';

export default function LinkedBankRoute() {
  return <LinkedBankScreen />;
}
