/*
 * Draws the rounded upper edge of the page on the hero's dark colour and, when asked to, the balls
 * of the current over in a row that scrolls sideways. The balls arrive ready made from the
 * scoreboard; here they get a colour, a pop for the highlighted one, and a total at the end.
 */
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';

import type { BallChip } from '@/features/sports/cricket/scoreboard';
import { cricketHero } from '@/theme/mediaColors';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { BallChipPop } from './BallChipPop';
import { currentOverNumber, overTotal } from './currentOver';

interface Props {
  balls: readonly BallChip[];
  /** Bowled to the side that bats. */
  battingOvers: string | null;
  /** The ball that pops. */
  highlightKey: string | null;
  showOver: boolean;
}

/** Where a pixel of the screen is a fraction of a point, surfaces that only touch let a line of what lies behind through. */
const OVERLAP_ABOVE = { marginTop: -1, paddingTop: 1 };
/**
 * The margin pulls the neighbour one point closer and the padding gives that point back inside, so
 * the surfaces overlap while the content stays where it was.
 */
const OVERLAP_BELOW = { marginBottom: -1, paddingBottom: 1 };

/** The page's upper edge, with the balls of the over on it. */
export function CricketOverStrip({ balls, battingOvers, highlightKey, showOver }: Props) {
  const rs = useRs();
  // Also the least height of the inner box, so the rounded corners keep their full shape when
  // there are no balls to show.
  const corner = rs(20);
  return (
    <Box style={{ backgroundColor: cricketHero.bg, ...OVERLAP_ABOVE }}>
      <Box
        backgroundColor="surfacePage"
        style={{
          minHeight: corner,
          borderTopLeftRadius: corner,
          borderTopRightRadius: corner,
          ...OVERLAP_BELOW,
        }}
      >
        {showOver && balls.length > 0 && <Over {...{ balls, battingOvers, highlightKey }} />}
      </Box>
    </Box>
  );
}

/**
 * Typed over every kind of ball, so a new kind doesn't compile until it has a colour.
 */
const FILLS: Record<BallChip['kind'], ColorToken> = {
  six: 'actionYes500',
  four: 'secondary600',
  wicket: 'actionNo500',
  dot: 'surfaceInput',
};

/**
 * The highlight is found by comparing keys, so a ball's key has to be the same id that the
 * highlight carries; with null none pops.
 */
function Over({ balls, battingOvers, highlightKey }: Omit<Props, 'showOver'>) {
  const { t } = useTranslation();
  const rs = useRs();
  const { spacing } = useTheme();
  // Each change in the width of the row scrolls it to its end, which keeps the total and the balls
  // next to it in view as the over grows.
  const scroller = useRef<ScrollView>(null);
  // Counts the over under way, not those completed: 8.5 overs bowled makes 9. Where no number can
  // be told it is null, and the label goes without.
  const n = currentOverNumber(battingOvers);
  return (
    <Box flexDirection="row" alignItems="center" gap="space2" paddingLeft="pageGutter" paddingTop="space2">
      <Text variant="labelStrong" color="textSecondary" {...LETTER_ROOM}>
        {n === null ? t('event.overLabel') : t('event.overNumber', { n })}
      </Text>
      <ScrollView
        ref={scroller}
        horizontal
        showsHorizontalScrollIndicator={false}
        onContentSizeChange={() => scroller.current?.scrollToEnd({ animated: true })}
        // Room for a chip that pops.
        contentContainerStyle={{
          alignItems: 'center',
          gap: rs(6),
          paddingVertical: rs(6),
          paddingLeft: rs(6),
          paddingRight: spacing.pageGutter,
        }}
      >
        {balls.map((ball) => (
          <BallChipPop key={ball.key} active={ball.key === highlightKey}>
            <Ball label={ball.label} kind={ball.kind} />
          </BallChipPop>
        ))}
        <Text variant="labelStrong" fontVariant={['tabular-nums']}>
          {`= ${overTotal(balls)}`}
        </Text>
      </ScrollView>
    </Box>
  );
}

/**
 * The chip has a fixed size, so its label ignores the system's font scaling and keeps to one line;
 * larger text would not fit in.
 */
function Ball({ label, kind }: Pick<BallChip, 'label' | 'kind'>) {
  const rs = useRs();
  return (
    <Box
      alignItems="center"
      justifyContent="center"
      backgroundColor={FILLS[kind]}
      style={{ width: rs(28), height: rs(28), borderRadius: rs(8) }}
    >
      <Text
        variant="captionBold"
        color={kind === 'dot' ? 'textSecondary' : 'textOnMedia'}
        fontVariant={['tabular-nums']}
        numberOfLines={1}
        allowFontScaling={false}
      >
        {label}
      </Text>
    </Box>
  );
}
