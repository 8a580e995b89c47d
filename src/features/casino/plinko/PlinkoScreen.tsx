/*
 * Draws the whole plinko table: it gives the plinko rules to the shared game table and spreads
 * what comes back over the playfield, the board, the history and the betting area. A decided round
 * arrives as `reveal`, whose path and bucket go to the board at once. The pop-up, the toast and
 * the result text wait for `told`. The length of the fall is worked out in one place and sets both
 * when the ball counts as landed and how long the table holds the result back.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { CASINO_STAKE_MAX, CASINO_STAKE_MIN } from '@/core/casinoStake';
import { useToast } from '@/core/show';
import { useStableCallback } from '@/core/useStableCallback';
import { plinkoSlugBucket, plinkoWinnerForSlug } from '@/market/betCodes';
import type { DisplayMarket } from '@/market/types';
import { useMotionDuration } from '@/theme/motion';
import { useLayoutDimensions, useTheme } from '@/theme/theme';
import { feel } from '@/ui/feel';
import { Picture } from '@/ui/Picture';

import { roundOutcome } from '../rounds/ownOutcome';
import { useHeldReveal } from '../rounds/reveal';
import { BettingArea } from '../table/BettingArea';
import { RuleText } from '../table/rules';
import { TablePlayfield } from '../table/TablePlayfield';
import { TableScreen } from '../table/TableScreen';
import { TableStakeMath } from '../table/TableStakeMath';
import { useAnnouncement } from '../table/useAnnouncement';
import { useFillToast } from '../table/useFillToast';
import { type GameRules, questionTitle, slugOf, useGameTable } from '../table/useGameTable';
import { plinkoDropDurationMs, ROW_COUNT } from './board';
import { PlinkoBoard } from './PlinkoBoard';
import { PlinkoQuestionCard, PlinkoUnavailableQuestion } from './PlinkoQuestionCard';
import { PLINKO_ROUNDS, type PlinkoMetadata, type PlinkoResult } from './plinkoRound';
import { RecentDrops } from './RecentDrops';

const COVER = require('../../../../assets/games/plinko-cover.webp') as number;
/** The ball lies in its bucket for a moment before anybody says so. */
const GLANCE_MS = 1400;

const winner = (slug: string, { bucket }: PlinkoResult) => plinkoWinnerForSlug(slug, bucket);
/**
 * `revealMs` is left out because it depends on the theme's motion unit, which only a hook can
 * give; the screen adds it.
 */
const RULES: Omit<GameRules<PlinkoMetadata>, 'revealMs'> = {
  game: 'plinko',
  tag: 'plinko',
  bundle: PLINKO_ROUNDS,
  winner,
};
/**
 * A market whose slug names no bucket gets Infinity and so sorts behind the real buckets.
 */
const place = (market: DisplayMarket) => plinkoSlugBucket(slugOf(market)) ?? Infinity;
/**
 * Equal places must be caught first: Infinity minus Infinity is NaN, which is no usable answer for
 * a sort.
 */
const byBucket = (one: DisplayMarket, two: DisplayMarket) =>
  place(one) === place(two) ? 0 : place(one) - place(two);

