/*
 * Puts the email and Telegram rows together with the form or panel that belongs to each, and one
 * dialog for unlinking either. The server's channel data is the base; two hooks add what only this
 * screen knows, namely that a mail was sent or a code handed out, and so decide whether a channel
 * shows as waiting. Toggling and unlinking wait for the server before they report success, and
 * errors end in a toast.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Linking } from 'react-native';

import { type ChannelName, type NotificationChannel, telegramBotUrl } from '@/api/channels';
import { useMePreferences } from '@/api/useMePreferences';
import {
  useNotificationChannels,
  useStartEmailChannel,
  useUnlinkNotificationChannel,
} from '@/api/useNotificationChannels';
import { useToast } from '@/core/show';
import { Button } from '@/ui/buttons/Button';
import { ConfirmDialog } from '@/ui/feedback/ConfirmDialog';
import { lockWhile } from '@/ui/inputs/formLock';
import { TextField } from '@/ui/inputs/TextField';
import { Box, Text } from '@/ui/primitives';

import { SettingsGroup } from '../SettingsSectionList';
import { ChannelRow } from './ChannelRow';
import { TelegramLinkPanel } from './TelegramLinkPanel';
import { useTelegramLink } from './useTelegramLink';

/**
 * The row for a channel about which the channel data has no entry, so that the code below need not
 * deal with a missing one.
 */
const unlinked = (channel: ChannelName): NotificationChannel => ({
  channel,
  status: 'unlinked',
  displayName: null,
  enabled: false,
});
/**
 * Made once for the module, so each render gets the same object.
 */
const NO_EMAIL = unlinked('email');
const NO_TELEGRAM = unlinked('telegram');
const NAMES = { email: 'settings.email', telegram: 'settings.telegram' } as const;

/** The ways besides push messages on which alerts come. */
export function NotificationChannelsSection() {
  const { t } = useTranslation();
  const { show, showWithAction } = useToast();
  const channels = useNotificationChannels();
  const { preferences } = useMePreferences();
  const email = channels.email ?? NO_EMAIL;
  const telegram = channels.telegram ?? NO_TELEGRAM;
  // The whole channels object goes in because the hook needs its `refetch` to poll and its
  // `invalidate` once the link stands.
  const link = useTelegramLink(telegram, channels);
  const mail = useEmailConfirmation(email);
  const { mutateOnce: unlink } = useUnlinkNotificationChannel();
  // The channel that the open dialog asks about; null keeps the dialog closed.
  const [leaving, setLeaving] = useState<ChannelName | null>(null);

  const sayUpdated = (channel: ChannelName) =>
    showWithAction({
      message: t('settings.channelUpdated', { channel: t(NAMES[channel]) }),
      queue: 'behindFailure',
    });

  async function toggle(channel: ChannelName, enabled: boolean) {
    // Until the preferences have loaded, a press on the switch does nothing.
    if (!preferences) return;
    try {
      await channels.setChannelEnabled(channel, enabled);
      sayUpdated(channel);
    } catch (error) {
      show(error, 'error');
    }
  }
  async function confirmUnlink() {
    // `leaving` is the value from the render in which the user confirmed, so it still names the
    // same channel after the awaits. If it is null, or `unlink` hands back nothing, there is no
    // request to wait for and the dialog is left as it is.
    const unlinking = leaving && unlink(leaving);
    if (!unlinking) return;
    try {
      await unlinking;
      // Local traces go only after the server has agreed. A `sentTo` left from an earlier mail,
      // for instance, would bring the email form back as soon as the status is no longer linked.
      (leaving === 'telegram' ? link : mail).forget();
      sayUpdated(leaving);
    } catch (error) {
      show(error, 'error');
    } finally {
      setLeaving((asked) => (asked === leaving ? null : asked)); // by now it may be about the other one
    }
  }
  return (
    <SettingsGroup title={t('settings.channelsTitle')}>
      <ChannelRow
        icon="mail"
        label={t('settings.email')}
        row={email}
        isKnown={channels.isKnown}
        subtitle={
          email.status === 'pending' ? mail.check : (email.displayName ?? t('settings.emailSubtitle'))
        }
        onToggle={(enabled) => void toggle('email', enabled)}
        onConnect={mail.open}
        onUnlink={() => setLeaving('email')}
      />
      {mail.isShown && <EmailForm mail={mail} />}
      <ChannelRow
        icon="send"
        label={t('settings.telegram')}
        row={link.isWaiting ? { ...telegram, status: 'pending' } : telegram}
        isKnown={channels.isKnown}
        subtitle={
          link.isWaiting
            ? t('settings.telegramPendingHint', { botUsername: link.botUsername })
            : (telegram.displayName ?? t('settings.telegramSubtitle'))
        }
        isLast={!link.isWaiting}
        onToggle={(enabled) => void toggle('telegram', enabled)}
        onConnect={link.start}
        onOpenBot={() => void Linking.openURL(telegramBotUrl(link.botUsername)).catch(() => {})}
        onUnlink={() => setLeaving('telegram')}
      />
      {link.isWaiting && <TelegramLinkPanel link={link} />}
      <ConfirmDialog
        visible={leaving !== null}
        title={t('settings.unlinkTitle', { channel: leaving ? t(NAMES[leaving]) : '' })}
        message={t('settings.unlinkBody')}
        confirmLabel={t('settings.unlink')}
        cancelLabel={t('common.cancel')}
        onConfirm={() => void confirmUnlink()}
        onCancel={() => setLeaving(null)}
      />
    </SettingsGroup>
  );
}

