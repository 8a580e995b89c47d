/**
 * English texts for the identity check, from the list of steps to the message at its end. In
 * stepProgress the names in double braces are filled in by the caller, so 2 and 3 give "Step 2 of
 * 3"; the tax year in verifiedBody is fixed text.
 */
export const kyc = {
  verifyIdentity: 'Verify your identity',
  completeSteps: 'Complete these steps to start trading.',
  startVerification: 'Start verification',
  stepPanLabel: 'PAN card',
  stepPanSubtitle: 'Number + photo',
  stepAadhaarLabel: 'Aadhaar',
  stepAadhaarSubtitle: 'OTP verification',
  stepBankLabel: 'Bank account',
  stepBankSubtitle: 'IFSC + a/c',
  stepProgress: 'Step {{current}} of {{total}}',
  aadhaarVerification: 'Aadhaar verification',
  aadhaarNumber: 'Aadhaar number',
  aadhaarOtpNotice:
    'UIDAI will send a 6-digit OTP to your Aadhaar-linked phone. We never see your number after verification.',
  sendAadhaarOtp: 'Send Aadhaar OTP',
  verifiedHeadline: "You're verified",
  verifiedBody:
    'Withdrawals are now unlocked. Tax statements for FY 2025–26 will be available in your Wallet.',
  continueToWallet: 'Continue to wallet',
} as const;
