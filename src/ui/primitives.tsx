import {
  boxRestyleFunctions,
  type createBox,
  type createText,
  createVariant,
  type VariantProps,
} from '@shopify/restyle';
import { type ComponentProps, type ComponentType, memo } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ColorToken } from '@/theme/palette';
import { type Theme, useTheme } from '@/theme/theme';

import { createThemed } from './createThemed';
import { FittedText } from './FittedText';
import { iconGlyphs, type IconName } from './iconGlyphs';

/** A view whose spacing, colours and corners are token names. */
export const Box = createThemed(boxRestyleFunctions as never) as ReturnType<typeof createBox<Theme>>;

/**
 * All text of the app. A `fontWeight` is no choice: each weight is a `fontFamily` of its own, and beside one
 * Android would fall back to the system's face.
 */
export const Text = FittedText as ComponentType<
  Omit<ComponentProps<ReturnType<typeof createText<Theme>>>, 'fontWeight'>
>;

// Variant and box properties in one component, so that a card's own padding wins over the variant's.
export const Card = createThemed<VariantProps<Theme, 'cardVariants'> & ComponentProps<typeof Box>, Theme>([
  createVariant<Theme, 'cardVariants'>({ themeKey: 'cardVariants' }),
  ...(boxRestyleFunctions as never[]),
]);

/**
 * Spread into a text of limited lines: Indian letters reach beyond tight lines and would be cut off at the
 * text's edge. Takes no room itself.
 */
export const LETTER_ROOM = { style: { paddingVertical: 2, marginVertical: -2 } };

const KEEP_SIZE = { flexShrink: 0 }; // beside a long text, browsers would squeeze the icon
const FILLED: IconName[] = ['bookmarkOn', 'megaphone'];

interface IconProps {
  name: IconName;
  /** Drawn as given; callers scale it. */
  size?: number;
  stroke?: number;
  color?: ColorToken;
}

export const Icon = memo(function Icon({ name, size = 24, stroke = 1.75, color = 'textBody' }: IconProps) {
  const ink = useTheme().colors[color];
  const Glyph = iconGlyphs[name];
  return (
    <Glyph
      size={size}
      strokeWidth={stroke}
      color={ink}
      fill={FILLED.includes(name) ? ink : 'none'}
      style={KEEP_SIZE}
    />
  );
});

/** Paints the area under the system's status bar, above the content that scrolls there. */
export function StatusBarChrome({
  backgroundColor = 'surfaceCard',
  fillColor,
}: {
  backgroundColor?: ColorToken;
  /** A colour value, for a fill that is no token. */
  fillColor?: string;
}) {
  const { colors } = useTheme();
  const height = useSafeAreaInsets().top;
  if (height <= 0) return null;
  return (
    <View
      style={{
        position: 'absolute',
        top: 0,
        left: 0,
        right: 0,
        height,
        zIndex: 20,
        backgroundColor: fillColor ?? colors[backgroundColor],
      }}
    />
  );
}
