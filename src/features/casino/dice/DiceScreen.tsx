/*
 * Puts together the dice table: the playfield, recent rolls, questions, rules and result pop-up.
 * The shared table hook gets the dice rules and a callback for placed bets, and returns the state
 * that the parts below read. What shows a result here reads the told round, so dice, text and
 * pop-up change together. The questions are put in a fixed order before they are drawn.
 */
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import { diceWinnerForSlug } from '@/market/betCodes';
import type { DisplayMarket } from '@/market/types';
import { useLayoutDimensions, useRs } from '@/theme/theme';
import { feel } from '@/ui/feel';

import { roundOutcome } from '../rounds/ownOutcome';
import { BettingArea } from '../table/BettingArea';
import { RuleList, STAKE_BOUNDS } from '../table/rules';
import { TablePlayfield } from '../table/TablePlayfield';
import { TableScreen } from '../table/TableScreen';
import { TableStakeMath } from '../table/TableStakeMath';
import { useAnnouncement } from '../table/useAnnouncement';
import { useFillToast } from '../table/useFillToast';
import { type GameRules, questionTitle, slugOf, useGameTable } from '../table/useGameTable';
import { DicePair } from './DicePair';
import { DiceQuestionCard } from './DiceQuestionCard';
import { DICE_ROUNDS, type DiceMetadata, type DiceResult } from './diceRound';
import { useDiceTexts } from './diceTexts';
import { RecentRolls } from './RecentRolls';

/**
 * Only the sum decides: 4+3 and 5+2 settle every question alike.
 */
const winner = (slug: string, { sum }: DiceResult) => diceWinnerForSlug(slug, sum);
const RULES: GameRules<DiceMetadata> = { game: 'dice', tag: 'dice', bundle: DICE_ROUNDS, winner };

/** The questions that everybody knows come first. */
const LEADING = ['sum_gt_7', 'sum_lt_7', 'sum_eq_7', 'sum_gt_9'];
/**
 * A market that is not in the list, or has no slug, gets 4, one past the last index. The sort is
 * stable, so such markets follow the four leading ones in the order they came in.
 */
const place = (market: DisplayMarket) => {
  const found = LEADING.indexOf(slugOf(market) ?? '');
  return found < 0 ? LEADING.length : found;
};

/** Two dice are thrown; what will they add up to? */
export function DiceScreen() {
  const { t } = useTranslation();
  const toast = useToast();
  const rs = useRs();
  const { width } = useLayoutDimensions();
  const texts = useDiceTexts();
  // Made before the table, because the table takes it along with the rules.
  const onPlaced = useFillToast(texts.name);
  const table = useGameTable({ ...RULES, onPlaced });
  const { meta, markets, phase, clock, told, roundNo, result, past, betting } = table;

  const slugs = meta?.questions.map(({ slug }) => slug) ?? [];
  // Works out the player's own outcome from their bets, the told result and the slugs of this
  // game. Without metadata there are no slugs to look through.
  const own = roundOutcome(betting.bet.betFor, told, slugs, winner);
  // The round number gets another name here, since the announced round need not be the one that
  // the table now shows.
  useAnnouncement(told, own !== null, ({ roundNo: landed, dieA, dieB, sum }) => {
    feel.warning();
    const rolled = { roundNo: landed, dieA: String(dieA), dieB: String(dieB), sum: String(sum) };
    toast.show(t('casino.roundRolled', rolled), 'info');
  });
  // Sorts a copy, as sorting in place would reorder the table's own list.
  const sorted = [...markets].sort((one, two) => place(one) - place(two));

  // The table's state is spread first, so the props named after it win where names meet. Until a
  // result is told, the dice get null and the pop-up an empty value. The dice take 15% of the
  // width up to a scaled 62: a width of 400 asks for 60. Their reveal key is the told round
  // number, so each newly told round makes them settle again, even on equal values.
  return (
    <TableScreen
      {...table}
      title={meta?.displayName ?? t('casino.diceTitle')}
      balanceMinor={betting.balanceMinor}
      rules={<DiceRules stake={betting.stake} />}
      resultPopUp={{
        result: result.roundResult,
        overline: t('casino.diceTotal'),
        value: told ? String(told.sum) : '',
        onClose: result.dismissResult,
      }}
    >
      <TablePlayfield
        status={phase}
        roundNo={roundNo}
        clockLabel={clock.clockLabel}
        progress={clock.progress}
        resultText={told && `${told.dieA}+${told.dieB}=${told.sum}`}
        throwInLabel={t('casino.diceRollsIn')}
        inAirLabel={t('casino.rolling')}
      >
        <DicePair
          dieA={told?.dieA ?? null}
          dieB={told?.dieB ?? null}
          rolling={phase === 'rolling'}
          size={Math.min(Math.round(width * 0.15), rs(62))}
          revealKey={told?.roundNo ?? 'idle'}
        />
      </TablePlayfield>
      {past.length > 0 && <RecentRolls recent={past} game={RULES.game} isTold={table.isTold} />}
      <BettingArea table={table} heading={t('casino.diceQuestionsTitle')} rowTitle={texts.row}>
        {sorted.map((market) => (
          <DiceQuestionCard
            key={market.id}
            market={market}
            slug={slugOf(market)}
            title={questionTitle(meta, market)}
            {...betting}
          />
        ))}
      </BettingArea>
    </TableScreen>
  );
}

/**
 * Shown above the stake example; the bounds that the tables share come below it.
 */
const ABOUT = [
  'Two standard 6-sided dice are rolled each round.',
  'Predict the total sum of the two dice added together.',
  'Each card is one question, such as 8 or more or exactly 7. Yes and No are both buys on that question.',
  'Every key shows its multiplier (2.32x returns ₹2.32 for each ₹1 charged) and what you win at your amount.',
  'Every roll is independent: the last rolls never change the chances of the next one.',
];

/**
 * The example is reckoned with the stake now chosen on the table, so it changes as the player
 * changes the amount.
 */
function DiceRules({ stake }: { stake: number }) {
  const { t } = useTranslation();
  return (
    <>
      <RuleList lines={ABOUT} />
      <TableStakeMath
        stake={stake}
        examplePrice={4.3}
        exampleTrade={`${t('casino.diceTotalAbove', { value: '7' })} · ${t('common.yes')}`}
      />
      <RuleList lines={STAKE_BOUNDS} />
    </>
  );
}
