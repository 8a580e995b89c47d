/*
 * Decides when the servers' announcement opens over the home tab, and where its button leads. The
 * effect waits for an answer and for the home route, asks mayShow, and then copies the
 * announcement into local state, which the dialog is drawn from. The set in memory keeps a key
 * from opening twice in one session; the stored list does the same across restarts for those
 * marked 'once'.
 */
import { Image } from 'expo-image';
import { useSegments } from 'expo-router';
import { useEffect, useState } from 'react';
import { Linking } from 'react-native';

import { type PromoPlacement, releasesApi } from '@/api/releases';
import { useSignedInRead } from '@/api/useSignedInRead';
import { onSignOut } from '@/core/session';
import { appPath } from '@/navigation/links';
import { openScreen } from '@/navigation/openScreen';

import { LoginPopupModal } from './LoginPopupModal';
import { hasSeenLoginPopup, loginPopupKey, markLoginPopupSeen } from './seenPopups';

/** Those shown since the app started, or since the last user left. */
const shown = new Set<string>();
onSignOut(() => shown.clear());

async function mayShow({ showFrequency, imageUrl }: PromoPlacement, key: string): Promise<boolean> {
  if (showFrequency === 'once' && (await hasSeenLoginPopup(key))) return false;
  // With its picture at hand it stands at once.
  if (imageUrl) await Image.prefetch(imageUrl).catch(() => false);
  return true;
}

/** Shows the servers' announcement over the home screen, as often as they say. */
export function LoginPopupHost() {
  const [group, tab] = useSegments() as string[];
  const isHome = group === '(tabs)' && tab === '(explore)';
  const { data } = useSignedInRead(releasesApi.endpoints.getLoginPlacements, undefined);
  const popup = data?.popup ?? null;
  const key = popup && loginPopupKey(popup);
  const [open, setOpen] = useState<PromoPlacement | null>(null);

  useEffect(() => {
    if (!popup || !key || !isHome || open || shown.has(key)) return undefined;
    let isStill = true;
    void mayShow(popup, key).then((may) => {
      // Asked again after the wait: the user may have left the home tab meanwhile, or another run
      // may have shown this key.
      if (!may || !isStill || shown.has(key)) return;
      shown.add(key);
      if (popup.showFrequency === 'once') void markLoginPopupSeen(key);
      // The key is noted before the dialog opens, so closing it runs the effect again without
      // opening it a second time.
      setOpen(popup);
    });
    return () => {
      isStill = false;
    };
  }, [popup, key, isHome, open]);

  // Setting state while rendering makes React run the component again at once, before the old
  // dialog is drawn for nobody.
  if (open && !data) setOpen(null); // signed out
  if (!open) return null;
  const close = () => setOpen(null);
  function follow(url: string) {
    close();
    // A path opens inside the app; another address is handed to the system, and a failure there is
    // ignored.
    if (url.startsWith('/')) openScreen(appPath(url));
    else void Linking.openURL(url).catch(() => {});
  }
  const { ctaUrl } = open;
  return (
    <LoginPopupModal popup={open} onClose={close} onAction={ctaUrl === null ? null : () => follow(ctaUrl)} />
  );
}
