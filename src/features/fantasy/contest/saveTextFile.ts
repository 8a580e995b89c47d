import { TurboModuleRegistry } from 'react-native';

import { FileShareUnavailableError, type TextFile, toBase64Utf8 } from './textFile';

/** Null in an app that was built without the phone's share functions: an update over the air can't bring them. */
function loadShare() {
  if (!TurboModuleRegistry.get('RNShare')) return null;
  try {
    // Loaded only here, since it throws in such an app.
    return (require('react-native-share') as typeof import('react-native-share')).default;
  } catch {
    return null;
  }
}

/** Lets the user save or send the file; ends well, too, when they do neither. */
export async function saveTextFile({ filename, mimeType, content }: TextFile): Promise<void> {
  const share = loadShare();
  if (!share) throw new FileShareUnavailableError();
  await share.open({
    url: `data:${mimeType};base64,${toBase64Utf8(content)}`,
    type: mimeType,
    filename,
    failOnCancel: false,
    useInternalStorage: true, // other apps may read from no other cache
  });
}
