/*
 * Shows the design tokens as samples: colors, type, spacing, radii, icons, a card and buttons.
 * Lists of token names at the top drive the rows, and FoundationsContent looks each name up when
 * it renders. Most values come from the theme in use, but the appearance cards read the raw
 * palette, so Light and Dark can be seen together whichever one the app is in. FoundationsSmoke
 * wraps the same content in a scrolling page, or returns it bare for a parent that has its own.
 */
import { ScrollView } from 'react-native';

import { type ColorToken, darkPaletteOverrides, palette } from '@/theme/palette';
import { type Theme, useTheme } from '@/theme/theme';
import { fontFamilies } from '@/theme/typography';
import { Button } from '@/ui/buttons/Button';
import { iconNames } from '@/ui/iconGlyphs';
import { Box, Card, Icon, Text } from '@/ui/primitives';

import { Samples } from './GallerySection';

/**
 * Here "as const" keeps the literal names for the lookup in colors, and "satisfies" makes a name
 * that is no color token a type error.
 */
const COLORS = [
  'brand600',
  'yes500',
  'no500',
  'actionYes500',
  'actionNo500',
  'warning500',
  'neutral900',
  'surfacePage',
  'surfaceCard',
] as const satisfies ColorToken[];

/**
 * Dark lists just its differences from the palette, and Light has none, so its empty object lets
 * every lookup fall back to the base value.
 */
const APPEARANCES: readonly { name: string; overrides: Partial<Record<keyof typeof palette, string>> }[] = [
  { name: 'Light', overrides: {} },
  { name: 'Dark', overrides: darkPaletteOverrides },
];
/**
 * These names are looked up in the overrides first and then in the palette. If Dark overrides
 * neutral0 but not brand600, its card shows the dark neutral0 beside the base brand600.
 */
const APPEARANCE_COLORS = ['brand600', 'secondary600', 'neutral0', 'neutral100', 'neutral900'] as const;
/**
 * Each face name is the font, the label and the React key of its sample, so the three have to
 * differ. They are repeated in both appearance cards.
 */
const FACES = [fontFamilies.regular, fontFamilies.semiBold, fontFamilies.bold];

/**
 * A variant added to the theme does not appear by itself: the type check refuses unknown names but
 * does not ask for missing ones.
 */
const TYPE = [
  'display',
  'h1',
  'h2',
  'h3',
  'body',
  'bodyStrong',
  'label',
  'labelStrong',
  'caption',
  'captionStrong',
  'micro',
  'microBold',
  'meta',
  'metaStrong',
  'footnote',
  'amountMd',
  'displayAmount',
  'numericXl',
  'sectionOverline',
  'navLabel',
] as const satisfies (keyof Theme['textVariants'])[];

/**
 * The bar's width and the number beside it are both read from the theme's spacing, so the label
 * cannot drift from what is drawn.
 */
const SPACING = ['space1', 'space2', 'space3', 'space4', 'space6', 'space8'] as const;
/**
 * Passed as token names, not numbers, since Box resolves borderRadius through the theme.
 */
const RADII = ['sm', 'md', 'lg', 'xl'] as const;

/**
 * The color goes in through style because it is a finished color string; the backgroundColor prop
 * expects a token name, which could not show a dark value while the light theme is active.
 */
function Swatch({ name, color, size }: { name: string; color: string; size: number }) {
  return (
    <Box gap="space1">
      <Box
        width={size}
        height={size}
        borderRadius="md"
        borderWidth={1}
        borderColor="borderDefault"
        style={{ backgroundColor: color }}
      />
      <Text variant="micro">{name}</Text>
    </Box>
  );
}

/** The design tokens: what every component is made of. */
export function FoundationsContent() {
  // Taken from the hook and not from an import, so the color row and the spacing bars follow a
  // change of theme.
  const { colors, spacing } = useTheme();
  return (
    <Box gap="space4">
      <Text variant="label">Colors</Text>
      <Samples>
        {COLORS.map((name) => (
          <Swatch key={name} name={name} color={colors[name]} size={48} />
        ))}
      </Samples>

      <Text variant="label">Appearance Swatches</Text>
      <Text variant="caption">Light and Dark (charcoal primary + gray secondary)</Text>
      {APPEARANCES.map(({ name, overrides }) => (
        <Card key={name} gap="space2">
          <Text variant="bodyStrong">{name}</Text>
          <Samples>
            {APPEARANCE_COLORS.map((key) => (
              <Swatch key={key} name={key} color={overrides[key] ?? palette[key]} size={40} />
            ))}
          </Samples>
          {FACES.map((face) => (
            <Text key={face} variant="caption" fontFamily={face}>
              {face} — Sample
            </Text>
          ))}
        </Card>
      ))}

      <Text variant="label">Typography</Text>
      {TYPE.map((variant) => (
        <Text key={variant} variant={variant}>
          {variant} — The quick brown fox
        </Text>
      ))}
      <Text variant="bodyStrong" fontVariant={['tabular-nums']}>
        Tabular: ₹ 2,450.00
      </Text>

      <Text variant="label">Spacing</Text>
      {SPACING.map((key) => (
        <Box key={key} flexDirection="row" alignItems="center" gap="space2">
          <Text variant="caption" width={56}>
            {key}
          </Text>
          <Box width={spacing[key]} height={14} borderRadius="sm" backgroundColor="brand600" />
          <Text variant="caption">{spacing[key]}px</Text>
        </Box>
      ))}

      <Text variant="label">Radius</Text>
      <Box flexDirection="row" gap="space2">
        {RADII.map((key) => (
          <Box key={key} width={64} height={48} borderRadius={key} backgroundColor="brand500" />
        ))}
      </Box>

      <Text variant="label">Iconography</Text>
      <Text variant="caption">Lucide — 24 × 24 grid, 1.75 stroke</Text>
      <Card flexDirection="row" flexWrap="wrap">
        {iconNames.map((name) => (
          <Box
            key={name}
            flexDirection="row"
            alignItems="center"
            gap="space2"
            flexGrow={1}
            flexBasis="45%"
            padding="space2"
            borderRadius="md"
          >
            <Icon name={name} size={20} />
            <Text variant="caption">{name}</Text>
          </Box>
        ))}
      </Card>

      <Card variant="elevated">
        <Text variant="bodyStrong">Elevated card</Text>
        <Text variant="caption">borderRadius lg · elev1 shadow</Text>
      </Card>

      <Text variant="label">Buttons</Text>
      <Samples>
        <Button title="Primary" variant="primary" />
        <Button title="Secondary" variant="secondary" />
        <Button title="Ghost" variant="ghost" />
      </Samples>
    </Box>
  );
}

/** The tokens alone, as a page or inside another. */
export function FoundationsSmoke({ embedded = false }: { embedded?: boolean }) {
  // Leaves out the ScrollView, the page padding and the heading, so that the page around it does
  // the scrolling and no vertical scroller is nested in another.
  if (embedded) return <FoundationsContent />;
  // Both flexGrow values are needed: the first lets the scroll content fill the screen, the second
  // stretches the Box within it, so the page color reaches the bottom even when the content is
  // short.
  return (
    <ScrollView contentContainerStyle={{ flexGrow: 1 }}>
      <Box
        flexGrow={1}
        gap="space4"
        paddingHorizontal="pageGutter"
        paddingBottom="pageGutter"
        paddingTop="space6"
        backgroundColor="surfacePage"
      >
        <Text variant="h2">Design foundations</Text>
        <Text variant="caption">Design system components — mirrors tokens</Text>
        <FoundationsContent />
      </Box>
    </ScrollView>
  );
}
