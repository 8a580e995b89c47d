/*
 * Draws the app's logo as a square of the asked size. The variant and the app's appearance settle
 * on dark or light, and that one choice picks both the branding's address and the built-in drawing
 * handed to `Picture` as its fallback. Both drawings share one pair of shapes and differ in colour
 * alone.
 */
import Svg, { Path } from 'react-native-svg';

import { BUILD_BRANDING } from '@/theme/branding';
import { useIsDarkAppearance } from '@/theme/theme';

import { Picture } from '../Picture';

interface MarkProps {
  size?: number;
  accessibilityLabel?: string;
}

/**
 * Triangles in the 100 by 100 view box: the rear one has its peak at (40, 22) and its foot from 14
 * to 70. The front foot runs from 32 to 86, so the front has to be drawn second to cover the
 * overlap.
 */
const MOUNTAINS = { rear: 'M40 22 70 82H14Z', front: 'M60 38 86 82H32Z' };

function Mountains({
  size = 22,
  accessibilityLabel,
  rear,
  front,
}: MarkProps & Record<'rear' | 'front', string>) {
  return (
    <Svg width={size} height={size} viewBox="0 0 100 100" role="img" aria-label={accessibilityLabel}>
      <Path d={MOUNTAINS.rear} fill={rear} />
      <Path d={MOUNTAINS.front} fill={front} />
    </Svg>
  );
}

export const SvgVelunMountainLightMark = (props: MarkProps) => (
  <Mountains {...props} rear="#A8C2F4" front="#1F4FD1" />
);
export const SvgVelunMountainDarkMark = (props: MarkProps) => (
  <Mountains {...props} rear="#3B5FA8" front="#4F86FF" />
);

interface Props extends MarkProps {
  /** "auto" follows the app's appearance. */
  variant?: 'auto' | 'light' | 'dark';
}

/** The app's logo: that of the build's branding, else the built-in drawing. */
export function VelunMark({
  size = 22,
  accessibilityLabel = BUILD_BRANDING.appName ?? 'Logo',
  variant = 'auto',
}: Props) {
  // Read even for a fixed variant, since a hook may not be called conditionally.
  const darkApp = useIsDarkAppearance();
  const dark = variant === 'auto' ? darkApp : variant === 'dark';
  const { logoLightUrl, logoDarkUrl } = BUILD_BRANDING;
  const Mark = dark ? SvgVelunMountainDarkMark : SvgVelunMountainLightMark;
  return (
    <Picture
      uri={dark ? (logoDarkUrl ?? logoLightUrl) : logoLightUrl}
      label={accessibilityLabel}
      fit="contain"
      style={{ width: size, height: size }}
      fallback={<Mark size={size} accessibilityLabel={accessibilityLabel} />}
    />
  );
}
