const EMAIL_MAX_LENGTH = 255;

export const normalizeEmail = (typed: string): string => typed.trim().toLowerCase();

/** Whether the text may be an address; that it exists, only the code sent there proves. */
export function isValidEmail(typed: string): boolean {
  const email = normalizeEmail(typed);
  return email.length <= EMAIL_MAX_LENGTH && /^[^\s@]+@[^\s@]+\.[^\s@]{2,}$/.test(email);
}