/** Has the server mail a link, which confirms the address once it is opened. */
function useEmailConfirmation({ status, displayName }: NotificationChannel) {
  const { t } = useTranslation();
  const { show } = useToast();
  const { mutateOnce: start, isPending } = useStartEmailChannel();
  const [text, setText] = useState('');
  // Set by pressing connect, which shows the form before anything is sent.
  const [isOpen, setOpen] = useState(false);
  // The address as the server named it in its answer, which need not be what was typed.
  const [sentTo, setSentTo] = useState<string | null>(null);

  const checkText = (address: string) => t('settings.emailCheck', { sentTo: address });

  async function send() {
    try {
      // Spaces around the address are cut, and a blank field becomes undefined, so the request
      // then carries no address.
      const answer = await start(text.trim() || undefined);
      // No answer means that there is nothing to report, so the form stays unchanged.
      if (!answer) return;
      setSentTo(answer.sentTo);
      setOpen(true);
      show(checkText(answer.sentTo), 'success');
    } catch (error) {
      show(error, 'error');
    }
  }
  // A linked status hides the form whatever else is set; otherwise an open form, a pending status
  // or a sent mail is enough. A row that the server calls pending therefore shows its form on
  // first sight, with no press. `check` uses `||`, so an empty address also falls through to the
  // display name and then to the general word for email.
  return {
    text,
    setText: lockWhile(isPending)(setText),
    isSending: isPending,
    isShown: status !== 'linked' && (isOpen || status === 'pending' || sentTo !== null),
    isSent: status === 'pending' || sentTo !== null,
    /** Where the user finds the link. */
    check: checkText(sentTo || displayName || t('settings.email')),
    open: () => setOpen(true),
    send: () => void send(),
    // The typed text stays, so it is there again when the form is next opened.
    forget: () => {
      setOpen(false);
      setSentTo(null);
    },
  };
}

/**
 * Keeps no state of its own: the hook in the section owns the text, which therefore outlives the
 * form being hidden. The keyboard's send key and the button take the same path.
 */
function EmailForm({ mail }: { mail: ReturnType<typeof useEmailConfirmation> }) {
  const { t } = useTranslation();
  return (
    <Box padding="cardPadding" gap="space3" borderBottomWidth={1} borderColor="neutral100">
      {mail.isSent && <Text variant="caption">{mail.check}</Text>}
      <TextField
        label={t('settings.emailOptional')}
        placeholder={t('settings.emailOptionalHint')}
        value={mail.text}
        onChangeText={mail.setText}
        onSubmitEditing={mail.send}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="email"
        returnKeyType="send"
      />
      <Button
        title={t('settings.emailSend')}
        size="sm"
        variant="secondary"
        loading={mail.isSending}
        onPress={mail.send}
      />
    </Box>
  );
}
