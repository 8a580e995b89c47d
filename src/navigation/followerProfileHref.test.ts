/*
 * Feeds notices with differing fields to followerProfileHref and checks which field decides the
 * address, including a blank number, an id that is no text and a notice without anybody.
 */
import { followerProfileHref } from './followerProfileHref';

test.each([
  ['a user number wins over a name', { followerUserNo: ' usr9 ', followerUsername: 'ravi' }, '/profile/usr9'],
  ['a name wins over an internal id', { followerUserId: '77', username: 'ravi k' }, '/profile/u/ravi%20k'],
  ['an internal id as text', { userNo: ' ', followerUserId: '77' }, '/profile/77'],
  ['an internal id as number', { followerUserId: 77 }, '/profile/77'],
  ['nobody', { followerUserNo: null }, null],
])('%s', (_case, notice, href) => {
  expect(followerProfileHref(notice)).toBe(href);
});