/** A ball falls through the pegs; in which bucket will it land? */
export function PlinkoScreen() {
  const { t } = useTranslation();
  const toast = useToast();
  const { borderRadii } = useTheme();
  const { width } = useLayoutDimensions();
  const unit = useMotionDuration();
  // Names a bucket question for the fill toast, the rules, the history and the row titles. A slug
  // that names no bucket is shown as it stands.
  const questionName = useStableCallback((slug: string) => {
    const bucket = plinkoSlugBucket(slug);
    return bucket === null ? slug : t('casino.plinkoBucketNamed', { bucket: String(bucket + 1) });
  });
  const onPlaced = useFillToast(questionName);
  // The length follows the result's own row count, since the tall board takes longer. With a unit
  // of 220 ms, eight rows last about 1879 ms and sixteen about 2519 ms.
  const dropMs = ({ rowCount }: PlinkoResult) => plinkoDropDurationMs(unit, rowCount);
  // The glance is added to the fall: about 2519 + 1400 = 3919 ms for sixteen rows at a unit of 220
  // ms.
  const table = useGameTable({ ...RULES, onPlaced, revealMs: (result) => dropMs(result) + GLANCE_MS });
  const { meta, markets, phase, clock, reveal, told, roundNo, result, past, betting } = table;
  // Gets the same fall without the glance, so that the board can show the ball as landed before
  // the result is announced.
  const landed = useHeldReveal(reveal, reveal ? dropMs(reveal) : 0);

  const slugs = meta?.questions.map(({ slug }) => slug) ?? [];
  const own = roundOutcome(betting.bet.betFor, told, slugs, winner);
  useAnnouncement(told, own !== null, ({ roundNo: dropped, bucket }) => {
    feel.warning();
    toast.show(t('casino.roundDropped', { roundNo: dropped, bucket: String(bucket + 1) }), 'info');
  });
  // Copied first, because sort works in place and the list belongs to the table. The first entry
  // then shows whether bucket 0 has a market: if its place is not 0, the notice for the first
  // bucket is drawn.
  const sorted = [...markets].sort(byBucket);

  // When betting ends the document speaks of the next round already; the pegs stay until this one's ball lies.
  const [rowCount, setRowCount] = useState<number | null>(null);
  // The revealed round decides the number of rows; without one, the current round does, but only
  // while betting is open or when no count is stored yet. If 16 rows are up and the document
  // already brings a round with 8, the 16 stay through the other phases.
  const round = reveal ?? (phase === 'open' || rowCount === null ? meta?.currentRound : null);
  // Setting state during render makes React render again before the old count is painted. The
  // comparison is what ends the loop: on the second pass the counts are equal.
  if (round && round.rowCount !== rowCount) setRowCount(round.rowCount);

  return (
    <TableScreen
      {...table}
      title={meta?.displayName ?? t('casino.plinkoTitle')}
      background="surfacePage"
      balanceMinor={betting.balanceMinor}
      rules={<PlinkoRules stake={betting.stake} meta={meta} questionName={questionName} />}
      resultPopUp={{
        result: told && result.roundResult,
        overline: t('casino.plinkoTotal'),
        value: told ? String(told.bucket + 1) : '',
        onClose: result.dismissResult,
      }}
    >
      <TablePlayfield
        status={phase}
        roundNo={roundNo}
        clockLabel={clock.clockLabel}
        progress={clock.progress}
        resultText={told && `${t('casino.plinkoTotal')} ${told.bucket + 1}`}
        throwInLabel={t('casino.plinkoDropIn')}
        inAirLabel={t('casino.dropping')}
      >
        <Picture
          uri={COVER}
          label={t('casino.plinkoArtLabel')}
          style={{ width: width * 0.24, aspectRatio: 1, borderRadius: borderRadii.lg }}
        />
      </TablePlayfield>
      <PlinkoBoard
        path={reveal?.path ?? null}
        bucket={reveal?.bucket ?? null}
        rolling={phase === 'rolling'}
        landed={landed !== null}
        rowCount={rowCount ?? ROW_COUNT}
        revealKey={reveal ? `drop:${reveal.roundNo}` : `idle:${roundNo ?? 'none'}`}
      />
      {past.length > 0 && (
        <RecentDrops recent={past} game={RULES.game} isTold={table.isTold} questionName={questionName} />
      )}
      <BettingArea table={table} heading={t('casino.plinkoQuestionsTitle')} rowTitle={questionName}>
        {sorted[0] && place(sorted[0]) !== 0 && (
          <PlinkoUnavailableQuestion title={t('casino.plinkoWillLandBucket', { bucket: '1' })} />
        )}
        {sorted.map((market) => (
          <PlinkoQuestionCard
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

interface RulesProps {
  stake: number;
  meta: PlinkoMetadata | null;
  questionName: (slug: string) => string;
}

function PlinkoRules({ stake, meta, questionName }: RulesProps) {
  const { t } = useTranslation();
  // The stake example needs a price above 0. Without metadata or such a question it is left out.
  const example = meta?.questions.find(({ fairYes }) => fairYes > 0);
  return (
    <>
      <RuleText>{t('casino.plinkoRulesRows', { rows: String(ROW_COUNT) })}</RuleText>
      <RuleText>{t('casino.plinkoRulesPrediction')}</RuleText>
      <RuleText>{t('casino.plinkoRulesMarkets')}</RuleText>
      <RuleText>{t('casino.plinkoRulesMultipliers')}</RuleText>
      <RuleText>{t('casino.plinkoRulesIndependent')}</RuleText>
      <RuleText>{t('casino.plinkoRulesMinimum', { amount: String(CASINO_STAKE_MIN) })}</RuleText>
      <RuleText>{t('casino.plinkoRulesMaximum', { amount: String(CASINO_STAKE_MAX) })}</RuleText>
      {example && (
        <TableStakeMath
          stake={stake}
          examplePrice={example.fairYes}
          exampleTrade={`${questionName(example.slug)} · ${t('common.yes')}`}
        />
      )}
    </>
  );
}
