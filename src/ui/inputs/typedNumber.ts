/** What fields for numbers keep of a typed or pasted text. */

const LOCAL_DIGITS = '०१२३४५६७८९૦૧૨૩૪૫૬૭૮૯';

/** Hindi and Gujarati keyboards have digits of their own; as 0 to 9 everybody reads them, and so do the servers. */
export const withPlainDigits = (text: string): string =>
  text.replace(/[०-९૦-૯]/g, (digit) => String(LOCAL_DIGITS.indexOf(digit) % 10));

/** For numbers that count nothing, as those of phones and codes. */
export const digitsOf = (text: string): string => withPlainDigits(text).replace(/\D/g, '');

/** The digits before the first point and those behind it; these are null without a point. */
function splitAtPoint(typed: string): [whole: string, decimals: string | null] {
  const [whole = '', ...decimals] = withPlainDigits(typed)
    .replace(/[^\d.]/g, '')
    .split('.');
  return [whole.replace(/^0+(?=\d)/, ''), decimals.length > 0 ? decimals.join('') : null];
}

/** For rupees with paise. */
export function decimalNumberText(typed: string): string {
  const [whole, decimals] = splitAtPoint(typed);
  return decimals === null ? whole : `${whole}.${decimals.slice(0, 2)}`;
}

/**
 * For whole rupees and shares: "3.99" stays as "3.". Without its point it would be 399, one key after the other. The
 * field takes the point away when it is left.
 */
export function wholeNumberText(typed: string): string {
  const [whole, decimals] = splitAtPoint(typed);
  return decimals === null ? whole : `${whole || '0'}.`;
}

export const withoutPoint = (text: string): string => text.replace(/\.$/, '');
