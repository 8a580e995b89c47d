/*
 * Shows the last dice totals as coloured chips and, when opened, a longer list of past rounds. The
 * table's recent rolls serve both as chips and as the first content of that list, until fetched
 * rows take their place. Both views make their chips with the same function, so a total looks the
 * same in each.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import type { CasinoRoll } from '@/api/casino';
import { Spinner } from '@/ui/feedback/Spinner';

import { rollTone } from '../bets/tableMoney';
import { useCasinoRounds } from '../rounds/casinoHistory';
import { LoadMore, PastRound, PastRounds } from '../table/PastRounds';
import type { HistoryItem, HistoryTone } from '../table/TableHistoryStrip';
import { useGrowingRounds } from '../table/useGrowingRounds';
import { useDiceTexts } from './diceTexts';

/**
 * Just the fields that are drawn, so that recent rolls and fetched history rows both fit.
 */
type Roll = Pick<CasinoRoll, 'roundNo' | 'dieA' | 'dieB' | 'sum'>;

interface Props {
  recent: readonly Roll[];
  game: string;
  /**
   * Keeps a round out of the list while its result has not yet been shown on the table.
   */
  isTold: (roundNo: string) => boolean;
}

/**
 * Keyed by what rollTone can return, so a new tone there fails to compile until it has a colour
 * here.
 */
const TONES: Record<ReturnType<typeof rollTone>, HistoryTone> = { lucky: 'gold', high: 'blue', low: 'grey' };

const chipOf = ({ roundNo, sum }: Roll): HistoryItem => ({
  key: roundNo,
  label: String(sum),
  tone: TONES[rollTone(sum)],
});

/** The last totals, and behind them all past rounds. */
export const RecentRolls = memo(function RecentRolls(props: Props) {
  const { t } = useTranslation();
  const texts = useDiceTexts();
  return (
    <PastRounds
      game={props.game}
      title={t('casino.lastRolls')}
      chips={props.recent.map(chipOf)}
      questionName={texts.name}
      isTold={props.isTold}
      renderRounds={(open) => <AllRolls {...props} open={open} />}
    />
  );
});

function AllRolls({ game, recent, isTold, open }: Props & { open: boolean }) {
  const { t } = useTranslation();
  // The rows are taken out, and the rest of the paging state goes on to LoadMore as it is.
  const { rows, ...more } = useGrowingRounds(useCasinoRounds, game, open);
  // Rows are null before the first load, not empty, so an empty history does not fall back to the
  // recent rolls.
  const rolls: readonly Roll[] = rows ?? recent;
  // The spinner is for the first load alone: once there are rows, or the load has failed, it stays
  // away and LoadMore has the state.
  return (
    <>
      {rolls
        .filter(({ roundNo }) => isTold(roundNo))
        .map((roll) => (
          <PastRound
            key={roll.roundNo}
            chip={chipOf(roll)}
            detail={t('casino.diceRollDetail', {
              dieA: String(roll.dieA),
              dieB: String(roll.dieB),
              sum: String(roll.sum),
            })}
          />
        ))}
      {more.loading && rows === null && !more.failed && <Spinner />}
      <LoadMore {...more} />
    </>
  );
}
