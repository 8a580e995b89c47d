/*
 * Translates between the one text in which a profile keeps its picture and what is to be drawn.
 * Reading goes through `parseStoredAvatarPreset`, which splits off id and colour; `resolveAvatar`
 * then tries the icon presets, the premade faces and a web address, and ends at the initials.
 * Writing goes through `presetStorageValue`, which brings a premade id into its "-o" form and adds
 * a colour. Both directions rely on the same prefix and the same list of colours.
 */
import type { ColorToken } from '@/theme/palette';

import type { IconName } from '../iconGlyphs';
import { type PremadeAvatar, PREMADE_AVATARS } from './premadeAvatars';

/**
 * A profile holds its picture as one text: a web address, or "velun:preset:" and the id of one of the app's own
 * faces. A premade picture also carries the colour behind it: "velun:preset:chef-2-o@yes50".
 */
export const AVATAR_PRESET_PREFIX = 'velun:preset:';

export interface AvatarIconPreset {
  id: string;
  label: string;
  icon: IconName;
  backgroundColor: ColorToken;
  iconColor: ColorToken;
}

/**
 * The two colours come in the order background, icon. They share a type, so the compiler does not
 * notice a swap.
 */
const icon = (
  id: string,
  label: string,
  name: IconName,
  backgroundColor: ColorToken,
  iconColor: ColorToken,
): AvatarIconPreset => ({ id, label, icon: name, backgroundColor, iconColor });

/** "none" stands for no picture. */
export const AVATAR_ICON_PRESETS: readonly AvatarIconPreset[] = [
  icon('brand', 'Blue', 'profile', 'secondary100', 'secondary700'),
  icon('yes', 'Green', 'check', 'yes50', 'yes700'),
  icon('no', 'Red', 'flame', 'no50', 'no700'),
  icon('sun', 'Gold', 'markets', 'warning50', 'warning700'),
  icon('night', 'Slate', 'history', 'neutral200', 'neutral700'),
  icon('wallet', 'Teal', 'wallet', 'info50', 'secondary600'),
  icon('star', 'Indigo', 'bookmarkOn', 'secondary50', 'secondary900'),
  icon('bolt', 'Violet', 'arrowUpRt', 'secondary200', 'secondary700'),
  icon('none', 'Initials', 'profile', 'neutral100', 'textSecondary'),
];
export const AVATAR_PRESETS = AVATAR_ICON_PRESETS;

/** Theme colours, so a stored choice follows the light and the dark appearance. */
export const PREMADE_AVATAR_BACKGROUNDS = [
  { id: 'neutral100', label: 'Light' },
  { id: 'neutral50', label: 'Soft white' },
  { id: 'secondary100', label: 'Blue' },
  { id: 'yes50', label: 'Green' },
  { id: 'no50', label: 'Red' },
  { id: 'warning50', label: 'Gold' },
  { id: 'neutral200', label: 'Slate' },
  { id: 'info50', label: 'Teal' },
  { id: 'secondary50', label: 'Indigo' },
  { id: 'secondary200', label: 'Violet' },
] as const satisfies readonly { id: ColorToken; label: string }[];

/**
 * Derived from the list, so a colour added there joins this type and the check in
 * `isPremadeBackgroundColor` together.
 */
export type PremadeAvatarBackground = (typeof PREMADE_AVATAR_BACKGROUNDS)[number];
export type PremadeBackgroundId = PremadeAvatarBackground['id'];

export const DEFAULT_PREMADE_AVATAR_BACKGROUND: PremadeBackgroundId = 'secondary100';

/**
 * The outcome of splitting, not yet of looking up: the id may be empty or name nothing. A null
 * background means that the colour was absent or unknown.
 */
export interface StoredAvatarPreset {
  id: string;
  background: PremadeBackgroundId | null;
}

export type AvatarSource =
  | { kind: 'remote'; uri: string }
  | { kind: 'premade'; meta: PremadeAvatar; source: number; backgroundColor: PremadeBackgroundId }
  | { kind: 'icon'; preset: AvatarIconPreset }
  | { kind: 'initials' };

type Stored = string | null | undefined;

const INITIALS: AvatarSource = { kind: 'initials' };
/**
 * Typed as strings in general, so that `has` accepts unchecked text.
 */
const BACKGROUND_IDS = new Set<string>(PREMADE_AVATAR_BACKGROUNDS.map(({ id }) => id));

