/*
 * Shows the dialog that celebrates an approved affiliate: a dark hero with the badge and title, a
 * band of three features, and buttons to go to the dashboard or to close. It has no open state of
 * its own; it is visible as long as it is mounted, so the caller has to take it away when a
 * callback comes. One shared value, running from 0 to 1, drives both the fade and the growth of
 * the card. Its colours are mostly fixed here and not taken from the theme, which is why Mark and
 * Fill exist beside the usual icon and background.
 */
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

import { motion, motionTiming, useReducedMotion } from '@/theme/motion';
import { useLayoutDimensions } from '@/theme/theme';
import { iconGlyphs, type IconName } from '@/ui/iconGlyphs';
import { Icon, Text } from '@/ui/primitives';
import { Dialog } from '@/ui/sheets/Dialog';

import { AffiliateApprovedBadge } from './AffiliateApprovedBadge';

/** The same in both themes. */
const INK = '#1B1340';
const VIOLET = '#5B2BD6';
/**
 * VIOLET again, as 91, 43, 214, at 14 percent; a change of one calls for the other.
 */
const LINES = 'rgba(91,43,214,0.14)';

/**
 * The end of a translation key and the icon beside it. "as const" keeps the exact words, so the
 * key built from them stays a known one, and "satisfies" checks the icon names.
 */
const FEATURES = [
  ['refer', 'users'],
  ['earn', 'percent'],
  ['track', 'chartBars'],
] as const satisfies readonly (readonly [string, IconName])[];

interface Props {
  onDashboard: () => void;
  /**
   * Called by the later button, the cross and the system's request to close, such as the back
   * button on Android.
   */
  onClose: () => void;
}

export function AffiliateApprovedModal({ onDashboard, onClose }: Props) {
  const { t } = useTranslation();
  const windowWidth = useLayoutDimensions().width;
  // Leaves 16 on either side of a narrow window and stops at 300: a window of 320 gives 288, one
  // of 390 gives 300.
  const width = Math.min(windowWidth - 32, 300);
  const still = useReducedMotion();
  // With reduced motion it starts at its end, so that even the first frame shows the finished
  // card.
  const progress = useSharedValue(still ? 1 : 0);
  useEffect(() => {
    // Runs again when the setting changes; setting a plain 1 ends a running animation at once.
    progress.set(still ? 1 : withTiming(1, motionTiming(motion.motionSlow)));
  }, [still, progress]);
  // At 0 the card is invisible and 0.92 of its size, at 0.5 half visible and 0.96, at 1 fully
  // there.
  const entering = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{ scale: 0.92 + 0.08 * progress.get() }],
  }));
  // The listed keys are the ones allowed, so a misspelt one fails the type check.
  const text = (key: 'titleTop' | 'titleApproved' | 'body' | 'cta' | 'later' | 'a11y') =>
    t(`profile.affiliateCelebration.${key}`);

  // The order of the children is also the order of painting: the band comes after the hero that it
  // overlaps, and the cross comes last so that it lies above the hero and can be pressed.
  return (
    <Dialog
      visible
      transparent
      statusBarTranslucent
      animationType="fade"
      onRequestClose={onClose}
      aria-label={text('a11y')}
    >
      <View style={styles.backdrop}>
        <Animated.View style={[styles.card, { width }, entering]}>
          <View style={styles.hero}>
            <Fill
              id="approved-hero"
              stops={[
                [0, '#2A0E7A'],
                [0.7, VIOLET],
                [1, '#F3EEFF'],
              ]}
            />
            <AffiliateApprovedBadge width={0.42 * width} />
            <Text variant="h2" color="textOnMedia" role="heading" textAlign="center">
              {text('titleTop')}
            </Text>
            <View style={styles.ribbon}>
              <Text variant="h2" style={{ color: INK }}>
                {text('titleApproved')}
              </Text>
              <View style={styles.check}>
                <Icon name="check" size={11} stroke={3.2} color="textOnMedia" />
              </View>
            </View>
            <Text variant="body" textAlign="center" style={{ color: 'rgba(255,255,255,0.86)' }}>
              {text('body')}
            </Text>
          </View>
          <View style={styles.band}>
            {FEATURES.map(([key, icon], place) => (
              <View key={key} style={[styles.feature, place > 0 && styles.separated]}>
                <View style={styles.disc}>
                  <Mark name={icon} size={15} strokeWidth={2.2} color={VIOLET} />
                </View>
                <Text variant="caption" textAlign="center" style={{ color: INK }}>
                  {t(`profile.affiliateCelebration.${key}`)}
                </Text>
              </View>
            ))}
          </View>
          <Pressable
            role="button"
            onPress={onDashboard}
            style={({ pressed }) => [styles.dashboard, pressed && { opacity: 0.85 }]}
          >
            <Fill
              id="approved-button"
              across
              stops={[
                [0, '#4E1FC4'],
                [1, '#7C3AED'],
              ]}
            />
            <Text variant="label" color="textOnMedia">
              {text('cta')}
            </Text>
            <Icon name="arrowRight" size={16} stroke={2.4} color="textOnMedia" />
          </Pressable>
          <Pressable
            role="button"
            hitSlop={6}
            onPress={onClose}
            style={({ pressed }) => [styles.later, pressed && { opacity: 0.7 }]}
          >
            <Text variant="label" style={{ color: INK }}>
              {text('later')}
            </Text>
          </Pressable>
          <Pressable
            role="button"
            aria-label={t('common.close')}
            hitSlop={10}
            onPress={onClose}
            style={styles.close}
          >
            <Mark name="close" size={14} strokeWidth={2.6} color={INK} />
          </Pressable>
        </Animated.View>
      </View>
    </Dialog>
  );
}

