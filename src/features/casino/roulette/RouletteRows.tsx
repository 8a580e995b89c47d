/*
 * Draws roulette questions in two forms: one market with its Yes and No, or two markets side by
 * side with a YES key each. Both work out the user's outcome from the bets and the result round
 * with the same winner function, and show it beside the title. Labels and keys draw on the
 * market's order context and fall back to defaults while it is absent.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { rouletteWinnerForSlug } from '@/market/betCodes';
import { outcomeKeySide, outcomeLabelOrGeneric } from '@/market/outcomes';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { Box, Text } from '@/ui/primitives';

import { useCasinoHouseBook, useCasinoOrderContext } from '../bets/roundMarket';
import { TableBetKey } from '../bets/TableBetKey';
import { TableHoldings } from '../bets/TableHoldings';
import { type OwnOutcome, questionOutcome } from '../rounds/ownOutcome';
import { type QuestionProps, TableQuestionCard } from '../table/TableQuestionCard';
import { type BettingProps, slugOf } from '../table/useGameTable';
import { OutcomeBadge } from './OutcomeBadge';
import type { QuestionPair } from './questions';
import type { RouletteResult } from './rouletteRound';

/**
 * Takes the whole result, as `questionOutcome` expects, and passes on only the number.
 */
const winner = (slug: string, { rouletteNumber }: RouletteResult) =>
  rouletteWinnerForSlug(slug, rouletteNumber);

/**
 * The badge draws nothing for a null outcome or a zero stake, so callers need not check before
 * they pass one.
 */
const Heading = ({ title, outcome }: { title: string; outcome: OwnOutcome | null }) => (
  <Box flexDirection="row" alignItems="center" gap="space2">
    <Text variant="diceHeading" flex={1}>
      {title}
    </Text>
    <OutcomeBadge outcome={outcome} />
  </Box>
);

/** Where both sides of a pair are traded as one question. */
const SIDES_OF_PAIR: Record<string, Record<TradeSide, string>> = {
  roulette_red_black: { yes: 'Red', no: 'Black' },
  roulette_even_odd: { yes: 'Even', no: 'Odd' },
  roulette_low_high: { yes: 'Low', no: 'High' },
};

interface RowProps extends QuestionProps {
  title: string;
  /** Once it may be seen. */
  resultRound: RouletteResult | null;
}

/** One question with its Yes and No. */
export const RouletteQuestionRow = memo(function RouletteQuestionRow({
  title,
  resultRound,
  ...question
}: RowProps) {
  const { t } = useTranslation();
  const { market, slug, bettingOpen, bet } = question;
  const { ctx } = useCasinoOrderContext(market.id, bettingOpen);
  // Finds the word for one side: first the fixed names of a pair, then plain Yes or No for a
  // dozen, then the market's own label or the one from the order context. For `roulette_red_black`
  // the no side reads Black; for `roulette_1st_dozen` it is the plain No.
  const labelOf = (side: TradeSide) => {
    const ofPair = SIDES_OF_PAIR[slug ?? ''];
    if (ofPair) return ofPair[side];
    const word = t(side === 'yes' ? 'common.yes' : 'common.no');
    if (slug?.endsWith('_dozen')) return word;
    const own = side === 'yes' ? market.yesOutcomeLabel : market.noOutcomeLabel;
    const outcome = ctx?.data.outcomes.find((one) => outcomeKeySide(one) === side);
    // With `||` a blank label of the market also gives way to the one from the order context.
    return outcomeLabelOrGeneric(own || outcome?.outcomeLabel, word);
  };
  return (
    <TableQuestionCard
      {...question}
      heading={<Heading title={title} outcome={questionOutcome(bet.betFor, resultRound, slug, winner)} />}
      labels={{ yes: labelOf('yes'), no: labelOf('no') }}
      heldFirst="yes"
    />
  );
});

/** Two questions side by side. Each key buys YES on its own: on 0 both lose. */
export const RouletteCombinedRow = memo(function RouletteCombinedRow({
  pair,
  resultRound,
  ...betting
}: BettingProps & { pair: QuestionPair; resultRound: RouletteResult | null }) {
  const { title, left, right, labels } = pair;
  const outcomes = [left, right].map((market) =>
    questionOutcome(betting.bet.betFor, resultRound, slugOf(market), winner),
  );
  // Adds up one figure over both markets and counts a missing outcome as 0. If 5 is staked on the
  // left and 3 on the right, and the left wins 10, the heading gets 8 staked and 10 won. With no
  // stake on either, the badge stays hidden.
  const sum = (part: keyof OwnOutcome) => outcomes.reduce((total, one) => total + (one?.[part] ?? 0), 0);
  return (
    <Box gap="space3" padding="space4">
      <Heading title={title} outcome={{ staked: sum('staked'), won: sum('won') }} />
      <Box flexDirection="row" gap="space3">
        <YesKey market={left} label={labels.left} tone="yes" {...betting} />
        <YesKey market={right} label={labels.right} tone="no" {...betting} />
      </Box>
      <TableHoldings
        holdings={[
          { key: `${slugOf(left)}:yes`, label: labels.left },
          { key: `${slugOf(right)}:yes`, label: labels.right },
        ]}
        costs={betting.investedCosts}
      />
    </Box>
  );
});

interface YesKeyProps extends BettingProps {
  market: DisplayMarket;
  label: string;
  /**
   * Sets the look only. The side is fixed to yes below, so the right key with tone `no` still buys
   * YES in its own market.
   */
  tone: TradeSide;
}

/**
 * One shared list, because a new `[]` on each render would count as a changed prop.
 */
const NO_OUTCOMES: [] = [];

function YesKey({ market, label, tone, bettingOpen, stake, bet, balanceMinor }: YesKeyProps) {
  const { ctx } = useCasinoOrderContext(market.id, bettingOpen);
  // Starts from the retail book in the order context, or from null as long as there is no context.
  const book = useCasinoHouseBook(market.id, bettingOpen, ctx?.retailBook ?? null);
  return (
    <TableBetKey
      label={label}
      marketNo={market.id}
      slug={slugOf(market) ?? market.id}
      side="yes"
      tone={tone}
      outcomes={ctx?.data.outcomes ?? NO_OUTCOMES}
      {...{ book, bettingOpen, stake, bet, balanceMinor }}
    />
  );
}
