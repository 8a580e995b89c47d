/*
 * Draws the top row of a sheet: an optional icon, the title, an optional extra and a close button.
 * The title takes its id from `SheetTitleContext`, to which `SheetContent` points
 * `aria-labelledby`, so the heading's text names the dialog unless the sheet was given a name of
 * its own.
 */
import { type ReactNode, use } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';
import Animated from 'react-native-reanimated';

import { useRs, useTheme } from '@/theme/theme';

import { Reach } from '../buttons/Reach';
import { usePressFade } from '../buttons/pressFeedback';
import type { IconName } from '../iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '../primitives';
import { SheetTitleContext } from './SheetContent';

/**
 * Made once, outside the component: a new type at each render would mount the button afresh and
 * lose a press under way.
 */
const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

interface Props {
  /**
   * Kept to one line; it takes the width that the other parts leave, and a longer one is cut.
   */
  title: string;
  /** Before the title. */
  icon?: IconName;
  /** At the right end. */
  aside?: ReactNode;
  /** Without it there is no close button. */
  onClose?: () => void;
  closeAccessibilityLabel?: string;
  /**
   * Goes to the button as it is, while the button's own size passes through `rs`.
   */
  hitSlop?: number;
}

/** The title row of a sheet. */
export function SheetHeader({ title, icon, aside, onClose, closeAccessibilityLabel, hitSlop = 8 }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const rs = useRs();
  // What is left in `press` is spread after `onPress`, so an `onPress` in it would replace
  // `onClose`.
  const { animatedStyle, ...press } = usePressFade(0.85);
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      justifyContent="space-between"
      gap="space3"
      paddingTop="space1"
      paddingBottom="space3"
      borderBottomWidth={1}
      borderColor="neutral100"
    >
      {icon && <Icon name={icon} size={rs(20)} color="brand600" />}
      <Text
        id={use(SheetTitleContext)}
        variant="h3"
        role="heading"
        flex={1}
        {...LETTER_ROOM}
        numberOfLines={1}
      >
        {title}
      </Text>
      {aside}
      {onClose && (
        <AnimatedPressable
          role="button"
          aria-label={closeAccessibilityLabel ?? t('common.closeSheet')}
          hitSlop={hitSlop}
          onPress={onClose}
          {...press}
          style={[
            {
              alignItems: 'center',
              justifyContent: 'center',
              width: rs(32),
              height: rs(32),
              borderRadius: rs(16),
              borderWidth: 1,
              borderColor: colors.neutral100,
              backgroundColor: colors.neutral50,
            },
            animatedStyle,
          ]}
        >
          <Reach />
          <Icon name="close" size={rs(16)} stroke={1.75} color="textBody" />
        </AnimatedPressable>
      )}
    </Box>
  );
}
