/** E.164 form of a typed Indian mobile number, or the empty text when it cannot be one. */
export function normalizePhoneToE164(typed: string): string {
  const digits = typed.replace(/\D/g, '');
  if (digits.startsWith('91') && digits.length >= 12) return `+${digits}`;
  return digits.length === 10 ? `+91${digits}` : '';
}

/** The ten local digits. */
export function phoneE164ToDigits(phoneE164: string): string {
  return phoneE164.replace(/\D/g, '').replace(/^91/, '').slice(-10);
}
