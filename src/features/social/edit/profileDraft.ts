/** What an edited profile looks like before it is saved. */
import type { MeProfile } from '@/api/me';
import { BIO_MAX_LEN } from '@/api/profiles';
import { hasUsername, sanitizeUsernameInput } from '@/api/username';
import {
  parsePremadeBackgroundFromAvatarUrl,
  parsePresetFromAvatarUrl,
  type PremadeBackgroundId,
  presetStorageValue,
  resolveAvatar,
} from '@/ui/badges/avatars';

/**
 * What the user has changed on the screen. All else follows the profile, which may be loaded anew at any moment: a new
 * follower is enough.
 */
export interface ProfileDraft {
  /** As it was typed, with what may not stand in one. */
  username?: string;
  bio?: string;
  presetId?: string;
  background?: PremadeBackgroundId;
}

/** Null stands for a picture that is no choice here: a photo, or a face that only newer versions know. */
function storedPresetId(avatarUrl: string | null): string | null {
  const avatar = resolveAvatar(avatarUrl);
  if (avatar.kind === 'premade') return avatar.meta.id;
  return avatarUrl ? (parsePresetFromAvatarUrl(avatarUrl)?.id ?? null) : 'none';
}

/** The value to store for a choice; without one the picture stays. */
export function chosenAvatarUrl(
  profile: Pick<MeProfile, 'avatarUrl'> | null,
  presetId: string | null,
  premadeBackground: PremadeBackgroundId,
): string | null {
  if (presetId === null) return profile?.avatarUrl ?? null;
  return presetId === 'none' ? null : presetStorageValue(presetId, { premadeBackground });
}

export function withDraft(profile: MeProfile, draft: ProfileDraft) {
  const { avatarUrl } = profile;
  const isUsernameLocked = hasUsername(profile);
  return {
    isUsernameLocked,
    username: isUsernameLocked ? (profile.username ?? '') : sanitizeUsernameInput(draft.username ?? ''),
    bio: draft.bio ?? profile.bio ?? '',
    presetId: draft.presetId ?? storedPresetId(avatarUrl),
    background: draft.background ?? parsePremadeBackgroundFromAvatarUrl(avatarUrl),
  };
}

export type EditedProfile = ReturnType<typeof withDraft>;

/** What the server is sent: a username only once in a lifetime. */
export function profilePatch(profile: MeProfile, edited: EditedProfile) {
  const { isUsernameLocked, username, bio, presetId, background } = edited;
  return {
    ...(!isUsernameLocked && { username: username.trim() }),
    avatarUrl: chosenAvatarUrl(profile, presetId, background),
    bio: bio.trim() || null,
  };
}

/** As much as there is room for, and no half of an emoji at its end. */
export const cutBio = (text: string) => text.slice(0, BIO_MAX_LEN).replace(/[\uD800-\uDBFF]$/, '');
