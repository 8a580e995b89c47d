/** The people whom a notice names. */
import { readTextOrNull, type UnknownRecord } from '@/core/read';

import { communityProfileByUsernameHref, communityProfileHref } from './links';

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
