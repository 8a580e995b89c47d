/*
 * Sets the PIN of an account and, where the store offers it, claims a referral code on the same
 * press. The button runs proceed, which first settles the code and then submits the PIN; only when
 * both succeed are the flags in the store cleared. If either fails, the user stays here with the
 * input as it was. The code field belongs to this screen's state, while ReferralField only draws
 * it.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView } from 'react-native';

import { useReferralClaim, useReferrals } from '@/api/useReferralClaim';
import { clearPendingReferralCode } from '@/auth/referralCodes';
import { useToast } from '@/core/show';
import { useAppDispatch } from '@/core/store';
import {
  setOfferReferralClaim,
  setPinSetupPending,
  useAuthLoading,
  useOfferReferralClaim,
} from '@/core/store/auth';
import { useLayoutMetrics, useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { lockWhile } from '@/ui/inputs/formLock';
import { OtpInput, type OtpInputHandle } from '@/ui/inputs/OtpInput';
import { TextField } from '@/ui/inputs/TextField';
import { Box, Icon, Text } from '@/ui/primitives';

import { AuthScreenLayout } from './AuthScreenLayout';
import { AuthSecureFooter } from './AuthSecureFooter';
import { authTitleTextStyle } from './authTitleTextStyle';
import { ErrorLine } from './ErrorLine';
import { usePinErrorText } from './PinFlowBody';
import { TextLink } from './TextLink';
import { useLogOut } from './useLogOut';
import { PIN_LENGTH } from './usePinFlow';
import { usePinSetupForm } from './usePinSetupForm';

/** Where an account without a PIN gets one, and a new account the chance to take a friend's code. */
export function AccountSecurityScreen() {
  const { t, i18n } = useTranslation();
  const rs = useRs();
  const { scale } = useLayoutMetrics();
  const dispatch = useAppDispatch();
  const { show } = useToast();
  const form = usePinSetupForm();
  const errorText = usePinErrorText(form.error);
  const logOut = useLogOut();
  const signingOut = useAuthLoading();
  const confirmInput = useRef<OtpInputHandle>(null);

  // Undefined until the referrals have loaded. The code field is offered during that time and goes
  // away if they then show that a referral was already applied.
  const { data: referrals } = useReferrals();
  const claim = useReferralClaim(show);
  // Remembers a finished claim across presses. If the code is taken but the PIN then fails, the
  // next press skips the claim instead of sending the code again. Nothing drawn depends on it, so
  // a ref will do.
  const claimSettled = useRef(false);
  const offersClaim = useOfferReferralClaim() && !referrals?.referredByApplied;
  const [expanded, setExpanded] = useState(false);
  const [loading, setLoading] = useState(false);
  // Wraps the change handlers of both PIN inputs and of the code field, and follows loading on
  // each render.
  const lock = lockWhile(loading);

  /** False while there is a code that the user may still correct or remove. */
  const settleClaim = async () => {
    // Nothing to settle: no offer, no code entered, or a claim that an earlier press has finished.
    if (!offersClaim || !claim.hasCode || claimSettled.current) return true;
    const outcome = await claim.apply();
    // 'closed' ends the matter just as 'applied' does, and the PIN is submitted next. Any other
    // outcome makes this return false, and proceed stops before the PIN.
    claimSettled.current = outcome === 'applied' || outcome === 'closed';
    // A field with a code in it is open anyway. This keeps it open when the user deletes the
    // refused code to its last character; otherwise it would fold up in the middle of the
    // correction.
    if (!claimSettled.current) setExpanded(true);
    return claimSettled.current;
  };

  const proceed = async () => {
    if (loading || !form.valid) return;
    setLoading(true);
    try {
      // First, since a code can be taken only until the sign-up ends with the PIN.
      if (!(await settleClaim()) || !(await form.submit())) return;
      // From here on the PIN is set. The offer and the stored code are dropped only now, so that a
      // failed attempt still has them for the next press.
      dispatch(setOfferReferralClaim(false));
      // Not awaited, and a failure is ignored: leftover storage must not keep the user out of the
      // app.
      void clearPendingReferralCode().catch(() => {});
      dispatch(setPinSetupPending(false)); // the sign-in group then lets the user into the app
    } finally {
      // Runs after the early return above too, so a refused code or PIN frees the button again.
      setLoading(false);
    }
  };

  return (
    <AuthScreenLayout
      footer={
        <Box gap="space4" alignItems="center" paddingTop="space2">
          <Button
            title={t('common.continue')}
            size="lg"
            disabled={!form.valid}
            loading={loading}
            onPress={proceed}
            style={{ alignSelf: 'stretch' }}
          />
          <TextLink title={t('auth.linkEmailLogout')} disabled={loading || signingOut} onPress={logOut} />
          <AuthSecureFooter />
        </Box>
      }
    >
      <ScrollView
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ gap: rs(24), paddingTop: rs(36), paddingBottom: 16 }}
      >
        <Box gap="space2">
          <Text variant="h1" role="heading" style={authTitleTextStyle(scale, i18n.language, 'h1')}>
            {t('auth.secureTitle')}
          </Text>
          <Text variant="body" color="textSecondary">
            {t('auth.secureSubtitle')}
          </Text>
        </Box>
        <Box gap="space2">
          <Text variant="label">{t('auth.securePinLabel')}</Text>
          <OtpInput
            autoFocus
            masked
            length={PIN_LENGTH}
            value={form.pin}
            onChange={lock(form.changePin)}
            onFilled={() => confirmInput.current?.focusFirst()}
            accessibilityLabel={t('auth.securePinLabel')}
          />
        </Box>
        <Box gap="space2">
          <Text variant="label">{t('auth.secureConfirmLabel')}</Text>
          <OtpInput
            ref={confirmInput}
            masked
            length={PIN_LENGTH}
            value={form.confirm}
            onChange={lock(form.changeConfirm)}
            error={form.error?.kind === 'mismatch'}
            accessibilityLabel={t('auth.secureConfirmLabel')}
          />
        </Box>
        {errorText && <ErrorLine>{errorText}</ErrorLine>}
        {offersClaim && (
          <ReferralField
            claim={{ ...claim, setCode: lock(claim.setCode) }}
            open={expanded || claim.code !== ''}
            onToggle={() => setExpanded(!expanded)}
          />
        )}
      </ScrollView>
    </AuthScreenLayout>
  );
}

interface ReferralFieldProps {
  /**
   * Takes its types from the hook, so the two cannot drift apart. The screen passes its own
   * setCode, wrapped in the lock.
   */
  claim: Pick<ReturnType<typeof useReferralClaim>, 'code' | 'setCode' | 'error'>;
  /**
   * Decided by the screen: true when expanded or when there is a code. A press on the heading
   * therefore does not hide a field that has text in it.
   */
  open: boolean;
  onToggle: () => void;
}

function ReferralField({ claim, open, onToggle }: ReferralFieldProps) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box gap="space3">
      <Pressable
        role="button"
        aria-expanded={open}
        hitSlop={12}
        onPress={onToggle}
        style={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' }}
      >
        <Text variant="labelStrong" color="textLink">
          {t('auth.referralCodeLabel')}
        </Text>
        <Icon name={open ? 'chevUp' : 'chevDown'} size={rs(18)} color="textLink" />
      </Pressable>
      {open && (
        <TextField
          aria-label={t('auth.referralCodeLabel')}
          placeholder={t('auth.referralCodePlaceholder')}
          value={claim.code}
          onChangeText={claim.setCode}
          error={claim.error}
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="done"
        />
      )}
    </Box>
  );
}
