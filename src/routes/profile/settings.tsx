/*
 * Gives the settings screen its address and passes it nothing.
 */
import { SettingsScreen } from '@/features/settings/SettingsScreen';

export default function SettingsRoute() {
  return <SettingsScreen />;
}
