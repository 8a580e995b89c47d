/** A premade face: a picture with a clear background. */
export interface PremadeAvatar {
  /**
   * The key under which the picture is listed above, ending in "-o". Profiles store it after the
   * "velun:preset:" prefix, so renaming one makes stored values fall back to the initials. The
   * hyphens count: "grandma--3-o" is a face, "grandma-3-o" is not.
   */
  id: string;
  /**
   * Made from the id by `labelOf` and not translated. `presetLabelForId` hands it out for ids in
   * "-x" as well, once they are turned into "-o".
   */
  label: string;
  /** The packaged picture. */
  source: number;
}

// The bundler packs only files that it finds named in full. `assets/avatars/draw.mjs` draws them.
const SOURCES: Record<string, number> = {
  'actor-1-o': require('../../../assets/avatars/premade/actor-1-o.png'),
  'actor-2-o': require('../../../assets/avatars/premade/actor-2-o.png'),
  'actor-3-o': require('../../../assets/avatars/premade/actor-3-o.png'),
  'actress-1-o': require('../../../assets/avatars/premade/actress-1-o.png'),
  'actress-2-o': require('../../../assets/avatars/premade/actress-2-o.png'),
  'actress-3-o': require('../../../assets/avatars/premade/actress-3-o.png'),
  'athlete-1-o': require('../../../assets/avatars/premade/athlete-1-o.png'),
  'athlete-2-o': require('../../../assets/avatars/premade/athlete-2-o.png'),
  'athlete-3-o': require('../../../assets/avatars/premade/athlete-3-o.png'),
  'boy-1-o': require('../../../assets/avatars/premade/boy-1-o.png'),
  'boy-2-o': require('../../../assets/avatars/premade/boy-2-o.png'),
  'boy-3-o': require('../../../assets/avatars/premade/boy-3-o.png'),
  'chef-1-o': require('../../../assets/avatars/premade/chef-1-o.png'),
  'chef-2-o': require('../../../assets/avatars/premade/chef-2-o.png'),
  'chef-3-o': require('../../../assets/avatars/premade/chef-3-o.png'),
  'criminal-1-o': require('../../../assets/avatars/premade/criminal-1-o.png'),
  'criminal-2-o': require('../../../assets/avatars/premade/criminal-2-o.png'),
  'criminal-3-o': require('../../../assets/avatars/premade/criminal-3-o.png'),
  'dancer-1-o': require('../../../assets/avatars/premade/dancer-1-o.png'),
  'dancer-2-o': require('../../../assets/avatars/premade/dancer-2-o.png'),
  'dancer-3-o': require('../../../assets/avatars/premade/dancer-3-o.png'),
  'doctor-1-o': require('../../../assets/avatars/premade/doctor-1-o.png'),
  'doctor-2-o': require('../../../assets/avatars/premade/doctor-2-o.png'),
  'doctor-3-o': require('../../../assets/avatars/premade/doctor-3-o.png'),
  'girl-1-o': require('../../../assets/avatars/premade/girl-1-o.png'),
  'girl-2-o': require('../../../assets/avatars/premade/girl-2-o.png'),
  'girl-3-o': require('../../../assets/avatars/premade/girl-3-o.png'),
  'grandma--3-o': require('../../../assets/avatars/premade/grandma--3-o.png'),
  'grandma-1-o': require('../../../assets/avatars/premade/grandma-1-o.png'),
  'grandma-2-o': require('../../../assets/avatars/premade/grandma-2-o.png'),
  'grandpa--3-o': require('../../../assets/avatars/premade/grandpa--3-o.png'),
  'grandpa-1-o': require('../../../assets/avatars/premade/grandpa-1-o.png'),
  'grandpa-2-o': require('../../../assets/avatars/premade/grandpa-2-o.png'),
  'hacker-1-o': require('../../../assets/avatars/premade/hacker-1-o.png'),
  'hacker-2-o': require('../../../assets/avatars/premade/hacker-2-o.png'),
  'hacker-3-o': require('../../../assets/avatars/premade/hacker-3-o.png'),
  'hairStylist-1-o': require('../../../assets/avatars/premade/hairStylist-1-o.png'),
  'hairStylist-2-o': require('../../../assets/avatars/premade/hairStylist-2-o.png'),
  'hairStylist-3-o': require('../../../assets/avatars/premade/hairStylist-3-o.png'),
  'janitor-1-o': require('../../../assets/avatars/premade/janitor-1-o.png'),
  'janitor-2-o': require('../../../assets/avatars/premade/janitor-2-o.png'),
  'janitor-3-o': require('../../../assets/avatars/premade/janitor-3-o.png'),
  'mailman-1-o': require('../../../assets/avatars/premade/mailman-1-o.png'),
  'mailman-2-o': require('../../../assets/avatars/premade/mailman-2-o.png'),
  'mailman-3-o': require('../../../assets/avatars/premade/mailman-3-o.png'),
  'mayor-1-o': require('../../../assets/avatars/premade/mayor-1-o.png'),
  'mayor-2-o': require('../../../assets/avatars/premade/mayor-2-o.png'),
  'mayor-3-o': require('../../../assets/avatars/premade/mayor-3-o.png'),
  'musician-1-o': require('../../../assets/avatars/premade/musician-1-o.png'),
  'musician-2-o': require('../../../assets/avatars/premade/musician-2-o.png'),
  'musician-3-o': require('../../../assets/avatars/premade/musician-3-o.png'),
  'nurse-1-o': require('../../../assets/avatars/premade/nurse-1-o.png'),
  'nurse-2-o': require('../../../assets/avatars/premade/nurse-2-o.png'),
  'nurse-3-o': require('../../../assets/avatars/premade/nurse-3-o.png'),
  'paramedic-1-o': require('../../../assets/avatars/premade/paramedic-1-o.png'),
  'paramedic-2-o': require('../../../assets/avatars/premade/paramedic-2-o.png'),
  'paramedic-3-o': require('../../../assets/avatars/premade/paramedic-3-o.png'),
  'policeOfficer-1-o': require('../../../assets/avatars/premade/policeOfficer-1-o.png'),
  'policeOfficer-2-o': require('../../../assets/avatars/premade/policeOfficer-2-o.png'),
  'policeOfficer-3-o': require('../../../assets/avatars/premade/policeOfficer-3-o.png'),
  'president-1-o': require('../../../assets/avatars/premade/president-1-o.png'),
  'president-2-o': require('../../../assets/avatars/premade/president-2-o.png'),
  'president-3-o': require('../../../assets/avatars/premade/president-3-o.png'),
  'principal-1-o': require('../../../assets/avatars/premade/principal-1-o.png'),
  'principal-2-o': require('../../../assets/avatars/premade/principal-2-o.png'),
  'principal-3-o': require('../../../assets/avatars/premade/principal-3-o.png'),
  'spy-1-o': require('../../../assets/avatars/premade/spy-1-o.png'),
  'spy-2-o': require('../../../assets/avatars/premade/spy-2-o.png'),
  'spy-3-o': require('../../../assets/avatars/premade/spy-3-o.png'),
  'student-1-o': require('../../../assets/avatars/premade/student-1-o.png'),
  'student-2-o': require('../../../assets/avatars/premade/student-2-o.png'),
  'student-3-o': require('../../../assets/avatars/premade/student-3-o.png'),
  'teacher-1-o': require('../../../assets/avatars/premade/teacher-1-o.png'),
  'teacher-2-o': require('../../../assets/avatars/premade/teacher-2-o.png'),
  'teacher-3-o': require('../../../assets/avatars/premade/teacher-3-o.png'),
  'waiter-1-o': require('../../../assets/avatars/premade/waiter-1-o.png'),
  'waiter-2-o': require('../../../assets/avatars/premade/waiter-2-o.png'),
  'waiter-3-o': require('../../../assets/avatars/premade/waiter-3-o.png'),
  'youtuber-1-o': require('../../../assets/avatars/premade/youtuber-1-o.png'),
  'youtuber-2-o': require('../../../assets/avatars/premade/youtuber-2-o.png'),
  'youtuber-3-o': require('../../../assets/avatars/premade/youtuber-3-o.png'),
};

