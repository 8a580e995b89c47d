import { getSecureItem, setSecureItem, deleteSecureItem } from './secureStorage';

export const AFFILIATE_CODE_MAX_CHARS = 64;
export const REFERRAL_CODE_MAX_CHARS = 512;
/** The claim field also takes a whole invite link. */
export const REFERRAL_CLAIM_MAX_CHARS = 4096;

export const PENDING_AFFILIATE_STORAGE_KEY = 'velun_pending_affiliate_v1';
export const PENDING_REFERRAL_STORAGE_KEY = 'velun_pending_referral_v1';

/** Words that the addresses of invite links or the server use for something else. */
export const REFERRAL_SLUG_RESERVED = [
  'admin',
  'api',
  'app',
  'login',
  'r',
  'ref',
  'refer',
  'referral',
  'support',
  'help',
  'me',
  'null',
  'undefined',
];

const trimTo = (maxChars: number) => (text: string) => text.trim().slice(0, maxChars);

export const trimReferralInput = trimTo(REFERRAL_CODE_MAX_CHARS);
export const trimReferralClaimInput = trimTo(REFERRAL_CLAIM_MAX_CHARS);
export const trimAffiliateInput = trimTo(AFFILIATE_CODE_MAX_CHARS);

/** Whether a user may choose this as their own referral code. */
export function isValidReferralSlug(slug: string): boolean {
  return /^[^\W_][\w-]{1,22}[^\W_]$/.test(slug) && !REFERRAL_SLUG_RESERVED.includes(slug.toLowerCase());
}

/** Affiliates' codes of the form AG123 are given out by the server. */
export const isValidAffiliateCode = (code: string): boolean =>
  isValidReferralSlug(code) && !/^ag\d+$/i.test(code);

/** The code itself, or that of a register link. */
export function affiliateCodeFromRegisterUrl(text: string): string | null {
  const given = text.trim();
  const isUrlLike = given.includes('://') || given.startsWith('/') || /[?&]/.test(given);
  if (!isUrlLike) return trimAffiliateInput(given) || null;
  try {
    const { searchParams } = new URL(given, 'https://link.invalid');
    return trimAffiliateInput(searchParams.get('affiliate') ?? '') || null;
  } catch {
    return null;
  }
}

/** The code itself, or the last piece of an invite link's path; the server judges it at sign-up. */
export function slugFromReferralPath(text: string): string {
  const given = trimReferralInput(text);
  const lastPiece = (path: string) => path.split('/').findLast((piece) => piece !== '');
  try {
    return lastPiece(new URL(given).pathname) ?? '';
  } catch {
    return lastPiece(given) ?? given;
  }
}

/** Anybody can write a link, and our screens name its code: words that could speak for the app are none. */
const codeOfLink = (text: string) => (/^[\w-]+$/.test(text) ? text : null);

/** Only a whole address may hold more than its code. Any other text is judged whole: its end alone may look like a code. */
const isAddress = (text: string) => /^https?:\/\//i.test(text.trim());

/** A longer one is kept for the sign-up, but it has room for a sentence. */
export const isShownCode = (code: string): boolean => code.length <= 24;

/** Keeps the code of a link until somebody has signed up with it; null when the text holds none. */
export async function persistPendingAffiliateCode(text: string): Promise<string | null> {
  const code = codeOfLink(
    isAddress(text) ? (affiliateCodeFromRegisterUrl(text) ?? '') : trimAffiliateInput(text),
  );
  if (code) await setSecureItem(PENDING_AFFILIATE_STORAGE_KEY, code);
  return code;
}

export async function getPendingAffiliateCode(): Promise<string | null> {
  return codeOfLink(trimAffiliateInput((await getSecureItem(PENDING_AFFILIATE_STORAGE_KEY)) ?? ''));
}

export const clearPendingAffiliateCode = () => deleteSecureItem(PENDING_AFFILIATE_STORAGE_KEY);

export async function persistPendingReferralCode(text: string): Promise<string | null> {
  const code = codeOfLink(isAddress(text) ? slugFromReferralPath(text) : trimReferralInput(text));
  if (code) await setSecureItem(PENDING_REFERRAL_STORAGE_KEY, code);
  return code;
}

export async function getPendingReferralCode(): Promise<string | null> {
  return codeOfLink(trimReferralInput((await getSecureItem(PENDING_REFERRAL_STORAGE_KEY)) ?? ''));
}

export const clearPendingReferralCode = () => deleteSecureItem(PENDING_REFERRAL_STORAGE_KEY);

/** Only someone who has just signed up, and brought no code, is asked whether a friend sent them. */
export function shouldOfferReferralClaim(answer: {
  referralApplied?: boolean;
  affiliateApplied?: boolean;
}): boolean {
  return answer.referralApplied === false && answer.affiliateApplied !== true;
}
