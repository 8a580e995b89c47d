/*
 * Checks the way from a stored picture text to what is drawn, the way back from a chosen face to
 * its text, and the initials that stand in for a picture. Each resolved avatar is first flattened
 * to one short string, so the tables can compare plain text.
 */
import { PREMADE_AVATAR_BACKGROUNDS, presetLabelForId, presetStorageValue, resolveAvatar } from './avatars';
import { profileInitials } from './initials';
import { PREMADE_AVATAR_LIST } from './premadeAvatars';

function told(value: string | null) {
  const avatar = resolveAvatar(value);
  if (avatar.kind === 'premade') return `${avatar.meta.label} on ${avatar.backgroundColor}`;
  if (avatar.kind === 'icon') return avatar.preset.id;
  return avatar.kind === 'remote' ? avatar.uri : 'initials';
}

// An unknown colour costs just the colour, while an unknown id costs the whole picture. With two
// "@" the last one counts: "chef-2-o@yes50@no50" is drawn on no50. "toString" guards against
// finding names that every object inherits.
test.each([
  [null, 'initials'],
  ['velun:preset:', 'initials'],
  ['velun:preset:@yes50', 'initials'],
  ['velun:preset:none', 'initials'],
  ['velun:preset:xyz', 'initials'],
  ['velun:preset:toString', 'initials'],
  ['velun:preset:brand@yes50', 'brand'],
  ['velun:preset:chef-2-x', 'Chef 2 on secondary100'],
  ['velun:preset:chef-2-o@pink', 'Chef 2 on secondary100'],
  ['velun:preset:chef-2-o@yes50@no50', 'Chef 2 on no50'],
  ['velun:preset:grandma-3-o', 'initials'],
  ['velun:preset:grandma--3-o', 'Grandma 3 on secondary100'],
  ['http://a/b.png', 'http://a/b.png'],
  ['HTTPS://a/b.png', 'initials'],
  ['ftp://a/b.png', 'initials'],
])('%s shows %s', (value, shown) => {
  expect(told(value)).toBe(shown);
});

test('every premade face can be stored on every colour and is found again', () => {
  // Counting distinct sources also catches two ids that share one picture.
  expect(new Set(PREMADE_AVATAR_LIST.map(({ source }) => source)).size).toBe(81);
  for (const { id, label } of PREMADE_AVATAR_LIST) {
    for (const background of PREMADE_AVATAR_BACKGROUNDS) {
      const stored = presetStorageValue(id, { premadeBackground: background.id });
      expect(told(stored)).toBe(`${label} on ${background.id}`);
    }
  }
  expect(presetLabelForId('hairStylist-3-x')).toBe('Hair Stylist 3');
  expect(presetStorageValue('wallet')).toBe('velun:preset:wallet');
});

// "किरण" gives "किर", two letters in three code units, because the vowel sign stays with its
// letter.
test.each([
  [{ username: 'Ravi Kumar Singh' }, 'RK'],
  [{ username: 'ravi' }, 'RA'],
  [{ username: 'किरण' }, 'किर'],
  [{ username: null, phone: '+91 98765 43210' }, '10'],
  [{ username: '', phone: null }, '?'],
  [null, '?'],
])('initials of %j', (profile, initials) => {
  expect(profileInitials(profile)).toBe(initials);
});
