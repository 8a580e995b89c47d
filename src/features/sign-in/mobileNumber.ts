/** Indian mobile numbers as people type them; the country code stands before the field. */
import { digitsOf } from '@/ui/inputs/typedNumber';

const LENGTH = 10;

/** The ten local digits of what was typed, pasted or filled in. */
export function readMobileDigits(text: string): string {
  const digits = digitsOf(text);
  // Contacts hold the country code too. Cut behind it, ten digits would be a stranger's number.
  const hasCountryCode = digits.length >= LENGTH + 2 && digits.startsWith('91');
  return (hasCountryCode ? digits.slice(2) : digits).slice(0, LENGTH);
}

/** "98765 43210" */
export function formatPhoneDisplay(text: string): string {
  const digits = digitsOf(text).slice(0, LENGTH);
  return digits.length > 5 ? `${digits.slice(0, 5)} ${digits.slice(5)}` : digits;
}

export const isValidIndianMobile = (text: string): boolean => /^[6-9]\d{9}$/.test(digitsOf(text));

/** Known from the first digit on, long before the number is complete. */
export const hasInvalidMobileStart = (text: string): boolean => /^[0-5]/.test(digitsOf(text));
