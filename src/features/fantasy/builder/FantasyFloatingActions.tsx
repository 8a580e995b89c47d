/*
 * Floats two buttons, and a note above them when there is one, over the bottom of the box that
 * holds it. The container is placed absolutely and lets touches through, so the rows beside the
 * buttons can still be pressed and scrolled. Its height is measured at layout and handed to the
 * toast hook, so a note that comes or goes reports a new height by itself.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRs, useTheme } from '@/theme/theme';
import { useToastsAboveFooter } from '@/ui/frames/useToastsAboveFooter';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  /** Another step lies over them. */
  covered: boolean;
  /**
   * Null or an empty string draws no note.
   */
  note: string | null;
  /**
   * Labels are shown in capitals but spoken as they are passed in.
   */
  previewLabel: string;
  previewDisabled: boolean;
  onPreview: () => void;
  nextLabel: string;
  nextDisabled: boolean;
  onNext: () => void;
}

/** Where to go from the list, over its last rows, and what still stands in the way. */
export function FantasyFloatingActions({ covered, note, ...actions }: Props) {
  const rs = useRs();
  const { colors, shadows, spacing } = useTheme();
  const { bottom } = useSafeAreaInsets();
  // What it is given is the measured height without the top padding, where there is only the fade,
  // plus the safe area at the bottom, which the padding here does not contain. A height of 120
  // with a padding of 24 and an inset of 34 gives 120 - 24 + 34 = 130. Whoever changes paddingTop
  // must change the subtraction with it.
  const setHeight = useToastsAboveFooter(covered);
  return (
    <Box
      position="absolute"
      left={0}
      right={0}
      bottom={0}
      alignItems="center"
      gap="space2"
      paddingTop="space6"
      paddingHorizontal="space4"
      pointerEvents="box-none"
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height - spacing.space6 + bottom)}
      style={{ paddingBottom: rs(12) }}
    >
      {/* The list fades out below them, or names would show through a button that waits. */}
      <LinearGradient
        colors={[`${colors.surfacePage}00`, colors.surfacePage]}
        locations={[0, 0.55]}
        style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}
      />
      {note && (
        <Box
          role="status"
          accessibilityLiveRegion="polite"
          paddingHorizontal="space3"
          paddingVertical="space2"
          borderRadius="full"
          borderWidth={1}
          borderColor="warning500"
          backgroundColor="warning50"
          pointerEvents="none"
          style={shadows.elev2}
        >
          <Text variant="captionStrong" color="warning700" textAlign="center">
            {note}
          </Text>
        </Box>
      )}
      <Box flexDirection="row" gap="space3" pointerEvents="box-none">
        <Action
          icon="eye"
          label={actions.previewLabel}
          disabled={actions.previewDisabled}
          onPress={actions.onPreview}
        />
        <Action label={actions.nextLabel} disabled={actions.nextDisabled} onPress={actions.onNext} isMain />
      </Box>
    </Box>
  );
}

interface ActionProps {
  /**
   * Left out, the label stands alone.
   */
  icon?: IconName;
  label: string;
  disabled: boolean;
  onPress: () => void;
  /**
   * Picks the brand fill; the other button gets the dark one.
   */
  isMain?: boolean;
}

/**
 * Being disabled outweighs being pressed: the opacity is 0.5 when disabled, else 0.85 under the
 * finger, else 1. The disabled prop stops the press, and aria-disabled tells a screen reader why
 * nothing happens.
 */
function Action({ icon, label, disabled, onPress, isMain = false }: ActionProps) {
  const rs = useRs();
  const { shadows } = useTheme();
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => ({ opacity: disabled ? 0.5 : pressed ? 0.85 : 1 })}
    >
      <Box
        flexDirection="row"
        alignItems="center"
        justifyContent="center"
        gap="space2"
        minHeight={rs(44)}
        minWidth={rs(120)}
        paddingHorizontal="space4"
        borderRadius="full"
        backgroundColor={isMain ? 'brand600' : 'rankChipDarkBg'}
        style={shadows.elev2}
      >
        {icon && <Icon name={icon} size={rs(16)} stroke={2} color="textOnMedia" />}
        <Text variant="labelStrong" color="textOnMedia" {...LETTER_ROOM} numberOfLines={1}>
          {label.toUpperCase()}
        </Text>
      </Box>
    </Pressable>
  );
}
