/*
 * Puts together the settings page for signed-in users: appearance, account, alerts, notification
 * channels, privacy, safety and log-out. The sections are plain data built on each render from
 * shared queries and stores, and `SettingsSectionList` draws them. Account rows either lead to
 * another screen or set `prompt`, which opens one of three dialogs over the page; a finished
 * dialog closes itself through `onDone` and shows a toast. Meanwhile `useMissingAgain` has data
 * that failed to arrive asked for again.
 */
import { Redirect } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { invalidateMeQueries } from '@/api/invalidation';
import { linkedBankRowLabel, loadLinkedBank, useLinkedBank } from '@/api/linkedBank';
import { refetchFailed } from '@/api/refetchFailed';
import { useMePreferences } from '@/api/useMePreferences';
import { useMeProfile } from '@/api/useMeProfile';
import { useNotificationChannels } from '@/api/useNotificationChannels';
import { APP_VERSION } from '@/core/runningBuild';
import { useToast } from '@/core/show';
import { useAuthLoading, useIsAuthenticated, useLinkedEmail } from '@/core/store/auth';
import { useAskLater } from '@/core/useAskLater';
import { useStableCallback } from '@/core/useStableCallback';
import { EmailLinkPrompt } from '@/features/sign-in/EmailLinkPrompt';
import { PhoneLinkPrompt } from '@/features/sign-in/PhoneLinkPrompt';
import { PinPrompt } from '@/features/sign-in/PinPrompt';
import { useLogOut } from '@/features/sign-in/useLogOut';
import { EDIT_PROFILE_HREF, LINKED_BANK_HREF, RISK_DISCLOSURE_HREF, SIGN_IN_HREF } from '@/navigation/links';
import { useScreenFocusEffect } from '@/realtime/useScreenFocusEffect';
import { useRs } from '@/theme/theme';
import { formatPhoneDisplay, profileDisplayName } from '@/ui/badges/profileTexts';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { ThemeToggle } from '@/ui/inputs/ThemeToggle';
import { Box, Text } from '@/ui/primitives';

import { NotificationChannelsSection } from './channels/NotificationChannelsSection';
import { LanguageToggle } from './LanguageToggle';
import { type SettingsSection, SettingsSectionList } from './SettingsSectionList';
import { useDeviceNotificationAccess } from './useDeviceNotificationAccess';
import { usePreferenceSwitch } from './usePreferenceSwitch';

/** Where an e-mail's link may lead somebody who isn't signed in here. */
export const SettingsScreen = () => (useIsAuthenticated() ? <Settings /> : <Redirect href={SIGN_IN_HREF} />);

/**
 * The toast shown when each dialog succeeds. The keys also define `Prompt`, so a new dialog needs
 * an entry here before it can be opened.
 */
const LINKED = {
  email: 'auth.linkEmailLinked',
  phone: 'auth.linkPhoneLinked',
  pin: 'auth.pinChanged',
} as const;
type Prompt = keyof typeof LINKED;

function Settings() {
  const { t } = useTranslation();
  const rs = useRs();
  const { show } = useToast();
  // One value for all the dialogs, so two of them can't be open at once; null means none.
  const [prompt, setPrompt] = useState<Prompt | null>(null);
  const preference = usePreferenceSwitch();
  const deviceAccess = useDeviceNotificationAccess();
  // The section gets `setPrompt` itself, so its rows open a dialog by naming it.
  const account = useAccountSection(setPrompt);
  useMissingAgain();

  // The first three switches are preferences kept with the account, while the last one stands for
  // this device's own access to notifications and has a separate hook.
  const alerts: SettingsSection = {
    title: t('settings.notifications'),
    items: [
      { icon: 'bell', label: t('settings.pushNotifications'), toggle: preference('pushEnabled') },
      {
        icon: 'markets',
        label: t('settings.marketClosingAlerts'),
        toggle: preference('marketClosingAlerts'),
      },
      {
        icon: 'portfolio',
        label: t('settings.marketingSummaries'),
        toggle: preference('marketingSummaries'),
      },
      { icon: 'bell', label: t('settings.deviceNotificationAccess'), toggle: deviceAccess },
    ],
  };
  const privacy: SettingsSection = {
    title: t('settings.privacy'),
    items: [{ icon: 'lock', label: t('settings.privateProfile'), toggle: preference('profilePrivate') }],
  };
  const safety: SettingsSection = {
    title: t('settings.safety'),
    items: [
      { icon: 'info', label: t('settings.riskDisclosure'), href: RISK_DISCLOSURE_HREF },
      { icon: 'info', label: t('settings.selfExclusion') },
    ],
  };
  // Shared by the three dialogs. `onDone` works with the `prompt` of the render it was made in: if
  // that was `phone` and `pin` is open by the time it is called, `pin` stays open while the toast
  // still tells of the phone.
  const actions = {
    onClose: () => setPrompt(null),
    onDone: () => {
      // With no dialog open there is nothing to close or announce, and the test also rules out
      // null for the lookup in `LINKED`.
      if (!prompt) return;
      setPrompt((open) => (open === prompt ? null : open)); // a late answer leaves alone what is open by now
      // The phone row is drawn from the profile query, which must be read again to show the new
      // number. The e-mail row reads the auth store instead.
      if (prompt === 'phone') invalidateMeQueries();
      show(t(LINKED[prompt]), 'success');
    },
  };
  // A dialog is mounted only while it is open, so each opening starts with fresh state.
  return (
    <StackSubScreen title={t('settings.title')} avoidKeyboard>
      <Box gap="space4" paddingTop="space4">
        <Box paddingHorizontal="pageGutter" style={{ gap: rs(10) }}>
          <ThemeToggle compact />
          <LanguageToggle compact />
        </Box>
        <SettingsSectionList sections={[account, alerts]} />
        <NotificationChannelsSection />
        <SettingsSectionList sections={[privacy, safety]} />
        <LogOutButton />
        <Text variant="caption" color="textPlaceholder" textAlign="center" fontVariant={['tabular-nums']}>
          {`v${APP_VERSION}`}
        </Text>
      </Box>
      {prompt === 'email' && <EmailLinkPrompt onLinked={actions.onDone} onClose={actions.onClose} />}
      {prompt === 'phone' && <PhoneLinkPrompt onLinked={actions.onDone} onClose={actions.onClose} />}
      {prompt === 'pin' && <PinPrompt mode="change" {...actions} />}
    </StackSubScreen>
  );
}

