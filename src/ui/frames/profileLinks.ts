/** The addresses of people's profiles. */
import { readTextOrNull, type UnknownRecord } from '@/core/read';

export const communityProfileHref = (userNo: string) => `/profile/${encodeURIComponent(userNo)}` as const;

export const communityProfileByUsernameHref = (username: string) =>
  `/profile/u/${encodeURIComponent(username)}` as const;

const firstText = (values: unknown[]) =>
  values
    .map((value) => (typeof value === 'string' ? readTextOrNull(value) : null))
    .find((text) => text !== null);

/** The person whom a notice about followers speaks of; null when it names nobody. */
export function followerProfileHref(notice: UnknownRecord) {
  const { followerUserNo, userNo, followerUserId, followerUsername, username } = notice;
  const id = firstText([followerUserNo, userNo, followerUserId]);
  if (id && /^usr/i.test(id)) return communityProfileHref(id);
  // An id of another form may be an internal one, which the public profile does not go by.
  const name = firstText([followerUsername, username]);
  if (name) return communityProfileByUsernameHref(name);
  if (id) return communityProfileHref(id);
  return Number.isFinite(followerUserId) ? communityProfileHref(String(followerUserId)) : null;
}
