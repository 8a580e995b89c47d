/*
 * Checks the stored list of announcements that are shown once, and the arithmetic of the
 * countdown.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';

import { countdownParts } from './LoginPopupCountdown';
import { hasSeenLoginPopup, loginPopupKey, markLoginPopupSeen } from './seenPopups';

test('an announcement that is shown once comes again when it was edited', async () => {
  const first = loginPopupKey({ id: 42, updatedAt: '2026-01-05T10:00:00Z' });
  await markLoginPopupSeen(first);
  expect(await hasSeenLoginPopup(first)).toBe(true);
  expect(await hasSeenLoginPopup(loginPopupKey({ id: 42, updatedAt: '2026-01-06T10:00:00Z' }))).toBe(false);
  // Thirty newer keys fill the list, which keeps only its last thirty, so the oldest one falls
  // out. None of them equals the first key, as the ids run from 0 to 29.
  for (let id = 0; id < 30; id += 1) await markLoginPopupSeen(loginPopupKey({ id, updatedAt: '' }));
  expect(await hasSeenLoginPopup(first)).toBe(false);
});

test('a list that cannot be read is an empty one', async () => {
  await AsyncStorage.setItem('velun.loginPopup.seen', '{broken');
  // JSON.parse throws on the broken text, and the reader answers with an empty list instead of
  // failing.
  expect(await hasSeenLoginPopup('42:')).toBe(false);
});

test('the time left stands in days, hours, minutes and seconds', () => {
  const leftMs = (((3 * 24 + 4) * 60 + 5) * 60 + 6) * 1000;
  expect(countdownParts(leftMs, 0)).toEqual({ days: 3, hours: 4, mins: 5, secs: 6 });
  // A target that has passed gives zeros, not negative numbers.
  expect(countdownParts(0, leftMs)).toEqual({ days: 0, hours: 0, mins: 0, secs: 0 });
});
