/*
 * Lays out the crash table from the state that useCrashTable gathers. CrashGraph gets the round
 * and its multiplier, and reports the end of a flight back through table.onCrash. The told result
 * feeds the toast and the pop-up. Below the graph stand either the card for the next round or the
 * stake picker with the one market, followed by the bets of the round.
 */
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import { crashTargetMultiplier } from '@/market/betCodes';
import { Box, Text } from '@/ui/primitives';

import { LoadingQuestions } from '../table/BettingArea';
import { NextRoundCard } from '../table/NextRoundCard';
import { RuleList, STAKE_BOUNDS } from '../table/rules';
import { TableHistoryStrip } from '../table/TableHistoryStrip';
import { TableScreen } from '../table/TableScreen';
import { TableStakeMath } from '../table/TableStakeMath';
import { TableStakePicker } from '../table/TableStakePicker';
import { TableStepTitle } from '../table/TableStepTitle';
import { useAnnouncement } from '../table/useAnnouncement';
import { slugOf } from '../table/useGameTable';
import { YourBets } from '../table/YourBets';
import { CrashCard, crashSideLabel } from './CrashCard';
import { CrashGraph } from './CrashGraph';
import type { CrashResult } from './crashRound';
import { useCrashTable } from './useCrashTable';

/**
 * The tone goes by the unrounded multiplier: green from 2, gold from 1.5 up to 2, red below that.
 * So 1.49 is red and 1.5 is gold.
 */
const chipOf = ({ roundNo: key, crashMultiplier: multiplier }: CrashResult) => {
  const label = `${multiplier.toFixed(2)}x`;
  if (multiplier >= 2) return { key, label, tone: 'green' as const };
  return { key, label, tone: multiplier >= 1.5 ? ('gold' as const) : ('red' as const) };
};

/** The multiplier climbs until it crashes; will it reach the target? */
export function CrashScreen() {
  const { t } = useTranslation();
  const toast = useToast();
  const table = useCrashTable();
  const { meta, told, result, past, stake, betting, market } = table;

  // The second argument says whether there is a round result, the same one that the pop-up is
  // given below.
  useAnnouncement(told, result.roundResult !== null, ({ roundNo, crashMultiplier }) => {
    const multiplier = crashMultiplier.toFixed(2);
    toast.show(t('casino.crashLanded', { roundNo, multiplier }), 'info');
  });
  // Names a bet by the target in its slug, as the heading of CrashCard does; a slug without a
  // target is shown as it stands.
  const reaches = (slug: string) => {
    const target = crashTargetMultiplier(slug);
    return target === null ? slug : t('casino.crashReaches', { target: target.toFixed(2) });
  };

  // The pop-up gets its result only once there is a told one, so a round result that is ready
  // earlier stays back and can't give away the multiplier. In interval mode NextRoundCard takes
  // the place of the picker and the question, while the graph and the bets stay. If the market
  // yields no slug, the first question of the metadata lends its own, and failing that the card
  // gets null. YourBets accepts a missing market too, since crashSideLabel then falls back to its
  // own words.
  return (
    <TableScreen
      {...table}
      title={meta?.displayName ?? t('casino.crashTitle')}
      balanceMinor={betting.balanceMinor}
      rules={<CrashRules stake={betting.stake} />}
      resultPopUp={{
        result: told && result.roundResult,
        overline: t('casino.crashTitle'),
        value: told ? `${told.crashMultiplier.toFixed(2)}x` : '',
        onClose: result.dismissResult,
      }}
    >
      <CrashGraph
        status={table.status}
        roundNo={table.roundNo}
        clockLabel={table.clockLabel}
        progress={table.progress}
        outcomeMultiplier={table.multiplier}
        intervalMode={table.intervalMode}
        maxFlightDurationMs={table.longestFlightMs}
        onFlightCrash={table.onCrash}
      />
      {past.length > 0 && (
        <TableHistoryStrip items={past.map(chipOf)} accessibilityLabel={t('casino.crashHistory')} />
      )}
      {table.intervalMode ? (
        <NextRoundCard clockLabel={table.clockLabel} />
      ) : (
        <Box gap="space4" opacity={table.inFlight ? 0.6 : 1}>
          <TableStakePicker
            stake={stake.stake}
            onStakeChange={stake.choose}
            onCustomPress={() => stake.customSheet.current?.present()}
            balanceMinor={betting.balanceMinor}
          />
          <Box gap="space3">
            <TableStepTitle title={t('casino.crashPickTarget')} />
            {market ? (
              <CrashCard
                key={market.id}
                market={market}
                slug={slugOf(market) ?? meta?.questions[0]?.slug ?? null}
                {...betting}
              />
            ) : (
              <LoadingQuestions />
            )}
          </Box>
          <Text variant="diceBody" textAlign="center">
            {t('casino.crashNoCancelHint')}
          </Text>
        </Box>
      )}
      <YourBets
        roundNo={table.roundNo}
        costs={betting.investedCosts}
        bets={result.ledger}
        rowTitle={reaches}
        sideLabel={(side) => crashSideLabel(market, side).toUpperCase()}
      />
    </TableScreen>
  );
}

const ABOUT = [
  'The multiplier starts at 1.00x and accelerates upwards.',
  'Choose your Target Multiplier (e.g., 1.50x, 2.00x, 3.00x, 5.00x, 10.00x) and trade stake before launch.',
  'Strict Fair Rule: No early eject and no order cancellations. All bets are locked in once placed.',
  'If the flight reaches or surpasses your target multiplier before crashing, your trade wins!',
];
const FAIR =
  'Provably Fair: Every crash point is generated using HMAC-SHA256 with pre-committed seed hashes.';

/**
 * The stake is the user's own, while the price of 5.2 and the target of 2.00 are fixed examples
 * that don't follow the market.
 */
function CrashRules({ stake }: { stake: number }) {
  const { t } = useTranslation();
  return (
    <>
      <RuleList lines={ABOUT} />
      <TableStakeMath
        stake={stake}
        examplePrice={5.2}
        exampleTrade={t('casino.crashReaches', { target: '2.00' })}
      />
      <RuleList lines={[FAIR, ...STAKE_BOUNDS]} />
    </>
  );
}
