/*
 * Draws one pressable line of a menu: an optional icon, the label, whatever the caller adds, and a
 * check if it is selected. It holds no state, so the caller has to pass the new selection after a
 * press. How the selection is announced depends on the platform.
 */
import type { ReactNode } from 'react';
import { Platform, Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  label: string;
  icon?: IconName;
  selected?: boolean;
  /** Makes something new. */
  accent?: boolean;
  /** Stands at the row's end. */
  children?: ReactNode;
  onPress: () => void;
}

/** Browsers know no menu item as selected. */
const selectedItem = (on: boolean) =>
  Platform.OS === 'web' ? { 'aria-current': on || undefined } : { 'aria-selected': on };

/** One line of a drop-down menu. */
export function MenuRow({ label, icon, selected = false, accent = false, children, onPress }: Props) {
  const rs = useRs();
  // For the label alone: the icon of a row without accent is drawn in the weaker secondary colour.
  const ink = accent ? 'brand600' : 'textPrimary';
  // The aria-label stands for the whole row, so screen readers don't get the children's text, such
  // as a count, as part of its name. What pressOnSpace returns is spread last and would win over
  // an earlier prop of the same name.
  return (
    <Pressable
      role="menuitem"
      aria-label={label}
      {...selectedItem(selected)}
      onPress={onPress}
      {...pressOnSpace(onPress)}
    >
      {({ pressed }) => (
        <Box
          flexDirection="row"
          alignItems="center"
          gap="space2"
          paddingHorizontal="space3"
          minHeight={44}
          backgroundColor={pressed ? 'surfaceInput' : undefined}
        >
          {icon && <Icon name={icon} size={rs(16)} color={accent ? 'brand600' : 'textSecondary'} />}
          <Text
            variant={selected || accent ? 'labelStrong' : 'label'}
            color={ink}
            flex={1}
            {...LETTER_ROOM}
            numberOfLines={1}
          >
            {label}
          </Text>
          {children}
          {selected && <Icon name="check" size={rs(16)} stroke={2} color="brand600" />}
        </Box>
      )}
    </Pressable>
  );
}
