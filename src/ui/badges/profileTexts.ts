/** What a profile is called and what stands under its name. */
import type { MeProfile } from '@/api/me';
import type { ProfileSocialRow } from '@/api/profiles';
import { i18n } from '@/i18n';
import type { ColorToken } from '@/theme/palette';

import { letters, wordInitials } from './initials';

/** An Indian mobile number with its country code, in groups; any other text as it is. */
export function formatPhoneDisplay(phone: string) {
  const digits = phone.replace(/\D/g, '');
  const isIndian = digits.length === 12 && digits.startsWith('91');
  return isIndian ? `+91 ${digits.slice(2, 7)} ${digits.slice(7)}` : phone;
}

// A component has to hand in the language: it keeps a text until what the text is made of changes.

export function profileDisplayName(
  profile: Pick<MeProfile, 'username' | 'phone'> | null,
  language: string,
): string {
  if (profile?.username) return profile.username;
  return profile?.phone ? formatPhoneDisplay(profile.phone) : i18n.t('common.user', { lng: language });
}

export function profileJoinedLine(profile: Pick<MeProfile, 'createdAt'> | null, language: string): string {
  const joined = new Date(profile?.createdAt ?? NaN);
  if (Number.isNaN(joined.getTime())) return '';
  const locale = language === 'hi' ? 'hi-IN' : 'en-IN';
  const month = joined.toLocaleDateString(locale, { month: 'short' });
  return i18n.t('profile.joined', { month, year: String(joined.getFullYear()), lng: language });
}

/** Phone and joining date; without a username the phone is the name already. */
export function profileSubtitleLine(profile: MeProfile | null, language: string): string {
  const phone = profile?.username && profile.phone ? formatPhoneDisplay(profile.phone) : '';
  return [phone, profileJoinedLine(profile, language)].filter(Boolean).join(' • ');
}

export const isKycVerified = (level: unknown): boolean => Number(level ?? 0) >= 3;

export function kycStatusLabel(level: number): { label: string; color: ColorToken } {
  if (level >= 3) return { label: i18n.t('common.verified'), color: 'yes700' };
  if (level >= 1) return { label: i18n.t('common.inProgress'), color: 'warning700' };
  return { label: i18n.t('common.notStarted'), color: 'textSecondary' };
}

type Person = Pick<ProfileSocialRow, 'userNo' | 'username' | 'avatarUrl'>;

export const publicDisplayName = ({ username, userNo }: Pick<Person, 'username' | 'userNo'>) =>
  username?.trim() || userNo;

export function publicInitials({ username, userNo }: Pick<Person, 'username' | 'userNo'>) {
  return username?.trim() ? wordInitials(username) : letters(userNo.slice(-2), 2).toUpperCase() || '?';
}

/** What `ProfileAvatar` needs of somebody else's profile. */
export const asMeProfileAvatar = ({ username, avatarUrl }: Person) => ({ username, avatarUrl });
