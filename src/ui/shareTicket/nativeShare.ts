import { cacheDirectory, copyAsync } from 'expo-file-system/legacy';
import { TurboModuleRegistry, type View } from 'react-native';

import type { TextKey } from '@/i18n/types';

export interface NativeShare {
  /** Makes a PNG of a view and tells where it is. */
  captureRef: (view: View) => Promise<string>;
  /** Lets the user pick who gets the picture; ends well, too, when they pick nobody. */
  open: (picture: string, message: string) => Promise<void>;
}

export const SHARE_UNAVAILABLE: TextKey = 'portfolio.shareUnavailable';

const asFileUrl = (path: string) => (path.startsWith('file://') ? path : `file://${path}`);

/**
 * Other apps may read from the app's own cache only. Pictures are made wherever there is more room, and from the cache on
 * the phone's card the share function would send the text alone, without a word.
 */
async function inOwnCache(picture: string): Promise<string> {
  if (cacheDirectory === null || picture.startsWith(cacheDirectory)) return picture;
  const copy = `${cacheDirectory}${picture.split('/').at(-1)}`;
  await copyAsync({ from: picture, to: copy });
  return copy;
}

/** Null in an app that was built without the phone's share functions: an update over the air can't bring them. */
export function loadNativeShare(): NativeShare | null {
  if (!TurboModuleRegistry.get('RNShare')) return null;
  try {
    // Loaded only here, since they throw in such an app.
    const shot = require('react-native-view-shot') as typeof import('react-native-view-shot');
    const { default: share } = require('react-native-share') as typeof import('react-native-share');
    return {
      captureRef: (view) => shot.captureRef(view, { format: 'png', quality: 1, result: 'tmpfile' }),
      open: async (picture, message) => {
        const url = await inOwnCache(asFileUrl(picture));
        await share.open({ url, type: 'image/png', message, failOnCancel: false });
      },
    };
  } catch {
    return null;
  }
}
