/*
 * Draws one group of rules as a titled card with a line for each rule. Texts are built from keys
 * and parameters, while the value arrives as finished text whose first character decides its
 * colour.
 */
import { useTranslation } from 'react-i18next';

import { Box, Text } from '@/ui/primitives';

import type { PointsRow, PointsSection as Section } from '../data/pointsRules';

const TITLE_KEY = {
  batting: 'fantasy.pointsBatting',
  bowling: 'fantasy.pointsBowling',
  fielding: 'fantasy.pointsFielding',
  other: 'fantasy.pointsOther',
  multipliers: 'fantasy.pointsMultipliers',
} as const;

/**
 * '+4' gives 'yes700', '−2' gives 'no700', and a value without a sign 'textPrimary'. The second
 * test is for the true minus sign, U+2212, so a value written with a plain hyphen would not match.
 */
function colorOf(value: string) {
  if (value.startsWith('+')) return 'yes700';
  return value.startsWith('−') ? 'no700' : 'textPrimary';
}

export function PointsSection({ section }: { section: Section }) {
  const { t } = useTranslation();
  const { key, note, rows } = section;
  // The parameters are part of a row's key because the rule's key alone may occur twice: the same
  // rule for 50 and for 100 needs two React keys.
  return (
    <Box gap="space2">
      <Text variant="h3" role="heading">
        {t(TITLE_KEY[key])}
      </Text>
      {note && <Text variant="caption">{t(`fantasy.${note.key}`, { ...note.params })}</Text>}
      <Box
        overflow="hidden"
        borderWidth={1}
        borderColor="borderDefault"
        borderRadius="lg"
        backgroundColor="surfaceCard"
      >
        {rows.map((row, i) => (
          <Line key={`${row.key} ${JSON.stringify(row.params)}`} row={row} isFirst={i === 0} />
        ))}
      </Box>
    </Box>
  );
}

/**
 * The first line has no top border, as the card's own edge is already there.
 */
function Line({ row, isFirst }: { row: PointsRow; isFirst: boolean }) {
  const { t } = useTranslation();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      paddingHorizontal="space4"
      paddingVertical="space3"
      borderTopWidth={isFirst ? 0 : 1}
      borderColor="borderDefault"
    >
      <Text variant="body" flex={1}>
        {t(`fantasy.${row.key}`, { ...row.params })}
      </Text>
      <Text variant="bodyStrong" color={colorOf(row.value)} fontVariant={['tabular-nums']}>
        {row.value}
      </Text>
    </Box>
  );
}
