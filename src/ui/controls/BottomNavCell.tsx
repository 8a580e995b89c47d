import type { ReactNode } from 'react';
import { Platform, Pressable } from 'react-native';

import { useRs } from '@/theme/theme';

import type { IconName } from '../iconGlyphs';
import { Icon, LETTER_ROOM, Text } from '../primitives';

interface Props {
  label: string;
  icon: IconName | null;
  chosen: boolean;
  onPress: () => void;
  /** In place of the icon. */
  children?: ReactNode;
}

/** One of the tabs at the foot of the screen. */
export function BottomNavCell({ label, icon, chosen, onPress, children }: Props) {
  const rs = useRs();
  const ink = chosen ? 'brand600' : 'textSecondary';
  return (
    <Pressable
      role="button"
      {...(Platform.OS === 'web'
        ? { 'aria-current': chosen } // with the visible text for its name
        : { 'aria-selected': chosen, 'aria-label': label })}
      onPress={onPress}
      style={{
        flex: 1,
        alignItems: 'center',
        justifyContent: 'flex-end',
        gap: rs(2),
        paddingBottom: rs(6),
      }}
    >
      {icon ? <Icon name={icon} size={rs(24)} stroke={chosen ? 2.25 : 2} color={ink} /> : children}
      <Text
        variant="navLabel"
        color={ink}
        {...LETTER_ROOM}
        flexShrink={0}
        numberOfLines={1}
        maxFontSizeMultiplier={1.2} // the bar doesn't grow with the letters
      >
        {label}
      </Text>
    </Pressable>
  );
}
