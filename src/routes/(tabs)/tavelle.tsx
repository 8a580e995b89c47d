/*
 * Shows the casino lobby's Tavelle screen as a tab.
 */
import { TavelleScreen } from '@/features/casino/lobby/TavelleScreen';

export default function TavelleTab() {
  return <TavelleScreen />;
}
