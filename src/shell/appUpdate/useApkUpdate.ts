import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { Linking } from 'react-native';

import { releasesApi } from '@/api/releases';
import { usePublicRead } from '@/api/useSignedInRead';
import { APP_VERSION } from '@/core/runningBuild';
import { showAppAlert } from '@/core/show';
import { subscribeToAppActive } from '@/realtime/appActive';

import { startApkInstall, useApkInstallState } from './apkInstall';
import { UntrustedApkError } from './downloadAndInstallApk';
import { isNewerVersion } from './isNewerVersion';

/** The newer package that the server offers, if there is one, and the ways to get it. */
export function useApkUpdate() {
  const { t } = useTranslation();
  const { lastData: newest, refetch } = usePublicRead(releasesApi.endpoints.getActiveAppRelease, undefined);
  const release = newest && isNewerVersion(newest.versionName, APP_VERSION) ? newest : null;
  const install = useApkInstallState();

  useEffect(() => subscribeToAppActive((isActive) => void (isActive && refetch())), [refetch]);

  const openDownloadLink = () => {
    if (release) Linking.openURL(release.downloadUrl).catch(() => {});
  };
  const update = async () => {
    if (!release) return;
    try {
      await startApkInstall(release.downloadUrl, release.versionName);
    } catch (error) {
      // The browser would fetch the refused file again, and nothing would check it there.
      if (error instanceof UntrustedApkError) showAppAlert(t('common.somethingWentWrong'));
      else openDownloadLink();
    }
  };
  return { release, install, update, openDownloadLink };
}
