/*
 * Lists the steps of the identity check, and derives the count and the percentage from their
 * `done` flags.
 */
import type { TFunction } from 'i18next';

export interface KycStep {
  id: 'pan' | 'aadhaar' | 'bank';
  label: string;
  subtitle: string;
  /**
   * Fixed in the list below: true for `pan`, false for the others.
   */
  done: boolean;
}

/** Rupees; shown, and held by no withdrawal. */
export const KYC_WITHDRAW_LIMIT = 2000;

export const getKycSteps = (t: TFunction): KycStep[] => [
  { id: 'pan', label: t('kyc.stepPanLabel'), subtitle: t('kyc.stepPanSubtitle'), done: true },
  { id: 'aadhaar', label: t('kyc.stepAadhaarLabel'), subtitle: t('kyc.stepAadhaarSubtitle'), done: false },
  { id: 'bank', label: t('kyc.stepBankLabel'), subtitle: t('kyc.stepBankSubtitle'), done: false },
];

export const kycCompletedCount = (steps: readonly KycStep[]) => steps.filter(({ done }) => done).length;

/**
 * Whole numbers: one of three gives 33, two give 67. Needs at least one step, as 0 / 0 is NaN.
 */
export const kycProgressPercent = (steps: readonly KycStep[]) =>
  Math.round((kycCompletedCount(steps) / steps.length) * 100);
