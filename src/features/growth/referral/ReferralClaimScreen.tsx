/*
 * Offers a new user one chance to enter a referral code, and then leads on to the tabs. Applying,
 * skipping and finding that a referral already counts all meet in end, which withdraws the offer
 * and clears the code kept for later. The claim itself lives in useReferralClaim, whose outcome
 * decides whether the screen closes or stays for another attempt.
 */
import { useRouter } from 'expo-router';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard, Pressable } from 'react-native';

import { useReferralClaim, useReferrals } from '@/api/useReferralClaim';
import { clearPendingReferralCode } from '@/auth/referralCodes';
import { setOfferReferralClaim } from '@/core/store/auth';
import { useAppDispatch } from '@/core/store/hooks';
import { useStableCallback } from '@/core/useStableCallback';
import { TABS_HREF } from '@/navigation/links';
import { RaisedButton } from '@/ui/buttons/RaisedButton';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { lockWhile } from '@/ui/inputs/formLock';
import { TextField } from '@/ui/inputs/TextField';
import { useFormToast } from '@/ui/inputs/useFormFailure';
import { Box, Text } from '@/ui/primitives';

/** Asks a new user for a friend's or an affiliate's code. */
export function ReferralClaimScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const dispatch = useAppDispatch();
  const { show, isHere } = useFormToast(t('auth.referralClaimTitle'));
  const { data, loading } = useReferrals();
  const { code, setCode, error, isPending, hasCode, apply } = useReferralClaim(show);

  const end = useStableCallback(() => {
    dispatch(setOfferReferralClaim(false));
    // Leaving doesn't wait for the storage, and a failure to clear it is ignored, so it can't hold
    // the user here.
    void clearPendingReferralCode().catch(() => {});
    if (isHere()) router.replace(TABS_HREF); // the user may have skipped this, and be anywhere
  });
  // Waits until loading is over, so that an answer still being renewed doesn't close the screen.
  const hasReferral = !loading && data?.referredByApplied === true;
  // Someone who already has a referral has nothing to enter, so the screen ends by itself.
  useEffect(() => {
    if (hasReferral) end();
  }, [hasReferral, end]);

  // Serves both the keyboard's done key and the button. Outcomes not named below leave the screen
  // and the typed code in place.
  async function onApply() {
    Keyboard.dismiss();
    const outcome = await apply();
    if (outcome === 'applied' || outcome === 'closed') end();
    // The error under the field is of no use to somebody who has moved on during the request, so a
    // message tells them instead.
    if (outcome === 'invalid' && !isHere()) show(t('auth.referralInvalid'), 'error');
  }
  return (
    <StackSubScreen
      title={t('auth.referralClaimTitle')}
      avoidKeyboard
      rightAction={
        <Pressable role="button" aria-label={t('auth.referralSkip')} hitSlop={14} onPress={end}>
          <Text variant="label" color="brand600">
            {t('auth.referralSkip')}
          </Text>
        </Pressable>
      }
    >
      <Box gap="space4" paddingHorizontal="pageGutter" paddingTop="space4">
        <Text variant="body" color="textSecondary">
          {t('auth.referralClaimHint')}
        </Text>
        <TextField
          label={t('auth.referralCodeLabel')}
          placeholder={t('auth.referralCodePlaceholder')}
          value={code}
          error={error}
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="done"
          onChangeText={lockWhile(isPending)(setCode)}
          onSubmitEditing={() => void onApply()}
        />
        <RaisedButton
          title={t('auth.referralApply')}
          size="lg"
          stretch
          disabled={!hasCode}
          loading={isPending}
          onPress={() => void onApply()}
        />
      </Box>
    </StackSubScreen>
  );
}
