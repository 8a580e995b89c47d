/** Small labels for large market cards. */
import type { MarketStatusKind } from '@/market/types';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

/**
 * Names of theme colours, not colour values.
 */
interface Look {
  background: ColorToken;
  border: ColorToken;
  text: ColorToken;
}

const LIVE: Look = { background: 'no50', border: 'no100', text: 'no700' };
const CALM: Look = { background: 'secondary50', border: 'secondary100', text: 'secondary600' };

/**
 * Starting at the edge keeps the pill as narrow as its label in a column that would stretch it.
 * The full width is its limit, and a longer label is cut to one line.
 */
function Pill({ label, look, capitals = false }: { label: string; look: Look; capitals?: boolean }) {
  const rs = useRs();
  return (
    <Box
      alignSelf="flex-start"
      maxWidth="100%"
      paddingHorizontal="space2"
      borderWidth={1}
      borderRadius="full"
      borderColor={look.border}
      backgroundColor={look.background}
      style={{ paddingVertical: 2 }}
    >
      <Text
        variant="microStrong"
        fontSize={rs(9)}
        letterSpacing={0.4}
        textTransform={capitals ? 'uppercase' : undefined}
        color={look.text}
        {...LETTER_ROOM}
        numberOfLines={1}
      >
        {label}
      </Text>
    </Box>
  );
}

/** A reason to look: "Live", "New today". */
export const MotivationBadge = ({ label }: { label: string }) => (
  <Pill label={label} look={label.toLowerCase() === 'live' ? LIVE : CALM} capitals />
);

/**
 * Calm whatever the label says, and in the letters it came with: "Cricket" stays "Cricket", where
 * the badge above would show "CRICKET".
 */
export const CategoryPill = ({ label }: { label: string }) => <Pill label={label} look={CALM} />;

/**
 * Typed over every status kind, so a new kind doesn't compile until it has a colour here.
 */
const STATUS_COLORS: Record<MarketStatusKind, ColorToken> = {
  open: 'yes700',
  live: 'no700',
  hot: 'warning700',
  closing: 'warning700',
  suspended: 'warning700',
  new: 'secondary600',
  settled: 'yes700',
  voided: 'neutral500',
  closed: 'neutral500',
};

/**
 * The kind picks the colour of border and text, and the label is shown as given. Nothing compares
 * the two, so the caller has to pass a matching pair.
 */
export function OutcomeStatusPill({ kind, label }: { kind: MarketStatusKind; label: string }) {
  const rs = useRs();
  return (
    <Box
      height={rs(30)}
      alignSelf="flex-start"
      justifyContent="center"
      paddingHorizontal="space3"
      borderRadius="full"
      borderWidth={1.5}
      borderColor={STATUS_COLORS[kind]}
    >
      <Text variant="captionStrong" color={STATUS_COLORS[kind]} {...LETTER_ROOM} numberOfLines={1}>
        {label}
      </Text>
    </Box>
  );
}