export const isPremadeBackgroundColor = (id: string): id is PremadeBackgroundId => BACKGROUND_IDS.has(id);

/**
 * Takes the exact "-o" key: "chef-2-x" fails here but passes `isPremadePresetId`. Own keys alone
 * count, so "toString" is no face.
 */
export const isPremadeAvatarId = (id: string) => Object.hasOwn(PREMADE_AVATARS, id);

/** Ids that end in "-x" name the same pictures as those in "-o". */
export const normalizePremadeAvatarId = (id: string) => (id.split('@')[0] ?? '').replace(/-x$/, '-o');

export const isPremadePresetId = (id: string) => isPremadeAvatarId(normalizePremadeAvatarId(id));

export function getPremadeAvatar(id: string): PremadeAvatar | null {
  const picture = normalizePremadeAvatarId(id);
  return isPremadeAvatarId(picture) ? (PREMADE_AVATARS[picture] ?? null) : null;
}

/**
 * Finds "none" as well, so a caller that wants no picture for it has to check before, as
 * `resolveAvatar` does.
 */
const iconPreset = (id: string) => AVATAR_ICON_PRESETS.find((preset) => preset.id === id) ?? null;

export function parseStoredAvatarPreset(value: Stored): StoredAvatarPreset | null {
  if (!value?.startsWith(AVATAR_PRESET_PREFIX)) return null;
  const rest = value.slice(AVATAR_PRESET_PREFIX.length);
  // For "velun:preset:chef-2-o@yes50" the rest is "chef-2-o@yes50" and the last "@" is at 8, which
  // gives the id "chef-2-o" and the colour "yes50". The bare prefix gives an empty id, not null.
  const at = rest.lastIndexOf('@');
  if (at === -1) return { id: rest, background: null };
  const background = rest.slice(at + 1);
  return { id: rest.slice(0, at), background: isPremadeBackgroundColor(background) ? background : null };
}

export const parsePresetIdFromAvatarUrl = (value: Stored) => parseStoredAvatarPreset(value)?.id ?? null;

export const parsePremadeBackgroundFromAvatarUrl = (value: Stored) =>
  parseStoredAvatarPreset(value)?.background ?? DEFAULT_PREMADE_AVATAR_BACKGROUND;

export const parsePresetFromAvatarUrl = (value: Stored) =>
  iconPreset(parsePresetIdFromAvatarUrl(value) ?? '');

/**
 * True for any id that is not empty, even one that names no face.
 */
export const isPresetAvatarUrl = (value: Stored) => Boolean(parsePresetIdFromAvatarUrl(value));

export const isHttpAvatarUrl = (value: Stored) => /^https?:\/\//.test(value ?? '');

export const presetLabelForId = (id: string) =>
  iconPreset(id)?.label ?? getPremadeAvatar(id)?.label ?? 'Initials';

/** The text to store for a chosen face. */
export function presetStorageValue(
  id: string,
  { premadeBackground = DEFAULT_PREMADE_AVATAR_BACKGROUND }: { premadeBackground?: string } = {},
) {
  // "chef-2-x" is stored as "velun:preset:chef-2-o@secondary100". Icon presets and unknown ids are
  // written as they come, without a colour. The colour itself is not checked here; an unknown one
  // is read back as the default.
  const picture = getPremadeAvatar(id);
  return `${AVATAR_PRESET_PREFIX}${picture ? `${picture.id}@${premadeBackground}` : id}`;
}

/** What to draw for a stored value; whatever names nothing gives the initials. */
export function resolveAvatar(value: Stored): AvatarSource {
  const stored = parseStoredAvatarPreset(value);
  if (stored?.id) {
    // Must come before the icon lookup, which would return the preset called "none".
    if (stored.id === 'none') return INITIALS;
    const preset = iconPreset(stored.id);
    if (preset) return { kind: 'icon', preset };
    const meta = getPremadeAvatar(stored.id);
    const backgroundColor = stored.background ?? DEFAULT_PREMADE_AVATAR_BACKGROUND;
    return meta ? { kind: 'premade', meta, source: meta.source, backgroundColor } : INITIALS;
  }
  // Reached by web addresses, by other text and by a preset with an empty id; the last two fail
  // the test for http and give the initials.
  return value && isHttpAvatarUrl(value) ? { kind: 'remote', uri: value } : INITIALS;
}
