/*
 * Draws a round badge with up to three capital letters for a team, on a colour worked out from the
 * text it is given.
 */
import { useTheme } from '@/theme/theme';
import { letters } from '@/ui/badges/initials';
import { Box, Text } from '@/ui/primitives';

const COLORS = ['#2F6FE0', '#E0453F', '#2E9E5B', '#F2B925', '#7B5BD6', '#F27A2E', '#16A3B8'];

/** The same name always has the same colour. */
function colorOf(name: string): string {
  let hash = 0;
  // The unsigned shift keeps the hash from going negative, so the remainder is a valid index: "AB"
  // gives 65 * 31 + 66 = 2081, and 2081 % 7 picks the third colour.
  for (const letter of name) hash = (Math.imul(hash, 31) + letter.charCodeAt(0)) >>> 0;
  return COLORS[hash % COLORS.length]!;
}

export function TeamBadge({ short }: { short: string }) {
  const side = useTheme().spacing.space12;
  return (
    <Box
      alignItems="center"
      justifyContent="center"
      borderRadius="full"
      borderWidth={2}
      style={{
        width: side,
        height: side,
        borderColor: 'rgba(255,255,255,0.35)',
        backgroundColor: colorOf(short),
      }}
    >
      <Text variant="diceSmall" color="diceOnDark" numberOfLines={1} maxFontSizeMultiplier={1}>
        {letters(short, 3).toUpperCase()}
      </Text>
    </Box>
  );
}
