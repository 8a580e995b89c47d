import {
  cacheDirectory,
  createDownloadResumable,
  deleteAsync,
  type FileSystemNetworkTaskProgressCallback,
  type DownloadProgressData,
  getContentUriAsync,
} from 'expo-file-system/legacy';
import { requireNativeModule } from 'expo';
import { startActivityAsync } from 'expo-intent-launcher';

/** What was downloaded is not this app, or not from its makers. */
export class UntrustedApkError extends Error {
  override name = 'UntrustedApkError';
}

interface ApkCheck {
  isUpdateOfThisApp: (fileUri: string) => Promise<boolean>;
}

const MAY_READ = 1; // lets the installer read the file out of our folder

const isSuccess = (status: number | undefined) => status !== undefined && status >= 200 && status < 300;

/** `onProgress` is told the part that is done, or null while the size is unknown. Ends when the installer closes. */
export async function downloadAndInstallApk(
  url: string,
  versionName: string,
  onProgress: (fraction: number | null) => void,
): Promise<void> {
  // The server's text must not lead out of the folder.
  const name = versionName.replace(/[^A-Za-z0-9._-]/g, '_');
  const file = `${cacheDirectory}app-update-${name}.apk`;
  await deleteAsync(file, { idempotent: true });

  const report: FileSystemNetworkTaskProgressCallback<DownloadProgressData> = (progress) => {
    const { totalBytesWritten, totalBytesExpectedToWrite } = progress;
    onProgress(totalBytesExpectedToWrite > 0 ? totalBytesWritten / totalBytesExpectedToWrite : null);
  };
  const status = (await createDownloadResumable(url, file, {}, report).downloadAsync())?.status;
  if (!isSuccess(status)) throw new Error(`APK download failed (HTTP ${status ?? 'none'})`);

  if (!(await requireNativeModule<ApkCheck>('ApkCheck').isUpdateOfThisApp(file))) {
    await deleteAsync(file, { idempotent: true });
    throw new UntrustedApkError();
  }
  await startActivityAsync('android.intent.action.VIEW', {
    data: await getContentUriAsync(file),
    type: 'application/vnd.android.package-archive',
    flags: MAY_READ,
  });
}
