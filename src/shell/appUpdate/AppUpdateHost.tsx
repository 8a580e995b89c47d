import { ApkUpdatePrompt } from './ApkUpdatePrompt';
import { AppUpdatePrompt } from './AppUpdatePrompt';
import { useApkUpdate } from './useApkUpdate';
import { isOtaUpdateEnabled } from './useAppUpdate';

/** Keeps the app current: by a whole package when there is a newer one, else by newer scripts. */
export function AppUpdateHost() {
  const { release, install, update, openDownloadLink } = useApkUpdate();
  if (release) {
    return (
      <ApkUpdatePrompt
        release={release}
        install={install}
        onUpdate={() => void update()}
        onOpenDownloadLink={openDownloadLink}
      />
    );
  }
  return isOtaUpdateEnabled() ? <AppUpdatePrompt /> : null;
}
