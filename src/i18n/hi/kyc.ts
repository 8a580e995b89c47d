/*
 * Hindi texts for `kyc`, from the list of steps to the message after verification. `stepProgress`
 * takes two values: `current` 1 and `total` 3 give "चरण 1 / 3". The financial year in
 * `verifiedBody` is plain text, so no caller can pass another.
 */
import type { Catalogue } from '../types';

export const kyc: Catalogue['kyc'] = {
  verifyIdentity: 'अपनी पहचान सत्यापित करें',
  completeSteps: 'ट्रेडिंग शुरू करने के लिए ये चरण पूरे करें।',
  startVerification: 'सत्यापन शुरू करें',
  stepPanLabel: 'PAN कार्ड',
  stepPanSubtitle: 'नंबर + फ़ोटो',
  stepAadhaarLabel: 'आधार',
  stepAadhaarSubtitle: 'OTP से सत्यापन',
  stepBankLabel: 'बैंक खाता',
  stepBankSubtitle: 'IFSC + खाता',
  stepProgress: 'चरण {{current}} / {{total}}',
  aadhaarVerification: 'आधार सत्यापन',
  aadhaarNumber: 'आधार नंबर',
  aadhaarOtpNotice: 'UIDAI आपके आधार से जुड़े फ़ोन पर 6-अंकीय OTP भेजेगा। सत्यापन के बाद हम आपका नंबर नहीं देखते।',
  sendAadhaarOtp: 'आधार OTP भेजें',
  verifiedHeadline: 'आप सत्यापित हैं',
  verifiedBody: 'निकासी अब अनलॉक है। FY 2025–26 के टैक्स स्टेटमेंट आपके वॉलेट में उपलब्ध होंगे।',
  continueToWallet: 'वॉलेट पर जाएँ',
};
