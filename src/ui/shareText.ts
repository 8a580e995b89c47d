import * as Clipboard from 'expo-clipboard';
import { Platform, Share } from 'react-native';

/** Hands a text to the phone's own share sheet. Most browsers on a desk have none: there it is copied, which is told. */
export async function shareText(text: string): Promise<'shared' | 'copied'> {
  if (Platform.OS === 'web' && !('share' in navigator)) {
    await Clipboard.setStringAsync(text);
    return 'copied';
  }
  await Share.share({ message: text });
  return 'shared';
}

/** The text is in the clipboard, whatever becomes of the share sheet that then offers other ways. */
export async function copyText(text: string): Promise<void> {
  await Clipboard.setStringAsync(text);
  // Browsers would ask for each copy, or have no such sheet at all.
  if (Platform.OS !== 'web') await shareText(text).catch(() => {});
}
