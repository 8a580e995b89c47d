/*
 * Checks how chips and banner slides from the content service are brought to one shape, whichever
 * field names they arrive with.
 */
import { normalizeCmsBannerSlide, normalizeCmsChip } from './cmsContent';

test.each([
  [
    'older names',
    { topicSlug: 'ipl', icon_url: ' https://i.test/a.png ', icon_kind: 'url', label: 'IPL' },
    { tagSlug: 'ipl', iconUrl: 'https://i.test/a.png', iconKind: 'url', emoji: null, label: 'IPL' },
  ],
  [
    'a blank icon beside an emoji',
    { icon_url: ' ', emoji: '🏏 ' },
    { iconUrl: null, iconKind: 'emoji', emoji: '🏏 ' },
  ],
  ['an unknown kind', { iconKind: 'image', iconUrl: 'u' }, { iconUrl: 'u', iconKind: 'url', emoji: null }],
  ['nothing to draw', { emoji: ' ' }, { iconUrl: null, emoji: ' ' }],
])('chip with %s', (_case, chip, normalized) => {
  // `toEqual` ignores undefined fields, so rows may leave out `tagSlug` or `iconKind`. The emoji
  // keeps its spaces; trimming only decides whether it counts as an icon.
  expect(normalizeCmsChip(chip)).toEqual(normalized);
});

test('a slide takes the older path, and stays the same object when it has its own', () => {
  const slide = { openPath: '/wallet', title: 'Add money' };
  expect(normalizeCmsBannerSlide(slide)).toBe(slide);
  expect(normalizeCmsBannerSlide({ path: '/events', title: 'T' })).toEqual({
    path: '/events',
    title: 'T',
    openPath: '/events',
  });
  // A missing path becomes null, which differs from undefined, so even an empty slide is copied.
  expect(normalizeCmsBannerSlide({})).toEqual({ openPath: null });
});
