/*
 * Puts the wording of a bucket question above the shared question card, and draws a dimmed panel
 * for a bucket that takes no bets. The bucket is read from the slug; the title passed in serves
 * only when the slug names none.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { plinkoSlugBucket } from '@/market/betCodes';
import { Box, Text } from '@/ui/primitives';

import { type QuestionProps, TableQuestionCard } from '../table/TableQuestionCard';

/** Whether the ball lands in one of the buckets. */
export const PlinkoQuestionCard = memo(function PlinkoQuestionCard({
  title,
  ...question
}: QuestionProps & { title: string }) {
  const { t } = useTranslation();
  const bucket = plinkoSlugBucket(question.slug);
  // The code counts buckets from 0 and the screen from 1, so bucket 4 is asked about as 5. The
  // test is against null because 0 is a real bucket.
  const asked = bucket === null ? title : t('casino.plinkoWillLandBucket', { bucket: String(bucket + 1) });
  return <TableQuestionCard {...question} heading={<Text variant="diceHeading">{asked}</Text>} />;
});

/** Stands where the first bucket takes no bets. */
export function PlinkoUnavailableQuestion({ title }: { title: string }) {
  const { t } = useTranslation();
  return (
    <Box gap="space1" padding="space4" borderRadius="xl" backgroundColor="diceCard" opacity={0.72}>
      <Text variant="diceHeading">{title}</Text>
      <Text variant="diceBody">{t('casino.plinkoQuestionUnavailable')}</Text>
    </Box>
  );
}
