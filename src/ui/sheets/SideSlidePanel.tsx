/*
 * Shows a panel that stays mounted until it has slid out, although its caller may have turned
 * `visible` off long before. The outer component decides whether anything is mounted; the inner
 * one draws the dialog and runs the movements. A change of `visible` moves the panel without a
 * word to the caller, whereas a press or the system's close request slides it out first and then
 * calls `onClose`. Both ways end in unmounting, so the next opening starts from the edge again.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Animated, Easing, Pressable, StyleSheet } from 'react-native';

import { useStableCallback } from '@/core/useStableCallback';
import { WEB_APP_MAX_WIDTH } from '@/theme/layout';
import { useMotionDuration } from '@/theme/motion';
import { useLayoutDimensions, useRs, useTheme } from '@/theme/theme';

import { Box, Icon, Text } from '../primitives';
import { Dialog } from './Dialog';

interface Props {
  visible: boolean;
  title: string;
  /** Called once the panel has closed itself and is out of sight. */
  onClose: () => void;
  children?: ReactNode;
  backdropTestID?: string;
  maxHeight?: number;
}

/**
 * Opening takes 160 ms and closing 130 ms before `useMotionDuration` has its say; the tests wait
 * by these numbers.
 */
const OPEN_MS = 160;
const CLOSE_MS = 130;

/** Slides in from the right over a dimmed screen, to explain something without leaving it. */
export function SideSlidePanel(props: Props) {
  const { visible, onClose } = props;
  const [isShown, setIsShown] = useState(visible);
  const [wasVisible, setWasVisible] = useState(visible);
  // Compared during rendering, so that an opening is drawn without an empty frame before it. Only
  // a change to true shows the panel: after it has closed itself `visible` may still be true, and
  // a plain check would bring it back at once. Turning false unmounts nothing here, as the slide
  // out comes first.
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setIsShown(true);
  }
  if (!isShown) return null;
  return (
    <SlidingPanel
      {...props}
      onGone={() => setIsShown(false)}
      onClose={() => {
        // Hidden first, whatever the owner does with the news. If it leaves `visible` true, the
        // panel stays away until `visible` has gone to false and back to true.
        setIsShown(false);
        onClose();
      }}
    />
  );
}

/** Where the panel is, in pixels to the right of its place, and how dark the screen behind it. */
function useSlide(width: number) {
  // Starts a full width to the right, out of sight. The initializer runs once, so a later width
  // reaches the value only through `move`.
  const [offset] = useState(() => new Animated.Value(width));
  const [dim] = useState(() => new Animated.Value(0));
  const openMs = useMotionDuration(OPEN_MS);
  const closeMs = useMotionDuration(CLOSE_MS);

  const move = (isOpen: boolean, onEnd?: () => void) => {
    const timing = isOpen
      ? { duration: openMs, easing: Easing.out(Easing.cubic) }
      : { duration: closeMs, easing: Easing.in(Easing.cubic) };
    // Both parts share one timing, so the dimming ends with the slide. Starting a new animation on
    // the same values stops the old one with `finished` false, which keeps its `onEnd` from
    // running: a panel that is opened again halfway out is not unmounted by the closing it
    // interrupted.
    Animated.parallel([
      Animated.timing(dim, { ...timing, toValue: isOpen ? 1 : 0, useNativeDriver: false }),
      Animated.timing(offset, { ...timing, toValue: isOpen ? 0 : width, useNativeDriver: false }),
      // Another movement cuts this one short, and has the last word.
    ]).start(({ finished }) => finished && onEnd?.());
  };
  return { offset, dim, move };
}

