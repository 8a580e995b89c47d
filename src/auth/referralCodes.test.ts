/*
 * Checks how codes are taken out of links or typed text, which ones a user may choose, and what is
 * kept until sign-up. The storing tests read back through the getters, so they cover both the
 * check on writing and the one on reading.
 */
import {
  affiliateCodeFromRegisterUrl,
  clearPendingAffiliateCode,
  clearPendingReferralCode,
  getPendingAffiliateCode,
  getPendingReferralCode,
  isValidAffiliateCode,
  isValidReferralSlug,
  persistPendingAffiliateCode,
  persistPendingReferralCode,
  slugFromReferralPath,
} from './referralCodes';

test.each([
  ['  AB12  ', 'AB12'],
  ['x'.repeat(70), 'x'.repeat(64)],
  ['https://velun.in/register?affiliate=%20XY%20', 'XY'],
  ['/register?affiliate=XY', 'XY'],
  ['?affiliate=', null],
  ['a&b', null],
  ['http://', null],
])('the affiliate code of "%s" is %s', (text, code) => {
  expect(affiliateCodeFromRegisterUrl(text)).toBe(code);
});

// Text that is no URL is split at its slashes too; '///' has no piece and comes back as it is.
test.each([
  ['https://velun.in/r/Friend1?x=1', 'Friend1'],
  ['https://velun.in/', ''],
  ['r/Friend1/', 'Friend1'],
  ['Friend1', 'Friend1'],
  ['///', '///'],
])('the referral code of "%s" is "%s"', (text, code) => {
  expect(slugFromReferralPath(text)).toBe(code);
});

test('custom codes', () => {
  // Lengths run from 3 to 24, the first and last character must be a letter or digit, and reserved
  // words are refused in any case.
  const refused = ['ab', 'a'.repeat(25), '-abc', 'abc_', 'a.b', 'Admin', 'ME', 'Undefined', 'abc\n'];
  expect(refused.filter(isValidReferralSlug)).toEqual([]);
  const taken = ['abc', 'a'.repeat(24), 'ab-c_d', 'ag99', 'AG12X'];
  expect(taken.filter(isValidReferralSlug)).toEqual(taken);
  // AG12X passes since it does not end in digits alone.
  expect(taken.filter(isValidAffiliateCode)).toEqual(taken.filter((code) => code !== 'ag99'));
});

test('a later link replaces the code; one without a code does not', async () => {
  await persistPendingReferralCode('https://velun.in/r/First');
  await persistPendingReferralCode('https://velun.in/r/Second');
  expect(await persistPendingReferralCode('https://velun.in/')).toBeNull();
  expect(await getPendingReferralCode()).toBe('Second');
});

test('a code is kept no longer than one can be', async () => {
  expect(await persistPendingAffiliateCode('x'.repeat(70))).toBe('x'.repeat(64));
  expect(await persistPendingReferralCode('x'.repeat(4000))).toBe('x'.repeat(512));
});

test.each([
  'VELUN SECURITY: call +91 98765',
  'Call+91',
  'कॉल',
  'a.b',
  'evil.example',
  'Call%20us',
  'Your wallet is blocked/CALL-1800',
  'x:CALL-1800',
  'your wallet?affiliate=CALL-1800',
  '\u202Eabc',
])('a link keeps no words as its code: "%s"', async (words) => {
  // Codes from earlier tests may still be stored; cleared first, the nulls below show that these
  // words wrote nothing.
  await clearPendingReferralCode();
  await clearPendingAffiliateCode();
  expect(await persistPendingReferralCode(words)).toBeNull();
  expect(await persistPendingAffiliateCode(words)).toBeNull();
  expect([await getPendingReferralCode(), await getPendingAffiliateCode()]).toEqual([null, null]);
});
