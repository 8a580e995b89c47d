import * as Clipboard from 'expo-clipboard';
import { Platform, Share } from 'react-native';

/** Hands a text to the phone's own share sheet. Rejects where there is none. */
export const shareText = async (text: string): Promise<void> => void (await Share.share({ message: text }));

/** The text is in the clipboard, whatever becomes of the share sheet that then offers other ways. */
export async function copyText(text: string): Promise<void> {
  await Clipboard.setStringAsync(text);
  // Browsers would ask for each copy, or have no such sheet at all.
  if (Platform.OS !== 'web') await shareText(text).catch(() => {});
}
