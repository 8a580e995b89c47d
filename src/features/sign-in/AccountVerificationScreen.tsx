/*
 * Asks for a phone number or an email address and for the consent, has a code sent, and takes that
 * code in a sheet over the form. The state of the form and of the sheet lives in
 * useAccountVerification; this screen adds the consent and decides when the flow may start. After
 * a sign-in the hook is given goOn, which moves on only when there is a PIN to set.
 */
import { router } from 'expo-router';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard, ScrollView } from 'react-native';

import { maskedAccountLabel } from '@/auth/pinDevice';
import type { SignInResult } from '@/auth/sessionOperations';
import { SET_PIN_HREF } from '@/navigation/links';
import { useLayoutMetrics, useRs } from '@/theme/theme';
import { RaisedButton } from '@/ui/buttons/RaisedButton';
import { LoginScreenBanners } from '@/ui/cards/PromoBannerCarousel';
import { SegmentedControl } from '@/ui/inputs/SegmentedControl';
import { TextField } from '@/ui/inputs/TextField';
import { Box, Text } from '@/ui/primitives';

import { AffiliateJoinNote } from './AffiliateJoinNote';
import { AgeConfirmRow } from './AgeConfirmRow';
import { AuthPreferenceRow } from './AuthPreferenceRow';
import { AuthScreenLayout } from './AuthScreenLayout';
import { AuthSecureFooter } from './AuthSecureFooter';
import { authTitleTextStyle } from './authTitleTextStyle';
import { AuthWavesBackdrop } from './AuthWavesBackdrop';
import { ErrorLine } from './ErrorLine';
import { isValidIndianMobile } from './mobileNumber';
import { OtpVerificationSheet } from './OtpVerificationSheet';
import { PhoneNumberField } from './PhoneNumberField';
import { useAccountVerification } from './useAccountVerification';
import { useAnnouncePendingReferral, usePendingAffiliateCode } from './pendingCodes';

/** A new account goes on to its PIN; the sign-in group itself lets everybody else into the app. */
function goOn({ referralApplied }: SignInResult) {
  // The test is for undefined, not for truth: a new account whose referral was not applied has
  // false here and must still go to its PIN. The route is replaced, so going back does not lead to
  // this form again.
  if (referralApplied !== undefined) router.replace(SET_PIN_HREF);
}

/** Signs in to an account, or opens one, with a code sent to a number or an address. */
export function AccountVerificationScreen() {
  const { t, i18n } = useTranslation();
  const rs = useRs();
  const { scale } = useLayoutMetrics();
  const [agreed, setAgreed] = useState(false);
  const affiliateCode = usePendingAffiliateCode();
  // Called for its effect alone; it returns nothing that is used here.
  useAnnouncePendingReferral();
  const flow = useAccountVerification(goOn);

  const byPhone = flow.channel === 'phone';
  // The consent counts as much as a valid number or address. Both the button and proceed depend on
  // this one value.
  const ready = flow.valid && agreed;
  const proceed = async () => {
    // Checked again although the button is disabled, because the number field and the email field
    // call proceed from the keyboard as well, past the button.
    if (ready) await flow.start();
  };

  // A ref, since it changes nothing on screen. It lasts as long as the screen is mounted, so
  // switching to email and back does not reset it.
  const hasShownConsent = useRef(false);
  const changeDigits = (digits: string) => {
    // The flow gets the digits before anything else, so the early return below never costs the
    // user a keystroke.
    flow.changeDigits(digits);
    // Typing goes on undisturbed while the number is incomplete. The digit that makes it valid
    // closes the keyboard, once, and only if the box is still unticked. A later correction that
    // makes the number valid again leaves the keyboard open.
    if (agreed || hasShownConsent.current || !isValidIndianMobile(digits)) return;
    // On small phones the keyboard hides the box. Who comes back to the number wants to correct it, and keeps the keyboard.
    Keyboard.dismiss();
    // Set only when the keyboard was really closed. Somebody who ticks the box first, unticks it
    // and then edits the number can still be shown the box once.
    hasShownConsent.current = true;
  };

  // The button is released when proceed settles, whether the code was sent, the sending failed or
  // the form was not ready; without that it would stay in progress. A sendError of null means no
  // error, while an empty one still shows a line, with the general text. Changing the number or
  // address and closing the sheet are the same step: both lead back to the form, which stays
  // mounted beneath.
  return (
    <AuthScreenLayout
      backdrop={<AuthWavesBackdrop />}
      header={<AuthPreferenceRow />}
      footer={
        <Box gap="space4" paddingTop="space2">
          <RaisedButton
            title={t('common.continue')}
            size="lg"
            progress
            disabled={!ready}
            onPressWithNext={(release) => void proceed().finally(release)}
          />
          <AuthSecureFooter />
        </Box>
      }
    >
      <ScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingTop: rs(36), paddingBottom: 16 }}
      >
        <Text
          variant="display"
          role="heading"
          textAlign="center"
          style={authTitleTextStyle(scale, i18n.language, 'display')}
        >
          {t('auth.welcomeTitle')}
        </Text>
        <Text variant="body" color="textSecondary" textAlign="center" style={{ lineHeight: rs(22) }}>
          {t('auth.welcomeSubtitle')}
        </Text>
        <Box gap="space4" style={{ marginTop: rs(28) }}>
          <SegmentedControl
            options={[
              { value: 'phone', label: t('auth.channelMobile') },
              { value: 'email', label: t('auth.channelEmail') },
            ]}
            value={flow.channel}
            onChange={flow.changeChannel}
          />
          {byPhone ? (
            <PhoneNumberField digits={flow.digits} onChangeDigits={changeDigits} onSubmit={proceed} />
          ) : (
            <Box gap="space2">
              <TextField
                label={t('auth.emailLabel')}
                placeholder={t('auth.emailPlaceholder')}
                value={flow.email}
                onChangeText={flow.changeEmail}
                onSubmitEditing={proceed}
                keyboardType="email-address"
                autoCapitalize="none"
                autoCorrect={false}
                autoComplete="email"
                returnKeyType="done"
              />
              <Text variant="caption">{t('auth.emailSignInHint')}</Text>
            </Box>
          )}
          {flow.sendError !== null && <ErrorLine>{flow.sendError || t('auth.pleaseTryAgain')}</ErrorLine>}
          <AgeConfirmRow checked={agreed} onToggle={() => setAgreed(!agreed)} />
          <LoginScreenBanners />
          {affiliateCode && <AffiliateJoinNote code={affiliateCode} />}
        </Box>
      </ScrollView>
      {flow.sheetOpen && (
        <OtpVerificationSheet
          title={t(byPhone ? 'auth.verifyMobileSheetTitle' : 'auth.verifyEmailSheetTitle')}
          destination={
            byPhone ? maskedAccountLabel(flow.phoneE164) : maskedAccountLabel(null, flow.emailNormalized)
          }
          changeLabel={t(byPhone ? 'auth.changeMobileNumber' : 'auth.changeEmail')}
          code={flow.code}
          busy={flow.busy}
          error={flow.sheetError}
          resendRemaining={flow.resendRemaining}
          canResend={flow.canResend}
          onChangeCode={flow.changeCode}
          onSubmit={flow.submitCode}
          onResend={flow.resend}
          onChangeValue={flow.closeSheet}
          onClose={flow.closeSheet}
        />
      )}
    </AuthScreenLayout>
  );
}