interface MarkProps {
  name: IconName;
  size: number;
  strokeWidth: number;
  color: string;
}

/** An icon in a colour that no theme changes. */
function Mark({ name, ...look }: MarkProps) {
  // Goes to the glyph itself because Icon is given names of theme colours, while this takes a
  // plain colour value. The capital letter is needed: JSX would read a lower-case name as a
  // built-in element.
  const Glyph = iconGlyphs[name];
  return <Glyph {...look} />;
}

interface FillProps {
  /**
   * The rectangle finds its gradient by this name. On the web such names belong to the whole page,
   * so each Fill needs its own.
   */
  id: string;
  /**
   * Offsets run from 0 to 1 and serve as keys, so no two stops of a Fill may have the same one.
   */
  stops: readonly (readonly [offset: number, color: string])[];
  /**
   * Left to right when set, otherwise top to bottom.
   */
  across?: boolean;
}

/**
 * A gradient stretched over its parent, whatever the shape. It takes no room in the layout and has
 * to be the first child, or it would cover what stands beside it. It has square corners; the
 * rounding comes from the parent, which must clip, as the card and the dashboard button do.
 */
const Fill = ({ id, stops, across = false }: FillProps) => (
  <Svg width="100%" height="100%" preserveAspectRatio="none" style={StyleSheet.absoluteFill}>
    <Defs>
      <LinearGradient id={id} x1="0" y1="0" x2={across ? '1' : '0'} y2={across ? '0' : '1'}>
        {stops.map(([offset, color]) => (
          <Stop key={offset} offset={offset} stopColor={color} />
        ))}
      </LinearGradient>
    </Defs>
    <Rect width="100%" height="100%" fill={`url(#${id})`} />
  </Svg>
);

/**
 * Shared by both wide buttons. A radius far above half their height gives fully round ends, and
 * "as const" keeps the words narrow enough for the style types.
 */
const pill = {
  alignItems: 'center',
  justifyContent: 'center',
  borderRadius: 999,
  marginHorizontal: 14,
} as const;

/**
 * The hero's bottom padding and the band's negative margin belong together. The band starts 96 -
 * 12 = 84 above the hero's end, the 12 being the card's gap, so the padding of 104 leaves 20
 * between the text and the band. For the round pieces the radius is half the side, as 15 for the
 * disc of 30, and has to change with it.
 */
const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(8,4,24,0.72)',
  },
  card: { borderRadius: 22, overflow: 'hidden', backgroundColor: '#F3EEFF', paddingBottom: 14, gap: 12 },
  // Its light end lies behind the band, so that the words stand on the dark one.
  hero: { alignItems: 'center', gap: 8, paddingTop: 20, paddingHorizontal: 16, paddingBottom: 104 },
  ribbon: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 10,
    borderBottomWidth: 2,
    borderColor: '#F0A92A',
    backgroundColor: '#F7C548',
    transform: [{ rotate: '-6deg' }],
  },
  check: {
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    backgroundColor: '#2EBD59',
  },
  band: {
    marginTop: -96,
    flexDirection: 'row',
    marginHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: LINES,
    backgroundColor: 'rgba(255,255,255,0.78)',
  },
  feature: { flex: 1, alignItems: 'center', gap: 6, paddingHorizontal: 6 },
  separated: { borderLeftWidth: 1, borderColor: LINES },
  disc: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: '#E7DDFF',
  },
  dashboard: { ...pill, flexDirection: 'row', gap: 8, height: 40, overflow: 'hidden' },
  later: {
    ...pill,
    alignSelf: 'center',
    height: 34,
    paddingHorizontal: 20,
    borderWidth: 1.5,
    borderColor: INK,
  },
  close: {
    position: 'absolute',
    right: 10,
    top: 10,
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: 'white',
  },
});
