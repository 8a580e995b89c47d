import { useLayoutEffect, useRef, useState } from 'react';
import { type Text as TextElement, useWindowDimensions } from 'react-native';

import { useStableCallback } from '@/core/useStableCallback';
import { useTheme } from '@/theme/theme';
import { LETTER_ROOM, Text } from '@/ui/primitives';

import type { FitLineProps } from './FitLine';

/** Browsers don't shrink letters by themselves. */
export function FitLine({ smallest = 0.6, variant, fontSize, style, children, ...props }: FitLineProps) {
  const { textVariants } = useTheme();
  const fullSize = fontSize ?? textVariants[variant].fontSize ?? 0;
  const { width } = useWindowDimensions();
  const line = useRef<TextElement>(null);
  const measured = `${children} ${width} ${fullSize}`;
  const [fit, setFit] = useState({ measured, share: 1 });
  const share = fit.measured === measured ? fit.share : 1;

  const shrink = useStableCallback(() => {
    const element = line.current as unknown as HTMLElement;
    const text = document.createRange();
    text.selectNodeContents(element);
    // To a part of a pixel: that much too long, and a browser already cuts the end off.
    const letters = text.getBoundingClientRect().width;
    const room = element.getBoundingClientRect().width;
    if (letters - room < 0.01) return; // equal widths, too, differ by a hair while something scales the line
    setFit({ measured, share: Math.max(smallest, (0.99 * share * room) / letters) });
  });
  useLayoutEffect(shrink, [shrink, measured, smallest]);

  return (
    <Text
      {...props}
      ref={line}
      variant={variant}
      fontSize={fullSize * share}
      numberOfLines={1}
      onLayout={shrink} // a neighbour that comes later takes some of the room
      style={[LETTER_ROOM.style, style]}
    >
      {children}
    </Text>
  );
}
