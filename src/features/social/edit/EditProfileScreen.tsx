/*
 * Draws the screen on which a signed-in user changes username, bio and picture. Form is mounted
 * only once the stored profile is there, and takes its one form object from useProfileForm. The
 * cards and the save bar hold no values of their own: what is typed or chosen goes into
 * form.change, is merged into the draft, and comes back as a value on the next render. Saving, its
 * checks and its messages all lie behind form.save, which the bar calls.
 */
import { Redirect } from 'expo-router';
import { useCallback } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, StyleSheet } from 'react-native';

import type { MeProfile } from '@/api/me';
import { BIO_MAX_LEN } from '@/api/profiles';
import { useMeProfile } from '@/api/useMeProfile';
import { USERNAME_MAX_LENGTH } from '@/api/username';
import { useIsAuthenticated } from '@/core/store/auth';
import { SIGN_IN_HREF } from '@/navigation/links';
import { useRs, useTheme } from '@/theme/theme';
import type { PremadeBackgroundId } from '@/ui/badges/avatars';
import { Button } from '@/ui/buttons/Button';
import { SettingsCard } from '@/ui/cards/SettingsCard';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { useBannerRoom } from '@/ui/feedback/toastFloor';
import { FooterBar } from '@/ui/frames/FooterBar';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { useKeyboardHeight } from '@/ui/frames/useKeyboardHeight';
import { FormFields } from '@/ui/inputs/formLock';
import { TextField } from '@/ui/inputs/TextField';
import { withPlainDigits } from '@/ui/inputs/typedNumber';
import { Box, Text } from '@/ui/primitives';

import { AvatarPickerRow } from './AvatarPickerRow';
import { cutBio } from './profileDraft';
import { useProfileForm } from './useProfileForm';

/** Username, bio and picture: what others see of the user. */
export function EditProfileScreen() {
  // All hooks stand before the first return, so their order stays the same when the user signs out
  // while the screen is open.
  const { t } = useTranslation();
  const { profile, loading, error, refetch } = useMeProfile();
  if (!useIsAuthenticated()) return <Redirect href={SIGN_IN_HREF} />;
  return (
    <StackSubScreen title={t('profile.editProfile')} scroll={false} avoidKeyboard>
      {profile ? (
        <Form profile={profile} />
      ) : (
        // Without knowing what is stored, saving would empty it.
        <ScreenState loading={loading} error={error} onRetry={() => void refetch()} empty />
      )}
    </StackSubScreen>
  );
}

/**
 * Takes a profile that is never null, so useProfileForm needn't deal with one that is still
 * loading. When the profile is loaded anew, only the prop changes: the draft is kept in this
 * component's state and outlives it.
 */
function Form({ profile }: { profile: MeProfile }) {
  const { spacing } = useTheme();
  const bannerRoom = useBannerRoom();
  const form = useProfileForm(profile);
  // Both handlers below are made anew only when change is, so typing a name doesn't by itself give
  // the picker new callbacks. Each passes just its own field, and change merges it with the rest:
  // choosing a background leaves a chosen presetId as it was.
  const { change } = form;
  const choosePreset = useCallback((presetId: string) => change({ presetId }), [change]);
  const chooseBackground = useCallback((background: PremadeBackgroundId) => change({ background }), [change]);
  return (
    <>
      <ScrollView
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingTop: spacing.space4, paddingBottom: spacing.space4 + bannerRoom }}
      >
        <FormFields isSending={form.saving} gap="space4">
          <AvatarPickerRow
            profile={profile}
            selectedPresetId={form.presetId}
            selectedPremadeBackground={form.background}
            usernamePreview={form.username}
            onSelect={choosePreset}
            onSelectPremadeBackground={chooseBackground}
          />
          <UsernameCard form={form} />
          <BioCard bio={form.bio} onChange={(bio) => change({ bio })} />
        </FormFields>
      </ScrollView>
      <SaveBar form={form} />
    </>
  );
}

/**
 * Always in sight, or a picture that was chosen would look as if it were saved already. Only above an open keyboard there
 * is no room for it.
 */
