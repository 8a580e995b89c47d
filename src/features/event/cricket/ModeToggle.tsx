/*
 * Draws the switch between prediction and live, and a chip of the same look that stands alone. The
 * switch keeps no state: it fills the pill that matches `value` and hands the pressed mode to
 * `onChange`, so the choice moves only when the parent passes the new value back.
 */
import type { ReactNode } from 'react';
import { Pressable } from 'react-native';

import { cricketHero } from '@/theme/mediaColors';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { CricketMode } from './CricketScoreCard';

const { toggleActive, toggleActiveText, toggleTrack, cardBorder } = cricketHero;

interface Props {
  value: CricketMode;
  onChange: (mode: CricketMode) => void;
  /** Lights the dot of "live". */
  isLive: boolean;
  liveLabel: string;
  predictionLabel: string;
}

export function ModeToggle({ value, onChange, isLive, liveLabel, predictionLabel }: Props) {
  const rs = useRs();
  // The order here is the order of the pills. The tuple type keeps each mode a `CricketMode`;
  // without it the mode would widen to string and not fit `onChange`.
  const labels: [CricketMode, string][] = [
    ['prediction', predictionLabel],
    ['live', liveLabel],
  ];
  return (
    <Box
      flexDirection="row"
      borderRadius="full"
      borderWidth={1}
      style={{ backgroundColor: toggleTrack, borderColor: cardBorder, padding: rs(2) }}
    >
      {labels.map(([mode, label]) => {
        // Changes only the look and what is announced. The chosen pill can still be pressed, so
        // `onChange` may be called with the mode that is already set.
        const isChosen = mode === value;
        return (
          <Pressable
            key={mode}
            role="button"
            aria-label={label}
            aria-selected={isChosen}
            hitSlop={4}
            onPress={() => onChange(mode)}
          >
            <Pill isFilled={isChosen}>
              {mode === 'live' && <LiveDot live={isLive} />}
              <Text
                variant={isChosen ? 'captionBold' : 'meta'}
                color="textSecondary"
                style={[LETTER_ROOM.style, isChosen && { color: toggleActiveText }]}
              >
                {label}
              </Text>
            </Pill>
          </Pressable>
        );
      })}
    </Box>
  );
}

/** Where there is nothing to switch to. */
export const LiveChip = ({ label }: { label: string }) => (
  <Pill isFilled>
    <LiveDot live />
    <Text variant="captionBold" style={[LETTER_ROOM.style, { color: toggleActiveText }]}>
      {label}
    </Text>
  </Pill>
);

/**
 * Height and padding are the same with or without the fill; an unfilled pill lets the track show
 * through.
 */
function Pill({ isFilled, children }: { isFilled: boolean; children: ReactNode }) {
  const rs = useRs();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      justifyContent="center"
      borderRadius="full"
      gap="space1"
      style={[{ minHeight: rs(26), paddingHorizontal: rs(9) }, isFilled && { backgroundColor: toggleActive }]}
    >
      {children}
    </Box>
  );
}

/**
 * Turns grey instead of going away when nothing is live, so the label beside it doesn't shift.
 */
function LiveDot({ live }: { live: boolean }) {
  const rs = useRs();
  return (
    <Box
      borderRadius="full"
      backgroundColor={live ? 'actionYes500' : 'neutral400'}
      style={{ width: rs(8), height: rs(8) }}
    />
  );
}
