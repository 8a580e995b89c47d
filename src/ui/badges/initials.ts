/** Whole letters: cutting a text by code units would halve an emoji, or take the vowel sign off a Hindi letter. */
export function letters(text: string, count: number) {
  const parts = text.match(/\P{M}\p{M}*/gu) ?? [];
  return parts.slice(0, count).join('');
}

/** The first letters of the first two words, or the first two letters of a single one. */
export function wordInitials(name: string) {
  const [first = '', second] = name.trim().split(/\s+/);
  return (second ? letters(first, 1) + letters(second, 1) : letters(first, 2)).toUpperCase();
}

interface Named {
  username?: string | null;
  phone?: string | null;
}

/** Of the user's name, else the last digits of the phone. */
export function profileInitials(profile: Named | null | undefined) {
  if (profile?.username?.trim()) return wordInitials(profile.username);
  return profile?.phone?.replace(/\D/g, '').slice(-2) || '?';
}
