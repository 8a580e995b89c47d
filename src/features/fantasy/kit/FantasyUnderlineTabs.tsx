/*
 * Renders a row of equally wide tabs and reports presses through onSelect. It keeps no state: the
 * caller passes the new key back as active, and until then the underline stays where it was. An
 * active key that matches no tab leaves them all without an underline.
 */
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { pressOnSpace } from '@/ui/buttons/pressOnSpace';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props<Key extends string> {
  /**
   * Keys must differ, as they are both the React keys and what active is compared with.
   */
  tabs: readonly { key: Key; label: string }[];
  active: Key;
  /** Also told of a press on the active tab. */
  onSelect: (key: Key) => void;
}

/** Tabs that share the width, the chosen one underlined. */
export function FantasyUnderlineTabs<Key extends string>({ tabs, active, onSelect }: Props<Key>) {
  const rs = useRs();
  return (
    <Box
      role="tablist"
      flexDirection="row"
      borderBottomWidth={1}
      borderColor="borderDefault"
      backgroundColor="surfaceCard"
    >
      {tabs.map(({ key, label }) => {
        // The bar below the label is drawn for unselected tabs too, in transparent, so the labels
        // don't shift when the choice moves.
        const selected = key === active;
        // One handler for the press and for pressOnSpace, so both do the same.
        const select = () => onSelect(key);
        return (
          <Pressable
            key={key}
            role="tab"
            aria-selected={selected}
            onPress={select}
            {...pressOnSpace(select)}
            style={{ flex: 1, minWidth: 0 }}
          >
            <Box minHeight={rs(44)} alignItems="center" justifyContent="center" paddingHorizontal="space1">
              <Text
                variant="labelStrong"
                color={selected ? 'textPrimary' : 'textSecondary'}
                {...LETTER_ROOM}
                numberOfLines={1}
                maxFontSizeMultiplier={1.1} // three of them share the width of a small phone
                fontVariant={['tabular-nums']}
              >
                {label}
              </Text>
            </Box>
            <Box height={rs(2)} backgroundColor={selected ? 'brand600' : 'transparent'} />
          </Pressable>
        );
      })}
    </Box>
  );
}
