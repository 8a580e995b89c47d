/*
 * Lays out a full screen as content with a header bar, or a lone back arrow, placed absolutely
 * over its top. Because the overlay takes no space in the layout, StackSubScreen works out a top
 * padding and gives it to whichever body it picks, a scroll view or a plain view. Safe-area insets
 * and the keyboard height become a margin below that body. HeaderBar reads the top inset again for
 * its own position, so both must keep starting from the same edge.
 */
import type { ReactElement, ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, type ScrollViewProps, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useSafeBack } from '@/navigation/useSafeBack';
import { useRs, useTheme } from '@/theme/theme';

import { useBannerRoom } from '../feedback/toastFloor';
import { Box, Icon, LETTER_ROOM, StatusBarChrome, Text } from '../primitives';
import { useTellDrawn } from './firstScreen';
import { useKeyboardHeight } from './useKeyboardHeight';

interface Props {
  title: string;
  subtitle?: string;
  children?: ReactNode;
  /** At the right end of the header. */
  rightAction?: ReactNode;
  /** Pull to refresh; only a screen that scrolls has it. */
  refreshControl?: ScrollViewProps['refreshControl'];
  /**
   * On unless set to false. The plain view used otherwise has no pull to refresh and no padding at
   * its end, so its children must handle scrolling and the room for banners themselves.
   */
  scroll?: boolean;
  /** Leaves the back arrow alone, floating over what the screen draws there itself. */
  hideHeader?: boolean;
  /**
   * Off unless asked for. It feeds both the keyboard height that is added to the bottom margin and
   * the scroll view's own inset adjustment.
   */
  avoidKeyboard?: boolean;
  /** In place of leaving the screen. */
  onBack?: () => void;
}

/** The frame of every screen that is pushed above the tabs. */
export function StackSubScreen({
  title,
  subtitle,
  children,
  rightAction,
  refreshControl,
  scroll = true,
  hideHeader = false,
  avoidKeyboard = false,
  onBack,
}: Props) {
  // Marks the first screen as drawn from a layout effect. Without it, useIsStartOver would wait
  // its 3000 ms instead of 700 ms after the drawing.
  useTellDrawn();
  const rs = useRs();
  const { top, bottom } = useSafeAreaInsets();
  const keyboardHeight = useKeyboardHeight(avoidKeyboard);
  // Goes into the padding at the end of the scrolled content, so the last item can be scrolled
  // clear of a banner while the scroll view itself keeps its size.
  const bannerRoom = useBannerRoom();
  // A fixed allowance, not a measurement: a change to the header's paddings or text sizes needs a
  // matching change here, or the header covers the start of the content. With a top inset of 24
  // and a scale of 1, content starts at 88 below the bar and at 66 below the lone arrow.
  const contentTop = top + rs(hideHeader ? 42 : 64);

  return (
    <Box flex={1} backgroundColor="surfacePage">
      <StatusBarChrome backgroundColor={hideHeader ? 'surfacePage' : 'surfaceCard'} />
      {/* Before the content, over which it lies: that is the order in which a keyboard goes through them. */}
      {hideHeader ? (
        <Box
          position="absolute"
          top={top}
          left={0}
          zIndex={10}
          paddingTop="space1"
          paddingHorizontal="space3"
        >
          <BackArrow />
        </Box>
      ) : (
        <HeaderBar title={title} subtitle={subtitle} rightAction={rightAction} onBack={onBack} />
      )}
      {scroll ? (
        <ScrollView
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          automaticallyAdjustKeyboardInsets={avoidKeyboard}
          refreshControl={refreshControl}
          style={{ flex: 1, marginBottom: bottom + keyboardHeight }}
          contentContainerStyle={{ flexGrow: 1, paddingTop: contentTop, paddingBottom: rs(24) + bannerRoom }}
        >
          {children}
        </ScrollView>
      ) : (
        <View style={{ flex: 1, paddingTop: contentTop, marginBottom: bottom + keyboardHeight }}>
          {children}
        </View>
      )}
    </Box>
  );
}

/**
 * Picked from Props so that the bar's types follow the screen's.
 */
type HeaderProps = Pick<Props, 'title' | 'subtitle' | 'rightAction' | 'onBack'>;

function HeaderBar({ title, subtitle, rightAction, onBack }: HeaderProps) {
  const rs = useRs();
  const { top } = useSafeAreaInsets();
  return (
    <Box
      position="absolute"
      top={top}
      left={0}
      right={0}
      zIndex={10}
      flexDirection="row"
      alignItems="center"
      gap="space1"
      paddingTop="space1"
      paddingHorizontal="space3"
      borderBottomWidth={1}
      borderColor="borderDefault"
      backgroundColor="surfaceCard"
      style={{ paddingBottom: rs(14) }}
    >
      <BackArrow onBack={onBack} />
      <Box flex={1} minWidth={0}>
        <Text variant="bodyStrong" role="heading" {...LETTER_ROOM} numberOfLines={1}>
          {title}
        </Text>
        {subtitle && (
          <Box marginTop="space1">
            <Text variant="meta" color="textSecondary" {...LETTER_ROOM} numberOfLines={1}>
              {subtitle}
            </Text>
          </Box>
        )}
      </Box>
      {Boolean(rightAction) && (
        // As high as the arrow: every title stands at the same place.
        <Box height={rs(38)} justifyContent="center">
          {rightAction}
        </Box>
      )}
    </Box>
  );
}

function BackArrow({ onBack }: Pick<Props, 'onBack'>): ReactElement {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  const rs = useRs();
  // Called even when onBack replaces it, since a hook must run on every render; the choice between
  // the two is made at the press handler.
  const goBack = useSafeBack();
  return (
    <Pressable
      role="button"
      aria-label={t('common.goBack')}
      hitSlop={8}
      onPress={onBack ?? goBack}
      style={{ padding: spacing.space2 }}
    >
      <Icon name="chevLeft" size={rs(22)} color="textPrimary" />
    </Pressable>
  );
}
