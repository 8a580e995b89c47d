import { createContext, use, useEffect } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import type { TradeSide } from '@/market/types';
import { useMotionDuration } from '@/theme/motion';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';
import { pressedState } from '@/ui/buttons/pressedState';
import { Icon } from '@/ui/primitives';

import { FitLine } from '../table/FitLine';

interface Look {
  face: ColorToken;
  edge: ColorToken;
  ink: ColorToken;
}

const LOOKS = {
  yes: { face: 'diceYes', edge: 'diceYesEdge', ink: 'diceYesInk' },
  no: { face: 'diceNo', edge: 'diceNoEdge', ink: 'diceNoInk' },
} satisfies Record<TradeSide, Look>;
const LOCKED: Look = { face: 'diceKeyLocked', edge: 'diceKeyLockedEdge', ink: 'diceInkMuted' };

/** True while no key takes a press. */
export const KeysRestContext = createContext(false);

interface Props {
  tone: TradeSide;
  label: string;
  hint?: string | undefined;
  sublabel: string;
  disabled: boolean;
  /** The bet goes out when the sweep has reached the end; another press calls it off. */
  armed: boolean;
  armWindowMs: number;
  loading?: boolean;
  onPress: () => void;
  accessibilityLabel: string;
}

/** One of the two raised keys of a question. */
export function TableKeyButton({
  tone,
  label,
  hint,
  sublabel,
  disabled,
  armed,
  armWindowMs,
  loading = false,
  onPress,
  accessibilityLabel,
}: Props) {
  const { colors, borderRadii } = useTheme();
  const rs = useRs();
  const rests = use(KeysRestContext);
  const isDown = useSharedValue(false);
  const depth = rs(4);
  const sinking = useAnimatedStyle(() => ({ transform: [{ translateY: isDown.get() ? depth : 0 }] }));
  const { face, edge, ink } = disabled ? LOCKED : LOOKS[tone];
  const corners = { borderRadius: borderRadii.lg };

  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      aria-busy={loading}
      {...pressedState(armed)}
      disabled={disabled} // not while it loads: it would lose the focus, and who bets by keyboard their place
      onPressIn={() => isDown.set(!loading)}
      onPressOut={() => isDown.set(false)}
      onPress={loading ? undefined : onPress}
      style={[styles.key, { paddingBottom: depth }, rests && styles.resting]}
    >
      <View style={[styles.edge, corners, { top: depth, backgroundColor: colors[edge] }]} />
      <Animated.View
        style={[
          styles.face,
          corners,
          { minHeight: rs(48), paddingHorizontal: rs(14), backgroundColor: colors[face] },
          sinking,
        ]}
      >
        {armed && <ArmingSweep durationMs={armWindowMs} />}
        {/* The lock leaves less room: the letters have to be fitted anew. */}
        <View key={String(disabled)} style={[styles.line, loading && styles.hidden]}>
          {disabled && <Icon name="lock" size={rs(12)} stroke={2.5} color={ink} />}
          <FitLine
            variant="diceKey"
            color={ink}
            textTransform="uppercase"
            flexShrink={hint ? 0 : 1}
            maxFontSizeMultiplier={hint ? 1 : 0} // enlarged, it would leave the hint too little room to be read
          >
            {`${label} ` /* Its lines are words of their own, also to readers. */}
          </FitLine>
          {hint && (
            <FitLine variant="diceSmall" color={ink} fontVariant={['tabular-nums']} flexShrink={1}>
              {`• ${hint}`}
            </FitLine>
          )}
        </View>
        {/* As small as it takes: an amount must not be cut. */}
        <FitLine
          variant="diceSmall"
          color={ink}
          fontVariant={['tabular-nums']}
          textAlign="center"
          style={loading && styles.hidden}
        >
          {sublabel}
        </FitLine>
        {loading && <ActivityIndicator color={colors[ink]} style={StyleSheet.absoluteFill} />}
      </Animated.View>
    </Pressable>
  );
}

/** Shades the key from left to right while the bet can still be called off. */
function ArmingSweep({ durationMs }: { durationMs: number }) {
  const duration = useMotionDuration(durationMs);
  const swept = useSharedValue(0);
  const bar = useAnimatedStyle(() => ({ transform: [{ scaleX: swept.get() }] }));
  useEffect(() => {
    swept.set(withTiming(1, { duration, easing: Easing.linear, reduceMotion: ReduceMotion.Never }));
  }, [swept, duration]);
  return <Animated.View style={[styles.sweep, bar]} />;
}

const styles = StyleSheet.create({
  key: { flexGrow: 1, flexShrink: 1, flexBasis: 0, minWidth: 0 },
  resting: { pointerEvents: 'none' },
  edge: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  face: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 1,
    paddingVertical: 6,
    overflow: 'hidden',
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4, maxWidth: '100%' },
  hidden: { opacity: 0 }, // keeps its place, so that the key keeps its size
  sweep: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: 0,
    width: '100%',
    backgroundColor: 'rgba(0, 0, 0, 0.12)',
    transformOrigin: 'left',
  },
});
