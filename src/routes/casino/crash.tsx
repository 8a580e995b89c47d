/*
 * Opens the crash game's screen and hands it no props.
 */
import { CrashScreen } from '@/features/casino/crash/CrashScreen';

export default function CrashRoute() {
  return <CrashScreen />;
}
