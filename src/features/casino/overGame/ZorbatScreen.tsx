/*
 * Runs the betting screen for one match, or for whichever match the data offers when no id is
 * given. Two overs matter at once: the current one, on which bets are taken, and the shown one,
 * which may still be in play. A shared clock gives their phases, from which follow the seconds
 * left, whether bets are open and which result may be told. That result feeds the pop-up, the
 * toast and the refresh of bets and wallet. With no match but a next one known, the panel gives
 * way to a card for that match.
 */
import { useTranslation } from 'react-i18next';

import { invalidateCasinoMyRounds, invalidateWalletQueries } from '@/api/invalidation';
import { useToast } from '@/core/show';
import { zbWinnerForSlug } from '@/market/betCodes';
import type { TradeSide } from '@/market/types';
import { Box, Text } from '@/ui/primitives';

import { useOneTapBet } from '../bets/useOneTapBet';
import { useTableResult } from '../rounds/useTableResult';
import { LoadingQuestions } from '../table/BettingArea';
import { TableScreen } from '../table/TableScreen';
import { TableStakePicker } from '../table/TableStakePicker';
import { TableStepTitle } from '../table/TableStepTitle';
import { useAnnouncement } from '../table/useAnnouncement';
import { questionTitle, slugOf } from '../table/useGameTable';
import { useTableBalance } from '../table/useTableBalance';
import { useTableStake } from '../table/useTableStake';
import { YourBets } from '../table/YourBets';
import { zbClosesOnOverEnd } from './lobbyRow';
import {
  zbAnnounced,
  zbMatchHistory,
  zbQuestionLines,
  zbResultOf,
  zbRoundPhase,
  zbShownOver,
  zbSlugOf,
} from './overPhase';
import { secondsUntil, useOverClock } from './useOverClock';
import { OVER_GAME, useZorbatRound } from './useZorbatRound';
import { ZbMatchHeader } from './ZbMatchHeader';
import { ZbNextMatchCard, ZbUpNextLine } from './ZbNextMatch';
import { ZbOverHistory } from './ZbOverHistory';
import { ZbOverPanel } from './ZbOverPanel';
import { ZbQuestionCard } from './ZbQuestionCard';
import { ZbRules } from './ZbRules';

