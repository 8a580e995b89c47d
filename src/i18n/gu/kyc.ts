/*
 * Gujarati texts for the identity check, typed by the kyc part of Catalogue. The placeholders
 * current and total must keep their names, since values are matched by name; here a slash stands
 * between them, so 2 and 3 give "2 / 3" after the word for step.
 */
import type { Catalogue } from '../types';

export const kyc: Catalogue['kyc'] = {
  verifyIdentity: 'તમારી ઓળખ ચકાસો',
  completeSteps: 'ટ્રેડ શરૂ કરવા આ પગલાં પૂરાં કરો.',
  startVerification: 'ચકાસણી શરૂ કરો',
  stepPanLabel: 'PAN કાર્ડ',
  stepPanSubtitle: 'નંબર + ફોટો',
  stepAadhaarLabel: 'આધાર',
  stepAadhaarSubtitle: 'OTP ચકાસણી',
  stepBankLabel: 'બૅન્ક ખાતું',
  stepBankSubtitle: 'IFSC + ખાતું',
  stepProgress: 'પગલું {{current}} / {{total}}',
  aadhaarVerification: 'આધાર ચકાસણી',
  aadhaarNumber: 'આધાર નંબર',
  aadhaarOtpNotice: 'UIDAI તમારા આધાર સાથે જોડાયેલા ફોન પર 6-અંકનો OTP મોકલશે. ચકાસણી પછી અમે તમારો નંબર જોતા નથી.',
  sendAadhaarOtp: 'આધાર OTP મોકલો',
  verifiedHeadline: 'તમારી ચકાસણી થઈ ગઈ',
  verifiedBody: 'ઉપાડ હવે અનલૉક છે. FY 2025–26 ના ટૅક્સ સ્ટેટમેન્ટ તમારા વૉલેટમાં ઉપલબ્ધ થશે.',
  continueToWallet: 'વૉલેટ પર જાઓ',
};
