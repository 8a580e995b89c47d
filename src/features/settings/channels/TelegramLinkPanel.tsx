/*
 * Shows the code for the bot, with ways to copy it, open the bot and ask for a new code.
 * Everything comes from the `link` object of `useTelegramLink`, and the panel keeps no state, so a
 * new code or a tick of the countdown arrives as a new render. Its own work is limited to copying
 * and to opening the address.
 */
import { useTranslation } from 'react-i18next';
import { Linking, Pressable } from 'react-native';

import { useToast } from '@/core/show';
import { formatResendWait } from '@/features/sign-in/otpStep';
import { Button } from '@/ui/buttons/Button';
import { Box, Text } from '@/ui/primitives';
import { copyText } from '@/ui/shareText';

import type { TelegramLink } from './useTelegramLink';

/** What the user has to do for the bot, while the app waits for it. */
export function TelegramLinkPanel({ link }: { link: TelegramLink }) {
  const { t } = useTranslation();
  const { show } = useToast();
  // `resendAfterSec` drives the resend button: above 0 it is disabled and shows the remaining
  // time, at 0 it offers a new code unless a request is still running.
  const { sent, botUsername, resendAfterSec } = link;
  // `sent` is null when the server reports a pending link for which this screen has asked no code.
  // The code is then hidden and the copy and open buttons are disabled, while resending still
  // works and fills them.
  const code = sent?.code;
  const url = sent?.url;

  // Shared by the large code and the button below it. The success toast waits for the copy, so a
  // failed copy shows only the error.
  async function copy() {
    if (!code) return;
    try {
      await copyText(code);
      show(t('settings.telegramCopied'), 'success');
    } catch (error) {
      show(error, 'error');
    }
  }
  return (
    <Box padding="cardPadding" gap="space3">
      <Box gap="space1">
        <Text variant="labelStrong" color="textPrimary">
          {t('settings.telegramConnectTitle')}
        </Text>
        <Text variant="caption">{t('settings.telegramSendCode', { botUsername })}</Text>
        {sent?.sentTo && (
          <Text variant="caption">{t('settings.telegramAccount', { sentTo: sent.sentTo })}</Text>
        )}
      </Box>
      {code && (
        <Pressable
          role="button"
          aria-label={`${t('settings.telegramCopyCode')}: ${code}`}
          onPress={() => void copy()}
        >
          <Text variant="h1" textAlign="center" letterSpacing={4} fontVariant={['tabular-nums']}>
            {code}
          </Text>
        </Pressable>
      )}
      <Button
        title={t('settings.telegramOpen')}
        disabled={!url}
        onPress={() => url && void Linking.openURL(url).catch(() => {})}
      />
      <Box flexDirection="row" gap="space2">
        <Button
          title={t('settings.telegramCopyCode')}
          size="sm"
          variant="secondary"
          disabled={!code}
          onPress={() => void copy()}
          style={{ flex: 1 }}
        />
        <Button
          title={
            resendAfterSec > 0
              ? t('settings.resendIn', { time: formatResendWait(resendAfterSec) })
              : t('settings.resendCode')
          }
          size="sm"
          variant="ghost"
          disabled={resendAfterSec > 0 || link.isStarting}
          onPress={link.start}
          style={{ flex: 1 }}
        />
      </Box>
      <Text variant="caption" textAlign="center" aria-live="polite">
        {t(link.hasTimedOut ? 'settings.telegramPollTimeout' : 'settings.telegramWaiting')}
      </Text>
    </Box>
  );
}
