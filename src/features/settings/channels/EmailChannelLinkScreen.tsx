/*
 * Carries out what a mail link asks for, confirming or unsubscribing an address, and tells how it
 * went. The route parameters are parsed into a link; if that succeeds, `FollowedLink` waits for
 * the sign-in state, sends the token once and keeps the outcome in `result`. Parameters that give
 * no link never reach the server and lead straight to a message.
 */
import { router, useLocalSearchParams } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { type EmailChannelLink, parseEmailChannelLink } from '@/api/channels';
import { usePatchMePreferences } from '@/api/useMePreferences';
import { useConfirmEmailChannel, useUnsubscribeEmailChannel } from '@/api/useNotificationChannels';
import { getErrorMessage } from '@/core/errors';
import { store } from '@/core/store';
import { selectIsAuthenticated, useIsAuthReady } from '@/core/store/auth';
import type { TextKey } from '@/i18n/types';
import { SETTINGS_HREF } from '@/navigation/links';
import { Button } from '@/ui/buttons/Button';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box, Text } from '@/ui/primitives';

/** Where the links in our mails arrive, whether or not their reader is signed in here. */
export function EmailChannelLinkScreen() {
  const { t } = useTranslation();
  const { screen, token } = useLocalSearchParams<{ screen?: string; token?: string }>();
  const link = parseEmailChannelLink(screen, token);

  function body() {
    // Each link is a matter of its own: what an earlier one brings about no longer shows.
    if (link) return <FollowedLink key={`${link.kind} ${link.token}`} link={link} />;
    // One parameter is enough to count as broken: a token without a usable screen gives the
    // failure text and the button. With neither present, the waiting text stands without a button.
    const isBroken = Boolean(screen || token);
    return (
      <Message isOver={isBroken}>
        {t(isBroken ? 'settings.emailConfirmFailed' : 'settings.emailConfirming')}
      </Message>
    );
  }
  return (
    <StackSubScreen title={t('settings.channelsTitle')} scroll={false}>
      {body()}
    </StackSubScreen>
  );
}

/**
 * Either a text key or the raw error, told apart with `'done' in result`; the error becomes text
 * only when it is drawn.
 */
type Result = { done: TextKey } | { failed: unknown };

function FollowedLink({ link: { kind, token } }: { link: EmailChannelLink }) {
  const { t } = useTranslation();
  const isReady = useIsAuthReady();
  const { mutateAsync: confirm } = useConfirmEmailChannel();
  const { mutateAsync: unsubscribe } = useUnsubscribeEmailChannel();
  const { mutateAsync: patchPreferences } = usePatchMePreferences();
  const [result, setResult] = useState<Result | null>(null);
  // A ref, since it changes at once and without a render. The effect runs again whenever a
  // dependency changes, and this keeps the token from being sent twice.
  const isStarted = useRef(false);

  useEffect(() => {
    // Readiness is tested before the flag is set, so a run that comes too early does not use up
    // the one attempt.
    if (!isReady || isStarted.current) return;
    isStarted.current = true;
    async function follow(): Promise<Result> {
      if (kind === 'unsubscribe') {
        await unsubscribe(token);
        return { done: 'settings.emailUnsubscribed' };
      }
      await confirm(token);
      // Read from the store after the confirmation, so it reflects the sign-in state of that
      // moment. Without a session there are no preferences to patch.
      if (selectIsAuthenticated(store.getState())) await patchPreferences({ emailEnabled: true });
      return { done: 'settings.emailConfirmed' };
    }
    // The catch comes before the then, so success and failure both end in `setResult`.
    void follow()
      .catch((error: unknown): Result => ({ failed: error }))
      .then(setResult);
  }, [isReady, kind, token, confirm, unsubscribe, patchPreferences]);

  if (!result) return <Message isOver={false}>{t('settings.emailConfirming')}</Message>;
  return <Message isOver>{'done' in result ? t(result.done) : getErrorMessage(result.failed)}</Message>;
}

/**
 * `isOver` adds the way out. It replaces the route, so going back does not land on the followed
 * link again.
 */
function Message({ isOver, children }: { isOver: boolean; children: string }) {
  const { t } = useTranslation();
  return (
    <Box flex={1} alignItems="center" justifyContent="center" gap="space4" paddingHorizontal="pageGutter">
      <Text variant="body" textAlign="center" aria-live="polite">
        {children}
      </Text>
      {isOver && <Button title={t('settings.title')} onPress={() => router.replace(SETTINGS_HREF)} />}
    </Box>
  );
}
