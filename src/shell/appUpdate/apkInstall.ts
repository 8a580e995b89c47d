import { createModuleStore, useModuleStore } from '@/core/moduleStore';

import { downloadAndInstallApk } from './downloadAndInstallApk';

export interface ApkInstallState {
  downloading: boolean;
  /** The part that is done, 0 to 1 in hundredths; null while the size is unknown. */
  progress: number | null;
}

const IDLE: ApkInstallState = { downloading: false, progress: null };
const install = createModuleStore(IDLE);

export const useApkInstallState = () => useModuleStore(install);

/** One at a time: a second call does nothing. Rejects when the package could not be had, or is not to be trusted. */
export async function startApkInstall(url: string, versionName: string): Promise<void> {
  if (install.get().downloading) return;
  install.set({ downloading: true, progress: null });
  try {
    await downloadAndInstallApk(url, versionName, (fraction) => {
      const progress = fraction === null ? null : Math.floor(fraction * 100) / 100;
      if (progress !== install.get().progress) install.set({ downloading: true, progress });
    });
  } finally {
    install.set(IDLE);
  }
}
