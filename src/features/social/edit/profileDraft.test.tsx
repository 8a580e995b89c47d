/*
 * Checks the pure steps between a stored profile and the request that saves it: the draft is laid
 * over the profile, and the patch is made from the result. It also checks where a bio is cut.
 */
import { coerceMeProfile, type MeProfile } from '@/api/me';

import { cutBio, type ProfileDraft, profilePatch, withDraft } from './profileDraft';

/**
 * Starts from a profile without a username, so a case is unlocked unless its fields name one.
 */
const aProfile = (fields: Partial<MeProfile> = {}): MeProfile => ({
  ...coerceMeProfile({ data: { userNo: 'USR7', phone: '919876543210' } }).data!,
  ...fields,
});
const PHOTO = 'https://pictures.example/me.jpg';

// Each row holds its name, the stored fields, the draft and the exact patch. Where the profile has
// a username, the patch must not contain one, even if the draft does. A bio of nothing but spaces
// is sent as null.
test.each<[string, Partial<MeProfile>, ProfileDraft, object]>([
  ['a photo stays', { username: 'ravi', avatarUrl: PHOTO }, {}, { avatarUrl: PHOTO, bio: null }],
  [
    'a picture of a newer version stays',
    { username: 'ravi', avatarUrl: 'velun:preset:pilot-1-o@no50' },
    { bio: ' Hi ' },
    { avatarUrl: 'velun:preset:pilot-1-o@no50', bio: 'Hi' },
  ],
  [
    'another background for the same picture',
    { username: 'ravi', avatarUrl: 'velun:preset:chef-2-x' },
    { background: 'no50' },
    { avatarUrl: 'velun:preset:chef-2-o@no50', bio: null },
  ],
  [
    'initials take the picture away',
    { username: 'ravi', avatarUrl: PHOTO, bio: 'Hi' },
    { presetId: 'none', bio: '   ' },
    { avatarUrl: null, bio: null },
  ],
  [
    'a first username',
    {},
    { username: 'ravi_1', presetId: 'star', background: 'no50' },
    { username: 'ravi_1', avatarUrl: 'velun:preset:star', bio: null },
  ],
  [
    'a username that was set on another phone meanwhile',
    { username: 'first' },
    { username: 'second' },
    { avatarUrl: null, bio: null },
  ],
])('saving sends: %s', (_case, fields, draft, patch) => {
  const profile = aProfile(fields);
  expect(profilePatch(profile, withDraft(profile, draft))).toEqual(patch);
});

// The draft holds only a bio, so the picture has to come from the reloaded profile.
test('a profile that is loaded anew changes only what the user has not touched', () => {
  const draft = { bio: 'Half a sent' };
  const reloaded = aProfile({ bio: 'Old', avatarUrl: 'velun:preset:sun', followerCount: 8 });
  expect(withDraft(reloaded, draft)).toMatchObject({ bio: 'Half a sent', presetId: 'sun' });
});

// The emoji takes two units. After 159 letters only its first half would fit in 160, so it goes
// entirely; after 158 it fits exactly, and the "b" is cut.
test('a bio ends before an emoji for which there is no room', () => {
  expect(cutBio(`${'a'.repeat(159)}🏏`)).toBe('a'.repeat(159));
  expect(cutBio(`${'a'.repeat(158)}🏏b`)).toBe(`${'a'.repeat(158)}🏏`);
});