function SaveBar({ form }: { form: ReturnType<typeof useProfileForm> }) {
  // Calls form.save from two places: the button when the form can be saved, and the cover over it
  // when it can't. The cover is hidden from screen readers and from the tab order, so that they
  // meet one button and not two.
  const { t } = useTranslation();
  // Taking the bar away loses nothing, as the draft and the saving state live in the form above
  // it.
  if (useKeyboardHeight(true) > 0) return null;
  return (
    <FooterBar>
      <Box>
        <Button
          size="lg"
          title={t('profile.saveChanges')}
          loading={form.saving}
          disabled={!form.canSave}
          onPress={form.save}
        />
        {!form.canSave && (
          // A dead button takes no press. This one does, and tells what is missing.
          <Pressable aria-hidden tabIndex={-1} onPress={form.save} style={StyleSheet.absoluteFill} />
        )}
      </Box>
    </FooterBar>
  );
}

/**
 * The label is shown as it is; caption and error share the one line beneath it.
 */
interface HeadingProps {
  label: string;
  caption: string;
  /** In place of the caption: what stands below a field, a phone's keyboard covers. */
  error?: string | null;
}

/**
 * Null and undefined both fall back to the caption. The line stays mounted while its text changes,
 * which is what lets a live region read a new error out.
 */
const CardHeading = ({ label, caption, error }: HeadingProps) => (
  <Box marginBottom="space2">
    <Text variant="labelStrong">{label}</Text>
    <Text variant="caption" color={error ? 'no500' : 'textSecondary'} accessibilityLiveRegion="polite">
      {error ?? caption}
    </Text>
  </Box>
);

/**
 * The field shows the cleaned username, while change is given the text as typed, with only its
 * digits made plain. The raw text has to reach the draft, for the check behind usernameError looks
 * there for characters that cleaning would already have taken out.
 */
function UsernameCard({ form }: { form: ReturnType<typeof useProfileForm> }) {
  const { t } = useTranslation();
  // A locked name comes from the profile and can't be edited. The rules, the warning that a name
  // is permanent and the counter are shown only while a first name is still to be chosen. The
  // counter leaves out spaces at either end, as saving does.
  const { username, isUsernameLocked, usernameError } = form;
  const label = t('profile.usernameLabel');
  return (
    <SettingsCard>
      <CardHeading label={label} caption={t('profile.usernameHint')} error={usernameError} />
      <TextField
        accessibilityLabel={label}
        value={username}
        onChangeText={(text) => form.change({ username: withPlainDigits(text) })}
        editable={!isUsernameLocked}
        borderColor={usernameError ? 'no500' : undefined}
        {...(usernameError && { 'aria-invalid': true, accessibilityHint: usernameError })}
        placeholder={t('profile.usernamePlaceholder')}
        // Names from before the limit are longer, and a phone would cut them off.
        maxLength={isUsernameLocked ? undefined : USERNAME_MAX_LENGTH}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="username"
      />
      {isUsernameLocked ? (
        <Text variant="caption">{t('profile.usernameLockedHint')}</Text>
      ) : (
        <>
          <Text variant="caption">{t('profile.usernameRules')}</Text>
          <Text variant="caption">{t('profile.usernamePermanentHint')}</Text>
          <Text variant="caption" fontVariant={['tabular-nums']}>
            {username.trim().length}/{USERNAME_MAX_LENGTH}
          </Text>
        </>
      )}
    </SettingsCard>
  );
}

/**
 * The length is kept by cutBio on each change and not by maxLength, as a plain cut could split an
 * emoji. What remains is counted in UTF-16 units, like the cut itself: with a limit of 160, the
 * text "Hi" leaves 158, and a cricket bat emoji after it leaves 156.
 */
function BioCard({ bio, onChange }: { bio: string; onChange: (bio: string) => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  const label = t('profile.bio');
  return (
    <SettingsCard>
      <CardHeading label={label} caption={t('profile.bioHint')} />
      <TextField
        accessibilityLabel={label}
        value={bio}
        onChangeText={(text) => onChange(cutBio(text))}
        placeholder={t('profile.noBioYet')}
        multiline
        autoCapitalize="sentences"
        autoCorrect
        style={{ minHeight: rs(96), textAlignVertical: 'top' }}
      />
      <Text variant="caption" fontVariant={['tabular-nums']}>
        {t('profile.bioRemaining', { count: BIO_MAX_LEN - bio.length })}
      </Text>
    </SettingsCard>
  );
}
