import { useLayoutEffect, useRef, useState } from 'react';
import { type Text as TextElement, useWindowDimensions } from 'react-native';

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

  useLayoutEffect(() => {
    const element = line.current as unknown as HTMLElement;
    const { clientWidth: room, scrollWidth: letters } = element; // whole pixels, so one is left over
    if (letters > room) setFit({ measured, share: Math.max(smallest, (room - 1) / letters) });
  }, [measured, smallest]);

  return (
    <Text
      {...props}
      ref={line}
      variant={variant}
      fontSize={fullSize * share}
      numberOfLines={1}
      style={[LETTER_ROOM.style, style]}
    >
      {children}
    </Text>
  );
}