/** The overs of one match: while one is bowled, bets are taken on the next. */
export function ZorbatScreen({ matchId }: { matchId: string | null }) {
  const { t } = useTranslation();
  const toast = useToast();
  const round = useZorbatRound(matchId);
  const { meta, markets } = round;
  const current = meta?.currentRound ?? null;
  const shown = zbShownOver(meta);
  const nowMs = useOverClock([current, shown], meta);
  const phase = zbRoundPhase(current, nowMs);
  // Without a clock, betting ends with the over before: bets on over 7 come with a notice naming
  // over 6.
  const clocked = !zbClosesOnOverEnd(current);
  // Zero for a missing or settled round and for one without a clock, so zero alone does not mean
  // that betting has just ended.
  const secondsLeft = clocked && current && !current.settled ? secondsUntil(current.closesAt, nowMs) : 0;
  const isBetting = phase === 'betting';
  // Set only when the shown over is a different, unsettled one. The comparison is by identity, so
  // it relies on zbShownOver handing back the very object in meta.currentRound when the two are
  // the same.
  const inPlayRoundNo = shown && shown !== current && !shown.settled ? shown.roundNo : null;

  const bet = useOneTapBet({
    roundNo: current?.roundNo ?? null,
    closesAt: current?.closesAt ?? null,
    game: OVER_GAME,
    onPlaced: invalidateCasinoMyRounds,
  });
  const announced = zbAnnounced(meta, phase);
  // A voided over has no winners, so it is kept out of reveal and passed on as refundedNo instead.
  // For one announced over, at most one of the two is set.
  const reveal = announced?.voidReason ? null : announced;
  // The over is live but its outcome is not announced yet. Both the result and the balance hooks
  // are told, so they work from the same state.
  const isUntold = phase === 'live' && !announced;
  const result = useTableResult({
    game: OVER_GAME,
    roundNo: current?.roundNo ?? null,
    inPlayRoundNo,
    isUntold,
    reveal,
    refundedNo: announced?.voidReason ? announced.roundNo : null,
    winnerFor: (slug) => zbWinnerForSlug(slug, reveal),
  });
  const stake = useTableStake();
  const { balanceMinor, walletText } = useTableBalance(isUntold);

  // Counted overs only bring a toast. A refund also makes the player's rounds and the wallet
  // queries stale, so that the returned stakes show up.
  useAnnouncement(announced, result.roundResult !== null, ({ over, runs, voidReason }) => {
    if (!voidReason) {
      toast.show(t('casino.zbLanded', { over: String(over), runs: String(runs) }), 'info');
      return;
    }
    toast.show(t('casino.zbRefunded', { over: String(over) }), 'info');
    invalidateCasinoMyRounds();
    invalidateWalletQueries();
  });

  // Bets are on the current over, so its figures come first; the shown over fills in when there is
  // no current one.
  const lines = zbQuestionLines(current ?? shown);
  const names = {
    rowTitle: (text: string) => {
      const slug = zbSlugOf(text);
      // Text that matches no known question is shown as it came.
      return slug ? t(`casino.zbRowTitle.${slug}`, lines) : text;
    },
    sideLabel: (side: TradeSide) => t(side === 'yes' ? 'common.yes' : 'common.no').toUpperCase(),
  };
  // Titles both bet lists below. They read the same ledger and are told apart by round number, one
  // for the over being bet on and one for the over in play.
  const betsOn = (over: number) => t('casino.zbBetsOnOver', { over: String(over) });
  const match = meta?.match ?? null;
  const next = meta?.nextMatch ?? null;
  // Only without a match id: a screen opened for one particular match says that it is over rather
  // than moving on to the next.
  const isBetweenMatches = !matchId && !match && next !== null;
  // The empty text appears only if there is no match, no round and no card for a next match to
  // show.
  const hasNothing = !match && !current && !isBetweenMatches;
  // Spread into each question card. With a clock, bets need both the betting phase and time left;
  // without one the phase alone decides, as secondsLeft is then always 0.
  const betting = {
    bettingOpen: isBetting && (!clocked || secondsLeft > 0),
    stake: stake.stake,
    bet,
    investedCosts: result.invested.costs,
    balanceMinor,
  };

  // The panel gets the phase of the over it shows, which is worked out anew when that is not the
  // current one. If meta names no betting time, its bar assumes 25 seconds.
  return (
    <TableScreen
      title={meta?.displayName ?? t('casino.zbTitle')}
      round={round}
      {...{ walletText, balanceMinor, stake }}
      empty={{
        isEmpty: hasNothing,
        title: t(matchId ? 'casino.zbMatchOverTitle' : 'casino.zbNoMatchTitle'),
        body: t(matchId ? 'casino.zbMatchOverBody' : 'casino.zbNoMatchBody'),
      }}
      rules={<ZbRules stake={stake.stake} />}
      resultPopUp={{
        result: result.roundResult,
        overline: reveal ? t('casino.zbOver', { over: String(reveal.over) }) : t('casino.zbTitle'),
        value: reveal ? t('casino.zbRuns', { runs: String(reveal.runs) }).toUpperCase() : '',
        onClose: result.dismissResult,
      }}
    >
      {isBetweenMatches && <ZbNextMatchCard match={next} />}
      {match && <ZbMatchHeader match={match} />}
      {!matchId && match && next && next.matchId !== match.matchId && <ZbUpNextLine match={next} />}
      {!isBetweenMatches && (
        <ZbOverPanel
          phase={shown === current ? phase : zbRoundPhase(shown, nowMs)}
          round={shown}
          result={zbResultOf(meta, shown)}
          secondsLeft={secondsLeft}
          bettingSeconds={meta?.bettingSeconds ?? 25}
          clocked={clocked}
        />
      )}
      <ZbOverHistory overs={zbMatchHistory(meta)} />
      {isBetting && (
        <TableStakePicker
          stake={stake.stake}
          onStakeChange={stake.choose}
          onCustomPress={() => stake.customSheet.current?.present()}
          balanceMinor={balanceMinor}
        />
      )}
      {isBetting && current && (
        <Box gap="space3">
          <TableStepTitle title={t('casino.zbQuestionsTitle', { over: String(current.over) })} />
          {!clocked && (
            <Text variant="diceBody">
              {t('casino.zbClosesWhenOverEnds', { over: String(current.over - 1) })}
            </Text>
          )}
          {markets.length === 0 && <LoadingQuestions />}
          {markets.map((market) => (
            <ZbQuestionCard
              key={market.id}
              market={market}
              slug={slugOf(market)}
              title={questionTitle(meta, market)}
              {...lines}
              {...betting}
            />
          ))}
        </Box>
      )}
      <YourBets
        roundNo={current?.roundNo ?? null}
        costs={result.invested.costs}
        bets={result.ledger}
        {...names}
        {...(current && { title: betsOn(current.over) })}
      />
      {inPlayRoundNo !== null && shown && (
        <YourBets
          roundNo={inPlayRoundNo}
          costs={result.inPlayInvested.costs}
          bets={result.ledger}
          {...names}
          title={betsOn(shown.over)}
        />
      )}
    </TableScreen>
  );
}