/** "hairStylist-3-o" is "Hair Stylist 3". */
function labelOf(id: string) {
  // A run of hyphens separates once, so "grandma--3-o" splits into "grandma", "3" and "o";
  // splitting at each hyphen would leave the number empty. The last part is dropped, since it does
  // not belong in the label. The defaults satisfy the type checker where a part could be absent.
  const [role = '', number = ''] = id.split(/-+/);
  // `$&` is the matched capital itself, so "policeOfficer" becomes "police Officer". This counts
  // on a role that starts with a small letter: a capital at the front would get a space before it,
  // and that space would stay in the label.
  const words = role.replace(/[A-Z]/g, ' $&');
  // Raises the first letter alone and leaves the rest untouched: "hair Stylist" and "3" become
  // "Hair Stylist 3".
  return `${words.charAt(0).toUpperCase()}${words.slice(1)} ${number}`;
}

/**
 * Built once, when the module loads, in the order in which the pictures are written above, because
 * an object keeps the order of such text keys. So "grandma--3-o" comes before "grandma-1-o", and
 * whoever shows the list as it stands shows Grandma 3 first. A new face needs just its line among
 * the sources; its label and its place in the lookup follow from that.
 */
export const PREMADE_AVATAR_LIST: readonly PremadeAvatar[] = Object.entries(SOURCES).map(([id, source]) => ({
  id,
  label: labelOf(id),
  source,
}));
/**
 * The same array under a second name, not a copy.
 */
export const PREMADE_PICKER_AVATARS = PREMADE_AVATAR_LIST;

/**
 * The same objects as in the list, by id. Keys have the "-o" form, so an id in "-x" has to go
 * through `normalizePremadeAvatarId` first, as `getPremadeAvatar` does. The type promises a face
 * for every text, but an unknown id gives undefined, and a name such as "toString" gives what
 * every plain object inherits. That is why `isPremadeAvatarId` asks with `Object.hasOwn` before
 * the lookup.
 */
export const PREMADE_AVATARS: Readonly<Record<string, PremadeAvatar>> = Object.fromEntries(
  PREMADE_AVATAR_LIST.map((avatar) => [avatar.id, avatar]),
);
