/*
 * Sets up the shared table question card for a coin toss, with its own heading and outcome labels.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { Text } from '@/ui/primitives';

import { type QuestionProps, TableQuestionCard } from '../table/TableQuestionCard';

/** The one question of the game. */
export const CoinTossCard = memo(function CoinTossCard(props: QuestionProps) {
  const { t } = useTranslation();
  // Labels are trimmed and tested with ||, so one of only spaces falls back to the translated
  // heads or tails, as a missing one does.
  const { yesOutcomeLabel, noOutcomeLabel } = props.market;
  return (
    <TableQuestionCard
      {...props}
      heading={<Text variant="diceHeading">{t('casino.coinQuestion')}</Text>}
      labels={{
        yes: yesOutcomeLabel?.trim() || t('casino.heads'),
        no: noOutcomeLabel?.trim() || t('casino.tails'),
      }}
      heldFirst="yes"
    />
  );
});
