/*
 * Fits the shared question card to dice by adding a heading and the yes and no hints, all worded
 * from the market's slug; the other props pass through unchanged.
 */
import { memo } from 'react';

import { Text } from '@/ui/primitives';

import { type QuestionProps, TableQuestionCard } from '../table/TableQuestionCard';
import { useDiceTexts } from './diceTexts';

export const DiceQuestionCard = memo(function DiceQuestionCard({
  title,
  ...question
}: QuestionProps & { title: string }) {
  const texts = useDiceTexts();
  const { slug } = question;
  return (
    <TableQuestionCard
      {...question}
      heading={<Text variant="diceHeading">{texts.question(slug, title)}</Text>}
      hints={{ yes: texts.hint(slug, 'yes'), no: texts.hint(slug, 'no') }}
    />
  );
});