function SlidingPanel({
  visible,
  title,
  onClose,
  onGone,
  children,
  backdropTestID = 'side-slide-backdrop',
  maxHeight,
}: Props & { onGone: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  const { colors, borderRadii } = useTheme();
  const { width: windowWidth } = useLayoutDimensions();
  // 85% of the window, but at least 280 and at most 340. With `rs` leaving numbers as they are, a
  // window of 393 gives 334, one of 300 gives 280 instead of 255, and one of 1000 gives 340.
  const width = Math.min(rs(340), Math.max(rs(280), windowWidth * 0.85));
  const { offset, dim, move } = useSlide(width);
  // `onGone` is a new function at each render. The stable callback keeps it out of the effect's
  // dependencies, or any render during a closing by the user, when `visible` is still true, would
  // slide the panel back in.
  const followCaller = useStableCallback((isOpen: boolean) => move(isOpen, isOpen ? undefined : onGone));
  useEffect(() => followCaller(visible), [visible, width, followCaller]);
  // Leaves `visible` alone; the owner learns of the closing only when the movement has run to its
  // end.
  const close = () => move(false, onClose);
  // The shadow takes its form from the box that casts it.
  const shape = {
    borderTopLeftRadius: borderRadii.xl,
    borderBottomLeftRadius: borderRadii.xl,
    backgroundColor: colors.surfaceCard,
  };

  // The dialog is visible as long as it is mounted and has no animation of its own, since `offset`
  // and `dim` do all the moving. Its close request takes the same slow way out as the buttons.
  return (
    <Dialog
      visible
      transparent
      statusBarTranslucent
      animationType="none"
      onRequestClose={close}
      aria-label={title}
      tabIndex={-1} // takes the focus at first, which a browser would give to the backdrop
    >
      <Animated.View style={[StyleSheet.absoluteFill, styles.backdrop, { opacity: dim }]}>
        <Pressable
          testID={backdropTestID}
          style={StyleSheet.absoluteFill}
          onPress={close}
          tabIndex={-1}
          aria-hidden
        />
      </Animated.View>
      <Box flex={1} width="100%" maxWidth={WEB_APP_MAX_WIDTH} style={styles.column}>
        <Animated.View style={[styles.panel, shape, { width, transform: [{ translateX: offset }] }]}>
          <Box
            maxHeight={maxHeight ?? rs(420)}
            flexShrink={1}
            overflow="hidden"
            backgroundColor="surfaceCard"
            borderTopLeftRadius="xl"
            borderBottomLeftRadius="xl"
            borderWidth={1}
            borderRightWidth={0}
            borderColor="borderDefault"
          >
            <Box
              flexDirection="row"
              alignItems="center"
              justifyContent="space-between"
              gap="space3"
              paddingTop="space4"
              paddingBottom="space3"
              style={{ paddingHorizontal: rs(18) }}
            >
              <Text variant="h3" role="heading" flexShrink={1}>
                {title}
              </Text>
              <Pressable role="button" aria-label={t('common.close')} style={styles.close} onPress={close}>
                <Icon name="close" size={rs(18)} color="textSecondary" />
              </Pressable>
            </Box>
            <Divider />
            {children}
            <Divider />
            <Pressable role="button" onPress={close} style={{ paddingVertical: rs(12) }}>
              <Text variant="bodyStrong" color="brand600" textAlign="center">
                {t('common.close')}
              </Text>
            </Pressable>
          </Box>
        </Animated.View>
      </Box>
    </Dialog>
  );
}

const Divider = () => <Box height={1} flexShrink={0} backgroundColor="surfaceDivider" />;

/**
 * `column` lets presses beside the panel through to the backdrop, and clips the panel on its way
 * out, which would otherwise be seen beyond the column in a window wider than the app.
 */
const styles = StyleSheet.create({
  backdrop: { backgroundColor: 'rgba(0,0,0,0.5)' },
  close: { padding: 8, margin: -8 }, // a browser knows no `hitSlop`
  column: { alignSelf: 'center', justifyContent: 'center', overflow: 'hidden', pointerEvents: 'box-none' },
  panel: {
    alignSelf: 'flex-end',
    maxHeight: '100%',
    shadowColor: '#000',
    shadowOffset: { width: -4, height: 4 },
    shadowOpacity: 0.35,
    shadowRadius: 16,
    elevation: 16,
  },
});
