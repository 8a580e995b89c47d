/*
 * Puts a chicken question into words and hands it, with its chance, to the shared question card as
 * the heading. The props of the card itself pass through unchanged.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { Box, Text } from '@/ui/primitives';

import { type QuestionProps, TableQuestionCard } from '../table/TableQuestionCard';

interface Props extends QuestionProps {
  /**
   * Shown only when the number of lanes is not known.
   */
  title: string;
  /** That must be crossed. */
  lanes: number | null;
  totalLanes: number;
  /**
   * Null leaves the chance out of the heading.
   */
  chancePercent: number | null;
}

/** Whether the chicken gets as far as one of the lanes. */
export const ChickenQuestionCard = memo(function ChickenQuestionCard({
  title,
  lanes,
  totalLanes,
  chancePercent,
  ...question
}: Props) {
  const { t } = useTranslation();
  // Crossing all lanes means reaching the far side: with 10 in total, 10 asks for the side and 3
  // asks for three lanes.
  const asked = () => {
    if (lanes === null) return title;
    return lanes >= totalLanes
      ? t('casino.chickenQuestionSide')
      : t('casino.chickenQuestion', { count: lanes });
  };
  return (
    <TableQuestionCard
      {...question}
      heading={
        <Box flexDirection="row" alignItems="center" gap="space2">
          <Text variant="diceHeading" flex={1}>
            {asked()}
          </Text>
          {chancePercent !== null && (
            <Text variant="diceBody" fontVariant={['tabular-nums']}>
              {t('casino.chickenChance', { percent: String(chancePercent) })}
            </Text>
          )}
        </Box>
      }
    />
  );
});
