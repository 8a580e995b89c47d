import { pick, readOneOf, readTextOrNull, type UnknownRecord } from './read';

/** The explore home screen, among the screens that the content service publishes. */
export const MOBILE_HOME_SCREEN_KEY = 'mobile_home';
export const CMS_SCREEN_KEYS = [MOBILE_HOME_SCREEN_KEY] as const;

/** A category chip of a published screen, with all that the server sent along. */
export interface CmsChip extends UnknownRecord {
  tagSlug?: string;
  iconUrl: string | null;
  iconKind?: 'url' | 'emoji';
  emoji: string | null;
}

const ICON_KINDS = ['url', 'emoji'] as const;

/** Reads the older field names too, and leaves them out of the result. */
export function normalizeCmsChip(chip: UnknownRecord): CmsChip {
  const { topicSlug: _topicSlug, icon_url: _iconUrl, icon_kind: _iconKind, ...fields } = chip;
  const iconUrl = readTextOrNull(pick(chip, 'iconUrl', 'icon_url'));
  const emoji = typeof chip.emoji === 'string' ? chip.emoji : null;
  const shownKind: CmsChip['iconKind'] = iconUrl ? 'url' : emoji?.trim() ? 'emoji' : undefined;
  return {
    ...fields,
    tagSlug: readTextOrNull(pick(chip, 'tagSlug', 'topicSlug')) ?? undefined,
    iconUrl,
    iconKind: readOneOf(pick(chip, 'iconKind', 'icon_kind'), ICON_KINDS, shownKind),
    emoji,
  };
}

export interface CmsBannerSlide extends UnknownRecord {
  openPath: string | null;
}

/** The very same slide when it names its path already. */
export function normalizeCmsBannerSlide(slide: UnknownRecord): CmsBannerSlide {
  const openPath = readTextOrNull(pick(slide, 'openPath', 'path'));
  return openPath === slide.openPath ? (slide as CmsBannerSlide) : { ...slide, openPath };
}
