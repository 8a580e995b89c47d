/*
 * Checks how names, phone, joining date and initials stand in for one another when parts of a
 * profile are absent.
 */
import { initI18n } from '@/i18n';

import { profileDisplayName, profileSubtitleLine, publicDisplayName, publicInitials } from './profileTexts';

/**
 * Noon in the middle of a month, so the time zone of the machine cannot shift "Mar 2025".
 */
const ravi = {
  userNo: 'USR1',
  id: null,
  username: 'ravi',
  phone: '919876543210',
  bio: null,
  avatarUrl: null,
  createdAt: '2025-03-14T12:00:00Z',
  kycStatus: 0,
  followerCount: 0,
  followingCount: 0,
};

beforeAll(() => initI18n('en'));

test('the phone stands under the name, and in its place where there is none', () => {
  expect(profileSubtitleLine(ravi, 'en')).toBe('+91 98765 43210 • Joined Mar 2025');
  const nameless = { ...ravi, username: null };
  expect(profileDisplayName(nameless, 'en')).toBe('+91 98765 43210');
  expect(profileSubtitleLine(nameless, 'en')).toBe('Joined Mar 2025');
  expect(profileDisplayName({ ...nameless, phone: null }, 'en')).toBe('User');
});

test('whoever has no username is shown by number', () => {
  // A username of spaces counts as none; the initials are then the last two characters of the
  // number.
  const person = { userNo: 'USR00042', username: ' ' };
  expect([publicDisplayName(person), publicInitials(person)]).toEqual(['USR00042', '42']);
});
