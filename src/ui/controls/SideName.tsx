import type { ComponentProps } from 'react';

import { LETTER_ROOM, Text } from '../primitives';

interface Props extends Omit<ComponentProps<typeof Text>, 'children' | 'numberOfLines'> {
  fontSize?: number;
  lineHeight?: number;
  /** How many letters of full size a line surely holds, on the narrowest phone. */
  lineLetters: number;
  /** The largest share of the full size at which two lines have room. */
  mostOfTwo?: number;
  /** The name of the other side, on the button next to it: letters of two sizes would look as if one side counted more. */
  beside?: string;
  children: string;
}

const SMALLEST = 0.7;
/** Of two lines; the rest is lost where the first one breaks. */
const FILLED = 1.7;

/** The name of a side on its button. A long one takes two lines, of smaller letters if need be: a number must not be cut. */
export function SideName({
  fontSize = 14,
  lineHeight = 20,
  lineLetters,
  mostOfTwo = 1,
  beside = '',
  children,
  style,
  ...look
}: Props) {
  const shareFor = (name: string) => {
    if (name.length <= lineLetters) return 1;
    const longestWord = Math.max(...name.split(' ').map(({ length }) => length));
    const fits = Math.min(mostOfTwo, lineLetters / longestWord, (FILLED * lineLetters) / name.length);
    return Math.max(SMALLEST, fits);
  };
  const share = Math.min(shareFor(children), shareFor(beside));
  return (
    <Text
      {...look}
      fontSize={fontSize * share}
      lineHeight={lineHeight * share}
      numberOfLines={children.length > lineLetters ? 2 : 1}
      style={[LETTER_ROOM.style, style]}
    >
      {children}
    </Text>
  );
}
