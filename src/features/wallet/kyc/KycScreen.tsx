/*
 * Shows the steps with a progress bar, and opens the number sheet from the one step that can be
 * started. The list from `getKycSteps` feeds both the rows and the bar. A row's button presents
 * the sheet through a ref; submitting there closes it and puts the success screen in the place of
 * this one.
 */
import { useRouter } from 'expo-router';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';

import { formatGrouped } from '@/market/money';
import { KYC_SUCCESS_HREF } from '@/navigation/links';
import { useRs } from '@/theme/theme';
import { fontFamilies } from '@/theme/typography';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box, Icon, Text } from '@/ui/primitives';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { AadhaarSheetContent } from './AadhaarSheetContent';
import { KycStepRow } from './KycStepRow';
import {
  getKycSteps,
  KYC_WITHDRAW_LIMIT,
  kycCompletedCount,
  kycProgressPercent,
  type KycStep,
} from './kycSteps';

/** The steps of an identity check. Nothing typed here is sent or kept, and no server hears of it. */
export function KycScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const rs = useRs();
  // Null until the sheet is mounted, hence the optional calls on it.
  const sheet = useRef<SheetHandle>(null);
  // Made anew on each render, so the labels follow `t` when the language changes.
  const steps = getKycSteps(t);
  const close = () => sheet.current?.dismiss();
  // Takes no argument, though the sheet passes the digits: they end here. The sheet goes first, as
  // it belongs to the screen that is being replaced. With `replace`, a step back from the success
  // screen doesn't lead here.
  const submit = () => {
    close();
    router.replace(KYC_SUCCESS_HREF);
  };

  // Only `aadhaar` can be the active step, and only while it isn't done. The other rows get
  // `onStart` as well, but draw no button that could call it.
  return (
    <StackSubScreen title={t('kyc.verifyIdentity')}>
      <Box padding="pageGutter" gap="space4">
        <Text variant="body">
          {t('kyc.requiredAbove')}
          <Text variant="body" fontFamily={fontFamilies.semiBold} color="textPrimary">
            {`₹\u00A0${formatGrouped(KYC_WITHDRAW_LIMIT)}`}
          </Text>
          {t('kyc.requiredAboveEnd')}
        </Text>
        <Progress steps={steps} />
        <Box gap="space3">
          {steps.map((step, index) => (
            <KycStepRow
              key={step.id}
              {...step}
              index={index}
              isActive={step.id === 'aadhaar' && !step.done}
              onStart={() => sheet.current?.present()}
            />
          ))}
        </Box>
        <Box
          flexDirection="row"
          gap="space3"
          padding="space3"
          borderRadius="md"
          backgroundColor="secondary50"
        >
          <Icon name="info" size={rs(18)} color="secondary600" />
          <Text variant="caption" flex={1} color="secondary700">
            {t('kyc.privacyNotice')}
          </Text>
        </Box>
        <Text variant="caption" textAlign="center">
          {t('kyc.stuck')}{' '}
          <Text variant="caption" fontFamily={fontFamilies.semiBold} color="secondary600">
            {t('kyc.getHelp')}
          </Text>
        </Text>
      </Box>
      <VelunBottomSheetModal ref={sheet} enableDynamicSizing name={t('kyc.aadhaarVerification')}>
        <AadhaarSheetContent onClose={close} onSubmit={submit} />
      </VelunBottomSheetModal>
    </StackSubScreen>
  );
}

/**
 * The bar and the line below it are worked out from the same steps, so they agree: with one done
 * of three, the bar is 33% wide and the text gets 1 and 3.
 */
function Progress({ steps }: { steps: readonly KycStep[] }) {
  const { t } = useTranslation();
  return (
    <Box gap="space2">
      <Box height={6} borderRadius="full" backgroundColor="neutral100" overflow="hidden">
        <Box
          height="100%"
          borderRadius="full"
          backgroundColor="secondary600"
          style={{ width: `${kycProgressPercent(steps)}%` }}
        />
      </Box>
      <Text variant="caption" fontVariant={['tabular-nums']}>
        {t('kyc.stepsComplete', { done: kycCompletedCount(steps), total: steps.length })}
      </Text>
    </Box>
  );
}
