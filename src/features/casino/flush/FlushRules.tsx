/*
 * Shows the rules of the flush table: the hands with an example each, the high card on which one
 * can't bet, and a worked stake. The hand texts stand in one list, which the component turns into
 * headings and coloured cards, while the stake goes on to the shared TableStakeMath.
 */
import { useTranslation } from 'react-i18next';

import { Box, Text } from '@/ui/primitives';

import { RuleHeading, RuleList, RuleText, STAKE_BOUNDS } from '../table/rules';
import { TableStakeMath } from '../table/TableStakeMath';
import { EXAMPLES, isRedSuit } from './cards';

/**
 * The cards are the same EXAMPLES that the question cards show, so a change there is seen in both
 * places. The optional fourth text follows right after the closing bracket and full stop, and so
 * brings its own leading space.
 */
const HANDS: [name: string, rule: string, cards: readonly string[], more?: string][] = [
  ['Pair (P)', 'Two cards of the same rank', EXAMPLES.pair],
  ['Flush (F)', 'Three cards of the same suit', EXAMPLES.flush],
  ['Straight (S)', 'Three cards in sequence', EXAMPLES.straight, ' Aces can be high or low.'],
  ['3 of a Kind (3K)', 'Three cards of the same rank', EXAMPLES.three_of_a_kind],
  ['Straight Flush (SF)', 'Three cards in sequence of the same suit', EXAMPLES.straight_flush],
];

export function FlushRules({ stake }: { stake: number }) {
  // Only the hand and the yes in the stake example are translated; the rules themselves are fixed
  // English text.
  const { t } = useTranslation();
  return (
    <>
      <RuleText>
        The dealer draws exactly 3 cards from a standard 52-card deck. You can trade on whether the resulting
        3 cards form specific poker hands. The &apos;Last Rolls&apos; section uses short abbreviations (e.g.,
        HC, P, 3K) for these outcomes.
      </RuleText>
      {HANDS.map(([name, rule, cards, more = '']) => (
        <Box key={name}>
          <RuleHeading>{name}</RuleHeading>
          <RuleText>
            {`${rule} (e.g. `}
            {cards.map((card, place) => (
              <Text key={card} variant="body" color={isRedSuit(card) ? 'no500' : 'textPrimary'}>
                {place > 0 ? `, ${card}` : card}
              </Text>
            ))}
            {`).${more}`}
          </RuleText>
        </Box>
      ))}
      <Box>
        <RuleHeading>High Card (HC)</RuleHeading>
        <RuleText>
          Any hand that does not qualify for the above combinations. Used to track history but not available
          for betting.
        </RuleText>
      </Box>
      <RuleHeading icon="target">Single Markets</RuleHeading>
      <RuleList
        lines={[
          'Flush currently offers single markets, providing a straightforward "Yes or No" prediction on specific poker hands.',
        ]}
      />
      <TableStakeMath
        stake={stake}
        examplePrice={1.8}
        exampleTrade={`${t('casino.flushHandName.pair')} · ${t('common.yes')}`}
      />
      <RuleList lines={STAKE_BOUNDS} />
    </>
  );
}
