/*
 * Takes a Telegram link from asking for a code to the moment the channel counts as linked. `start`
 * stores the server's answer in `sent`, which makes the hook wait and the poll run; the poll
 * refetches the channels until the `status` passed in turns to linked. The effect then clears the
 * code, invalidates the data and tells the user.
 */
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import {
  DEFAULT_TELEGRAM_BOT,
  type NotificationChannel,
  TELEGRAM_RESEND_SECONDS,
  type TelegramStart,
} from '@/api/channels';
import { useStartTelegramChannel } from '@/api/useNotificationChannels';
import { getErrorMessage } from '@/core/errors';
import { useToast } from '@/core/show';
import { useOtpResendCooldown } from '@/features/sign-in/useOtpResendCooldown';

import { useTelegramLinkPoll } from './useTelegramLinkPoll';

/**
 * `refetch` is called repeatedly by the poll, `invalidate` on the step from waiting to linked.
 */
interface Channels {
  refetch: () => unknown;
  invalidate: () => void;
}

/** From the code that the server hands out to the moment at which the bot has received it. */
export function useTelegramLink({ status }: NotificationChannel, { refetch, invalidate }: Channels) {
  const { t } = useTranslation();
  const { show } = useToast();
  const { mutateOnce: askForCode, isPending } = useStartTelegramChannel();
  const [sent, setSent] = useState<TelegramStart | null>(null);
  const cooldown = useOtpResendCooldown(0);

  const botUsername = sent?.botUsername ?? DEFAULT_TELEGRAM_BOT;
  const isLinked = status === 'linked';
  // A code that was just handed out counts as waiting even while the status still reads
  // 'unlinked'.
  const isWaiting = !isLinked && (sent !== null || status === 'pending');
  const hasTimedOut = useTelegramLinkPoll(isWaiting, isLinked, refetch);

  // Remembers the last effect run, so a channel that was already linked when the screen opened
  // brings no message.
  const wasWaiting = useRef(false);
  useEffect(() => {
    if (isLinked && wasWaiting.current) {
      setSent(null);
      invalidate();
      show(t('settings.telegramLinkedOn', { botUsername }), 'success');
    }
    // Has to come after the test above: once linked, `isWaiting` is false, and writing it first
    // would hide the change.
    wasWaiting.current = isWaiting;
  }, [isLinked, isWaiting, botUsername, invalidate, show, t]);

  async function start() {
    try {
      const answer = await askForCode();
      if (!answer) return;
      if (answer.code === '') {
        show(t('settings.telegramUnavailable'), 'error');
        return;
      }
      setSent(answer);
      cooldown.start(TELEGRAM_RESEND_SECONDS);
    } catch (error) {
      const text = getErrorMessage(error);
      // The server's refusal starts the same countdown as a success, which keeps the resend button
      // disabled meanwhile.
      if (/wait a minute/i.test(text)) cooldown.start(TELEGRAM_RESEND_SECONDS);
      show(/not configured|unavailable/i.test(text) ? t('settings.telegramUnavailable') : text, 'error');
    }
  }
  return {
    sent,
    botUsername,
    isWaiting,
    hasTimedOut,
    isStarting: isPending,
    resendAfterSec: cooldown.remaining,
    start: () => void start(),
    forget: () => setSent(null),
  };
}

export type TelegramLink = ReturnType<typeof useTelegramLink>;
