/*
 * Puts a heading in the reader's language on the shared question card and passes the other props
 * through unchanged; memo skips a render when no prop has changed.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { Text } from '@/ui/primitives';

import { type QuestionProps, TableQuestionCard } from '../table/TableQuestionCard';
import { zbSlugOf } from './overPhase';

interface Props extends QuestionProps {
  title: string;
  line: string;
  singles: string;
  dots: string;
}

/** What may happen in the next over. */
export const ZbQuestionCard = memo(function ZbQuestionCard({
  title,
  line,
  singles,
  dots,
  ...question
}: Props) {
  const { t } = useTranslation();
  // A slug that zbSlugOf does not know gives no translation key, so the title passed in is shown
  // instead.
  const slug = zbSlugOf(question.slug);
  return (
    <TableQuestionCard
      {...question}
      heading={
        <Text variant="diceHeading">
          {slug ? t(`casino.zbQuestion.${slug}`, { line, singles, dots }) : title}
        </Text>
      }
    />
  );
});
