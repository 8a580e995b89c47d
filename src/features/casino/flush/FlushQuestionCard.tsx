/*
 * Heads the shared question card with a question about one flush hand and, beside it, three cards
 * that make the hand. The hand comes from the slug; all props but the title go on to
 * TableQuestionCard unchanged.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { Box, Text } from '@/ui/primitives';

import { type QuestionProps, TableQuestionCard } from '../table/TableQuestionCard';
import { EXAMPLES, flushHandForSlug, isRedSuit } from './cards';

/** Whether the three cards make one hand. */
export const FlushQuestionCard = memo(function FlushQuestionCard({
  title,
  ...question
}: QuestionProps & { title: string }) {
  const { t } = useTranslation();
  const hand = flushHandForSlug(question.slug);
  // High card has no entry in EXAMPLES, so it gets the plain title with a question mark, just as a
  // slug does that names no hand.
  const named = hand && hand !== 'high_card' ? hand : null;
  return (
    <TableQuestionCard
      {...question}
      heading={
        <Box flexDirection="row" alignItems="center" gap="space2">
          <Text variant="diceHeading" flex={1}>
            {named ? t(`casino.flushQuestion.${named}`) : `${title}?`}
          </Text>
          {named && <ExampleHand cards={EXAMPLES[named]} />}
        </Box>
      }
    />
  );
});

const ExampleHand = ({ cards }: { cards: readonly string[] }) => (
  <Text variant="diceSmall">
    {'e.g. '}
    {cards.map((card, place) => (
      <Text key={card} variant="diceSmall" color={isRedSuit(card) ? 'diceCardRed' : 'diceInk'}>
        {place > 0 ? ` ${card}` : card}
      </Text>
    ))}
  </Text>
);
