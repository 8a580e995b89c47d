import { useState } from 'react';
import { Pressable } from 'react-native';

import { LETTER_ROOM, Text } from '@/ui/primitives';

const REACH = 8; // above and below the letters, for the finger

/** One line of text; a tap shows the rest of it. */
export function ExpandableLine({ children }: { children: string }) {
  const [expanded, setExpanded] = useState(false);
  return (
    <Pressable
      role="button"
      aria-expanded={expanded}
      onPress={() => setExpanded(!expanded)}
      style={{ paddingVertical: REACH, marginVertical: -REACH }}
    >
      <Text variant="label" color="textSecondary" {...LETTER_ROOM} {...(!expanded && { numberOfLines: 1 })}>
        {children}
      </Text>
    </Pressable>
  );
}
