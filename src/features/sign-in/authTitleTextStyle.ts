import { scalePx } from '@/theme/layout';

const TALL_LETTERS_PX = 8; // the signs above and below Hindi letters

export function authTitleTextStyle(scale: number, language: string, variant: 'display' | 'h1') {
  const isHindi = language.startsWith('hi');
  const lineHeight = (variant === 'display' ? 36 : 34) + (isHindi ? TALL_LETTERS_PX : 0);
  // Spacing would tear the bar that joins Hindi letters.
  return { lineHeight: scalePx(lineHeight, scale), letterSpacing: isHindi ? 0 : -0.3 };
}
