/*
 * Draws a round button that widens into a text field and back. It keeps neither the text nor the
 * open state: presses and edits go out through the callbacks, and nothing changes until the parent
 * hands back new props. A change of open sets one animated value moving between 0 and 1, from
 * which the width, the gap beside the field and the opacity of its contents are worked out. The
 * width also needs the room there is, which the outer view reports when it is laid out.
 */
import { memo, useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, TextInput, View } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { FEED_FILTER_CHIP_HEIGHT } from '@/features/feed/FeedFilterChips';
import { useMotionDuration } from '@/theme/motion';
import { useRs, useTheme } from '@/theme/theme';
import { Icon } from '@/ui/primitives';

interface Props {
  /** Placeholder and name of the field. */
  label: string;
  open: boolean;
  text: string;
  onOpen: () => void;
  onChangeText: (text: string) => void;
  onSubmit: () => void;
  onClose: () => void;
}

const ICON = 18;
/** Keeps the chips off the closed button. */
const HALO = 8;
const MAX_LENGTH = 64;

/** A round button at the end of the chip row, which opens over the chips into a text field. */
export const FeedTeamSearch = memo(function FeedTeamSearch({
  label,
  open,
  text,
  onOpen,
  onChangeText,
  onSubmit,
  onClose,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { colors, textVariants, spacing } = useTheme();
  const diameter = rs(FEED_FILTER_CHIP_HEIGHT);
  const duration = useMotionDuration();
  const slotWidth = useSharedValue(0);
  // Begins at the end that fits open, so a field that is mounted open stands there at once instead
  // of growing.
  const progress = useSharedValue(open ? 1 : 0);
  useEffect(() => {
    const easing = Easing.out(Easing.cubic);
    // With ReduceMotion.Never the length rests on useMotionDuration alone; Reanimated doesn't look
    // at the system setting a second time here.
    progress.set(withTiming(open ? 1 : 0, { duration, easing, reduceMotion: ReduceMotion.Never }));
  }, [open, duration, progress]);

  // Grows from the circle to the whole slot: with a diameter of 36 and a slot of 300, halfway
  // gives 36 + 0.5 * 264 = 168. Before the first layout slotWidth is 0, and Math.max then keeps
  // the circle's width instead of letting the field shrink.
  const fieldStyle = useAnimatedStyle(() => {
    const openWidth = Math.max(slotWidth.get(), diameter);
    return { width: diameter + progress.get() * (openWidth - diameter) };
  });
  // Goes from 8 when closed through 4 halfway to 0 when open, so that the open field can take the
  // slot's full width.
  const haloStyle = useAnimatedStyle(() => ({ paddingLeft: HALO * (1 - progress.get()) }));
  // Only the open row wears this. On closing, that row is replaced by the button at once, and just
  // the width and the gap run back.
  const rowStyle = useAnimatedStyle(() => ({ opacity: progress.get() }));
  // Centres the icon in the closed circle; the 2 is the border on both sides. A diameter of 36
  // gives (36 - 2 - 18) / 2 = 8. Both states use the same inset, so the icon keeps its distance
  // from the left edge.
  const inset = (diameter - 2 - ICON) / 2;
  const { fontFamily, fontSize } = textVariants.body; // a line height would cut tall letters off

  return (
    <View onLayout={({ nativeEvent }) => slotWidth.set(nativeEvent.layout.width)} style={styles.slot}>
      <Animated.View style={[{ backgroundColor: colors.surfacePage }, haloStyle]}>
        <Animated.View
          style={[
            {
              height: diameter,
              borderRadius: diameter / 2,
              borderWidth: 1,
              borderColor: colors.surfaceCard,
              backgroundColor: colors.surfaceInput,
              overflow: 'hidden',
            },
            fieldStyle,
          ]}
        >
          {open ? (
            <Animated.View
              style={[
                {
                  flex: 1,
                  flexDirection: 'row',
                  alignItems: 'center',
                  gap: spacing.space2,
                  paddingLeft: inset,
                },
                rowStyle,
              ]}
            >
              <Icon name="search" size={ICON} color="textSecondary" />
              <TextInput
                testID="feed-team-search"
                autoFocus
                value={text}
                onChangeText={onChangeText}
                onSubmitEditing={onSubmit}
                onBlur={() => {
                  // Losing the focus closes only a blank field. One with a text stays, so the user
                  // still sees what the page is searched for.
                  if (!text.trim()) onClose();
                }}
                placeholder={label}
                placeholderTextColor={colors.textPlaceholder}
                aria-label={label}
                maxLength={MAX_LENGTH}
                autoCapitalize="none"
                autoCorrect={false}
                returnKeyType="search"
                style={{
                  flex: 1,
                  minWidth: 0,
                  height: '100%',
                  paddingVertical: 0,
                  fontFamily,
                  fontSize,
                  color: colors.textPrimary,
                  outlineStyle: 'solid',
                  outlineWidth: 0, // hides the browser's own; the caret shows where one types
                }}
              />
              <Pressable
                role="button"
                aria-label={t('topic.closeSearch')}
                hitSlop={8}
                onPress={onClose}
                style={{ paddingRight: inset }}
              >
                <Icon name="close" size={ICON} color="textSecondary" />
              </Pressable>
            </Animated.View>
          ) : (
            <Pressable
              role="button"
              aria-label={label}
              onPress={onOpen}
              style={{ flex: 1, justifyContent: 'center', paddingLeft: inset }}
            >
              <Icon name="search" size={ICON} color="textSecondary" />
            </Pressable>
          )}
        </Animated.View>
      </Animated.View>
    </View>
  );
});

/**
 * The field sits at the right end and so grows to the left. With box-none the slot itself takes no
 * touches, and those on its empty part reach what lies beneath.
 */
const styles = StyleSheet.create({
  slot: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end', pointerEvents: 'box-none' },
});