/**
 * Defined outside the components so that it stays the same function for the focus effect. A
 * failure is swallowed here; the row stays empty while nothing is known about the bank.
 */
const readBank = () => void loadLinkedBank().catch(() => {});

/** Without an answer the switches are dead and the rows empty, and nothing on the screen offers to try again. */
function useMissingAgain() {
  const me = useMeProfile();
  const settings = useMePreferences();
  const channels = useNotificationChannels();
  // An error counts only while its data is missing: a failed refresh of a profile that is already
  // shown gives null here. The first remaining error wins, so with the profile there and the
  // preferences and channels both failed, `failure` is the preferences' error.
  const failure =
    (me.profile ? null : me.error) ??
    (settings.preferences ? null : settings.error) ??
    (channels.isKnown ? null : channels.error);
  // The bank is read here too, although its own failure is not part of `failure`.
  const ask = useStableCallback(() => {
    refetchFailed();
    readBank();
  });
  useAskLater(failure, ask);
}

/**
 * Builds the account rows. An undefined `value` stands for "not known yet", which is kept apart
 * from "known to be missing", where the row offers to add something.
 */
function useAccountSection(ask: (prompt: Prompt) => void): SettingsSection {
  const { t, i18n } = useTranslation();
  const { profile } = useMeProfile();
  const email = useLinkedEmail();
  const bank = useLinkedBank();
  // Reads the bank again whenever the screen gains focus, which includes coming back from the bank
  // page after a change there.
  useScreenFocusEffect(readBank);

  // The phone row has three states: no profile gives an empty row that can't be pressed, a profile
  // without a number gives "add" with a press, and a number is shown formatted without one.
  // `addPhone` is both the text and the condition for the press.
  const phone = profile?.phone;
  // Before the profile is there, nobody knows that a number is missing.
  const addPhone = profile && !phone ? t('settings.addPhone') : undefined;
  // The bank row is empty while `bank` is null, and says "not linked" only when the bank is known
  // but has no label. A linked e-mail takes away the press, just as a linked phone does.
  return {
    title: t('settings.account'),
    items: [
      {
        icon: 'profile',
        label: t('settings.personalInfo'),
        value: profile ? profileDisplayName(profile, i18n.language) : undefined,
        href: EDIT_PROFILE_HREF,
      },
      {
        icon: 'phone',
        label: t('settings.linkedPhone'),
        value: phone ? formatPhoneDisplay(phone) : addPhone,
        onPress: addPhone ? () => ask('phone') : undefined,
      },
      {
        icon: 'mail',
        label: t('settings.linkedEmail'),
        value: email ?? t('settings.addEmail'),
        onPress: email ? undefined : () => ask('email'),
      },
      { icon: 'lock', label: t('settings.changePin'), onPress: () => ask('pin') },
      {
        icon: 'wallet',
        label: t('settings.linkedBank'),
        value: bank ? (linkedBankRowLabel(bank) ?? t('settings.notLinked')) : undefined,
        href: LINKED_BANK_HREF,
      },
    ],
  };
}

/**
 * Takes no part in the page's own state. The button is dimmed and disabled while the sign-out
 * runs, so a second press can't start another.
 */
function LogOutButton() {
  const { t } = useTranslation();
  const logOut = useLogOut();
  // The session's own flag: who leaves the screen and returns finds the sign-out still running.
  const signingOut = useAuthLoading();
  return (
    <Box marginHorizontal="pageGutter">
      <Pressable
        role="button"
        disabled={signingOut}
        onPress={() => void logOut().catch(() => {})} // then the user is still here, and can try again
        style={{ opacity: signingOut ? 0.5 : 1 }}
      >
        <Box
          minHeight={48}
          alignItems="center"
          justifyContent="center"
          borderWidth={1}
          borderColor="borderDefault"
          borderRadius="md"
        >
          <Text variant="labelBold" color="no700">
            {t('settings.logOut')}
          </Text>
        </Box>
      </Pressable>
    </Box>
  );
}
