/*
 * Puts the chicken game together: the road with its clock, the past results, the questions to bet
 * on and the rules. useGameTable plays the rounds by RULES and gives two views of a result:
 * reveal, which the road acts out, and told, which may be put into words. While there is a reveal
 * but nothing told, the chicken is still running, and the screen must not say how it ends.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import { chickenWinnerForSlug } from '@/market/betCodes';
import { useTheme } from '@/theme/theme';
import { Box } from '@/ui/primitives';

import { rolledRoundNo } from '../rounds/roundClock';
import { BettingArea } from '../table/BettingArea';
import { RuleHeading, RuleText } from '../table/rules';
import { TableHistoryStrip } from '../table/TableHistoryStrip';
import { TableScreen } from '../table/TableScreen';
import { TableStakeMath } from '../table/TableStakeMath';
import { useAnnouncement } from '../table/useAnnouncement';
import { type GameRules, questionTitle, slugOf, useGameTable } from '../table/useGameTable';
import { ChickenHud } from './ChickenHud';
import { ChickenQuestionCard } from './ChickenQuestionCard';
import { ChickenRoad } from './ChickenRoad';
import {
  CHICKEN_ROUNDS,
  chickenChancePercent,
  chickenLanesForSlug,
  type ChickenMetadata,
  type ChickenResult,
  DEFAULT_CHICKEN_LANES,
  DEFAULT_SURVIVE_PER_LANE,
} from './chickenRound';
import { chickenRunMs } from './road';

/** After the run, before anybody says how it ended. */
const PAUSE_MS = 400;
/**
 * From this many lanes on, a past run that ended on the road gets a green chip instead of a grey
 * one.
 */
const FAR = 5;

const RULES: GameRules<ChickenMetadata> = {
  game: 'chicken',
  tag: 'chicken',
  bundle: CHICKEN_ROUNDS,
  winner: (slug, { chickenLanes }) => chickenWinnerForSlug(slug, chickenLanes),
  // The wait depends on the result, as a longer run takes longer to show. It uses the same road
  // timing as the animation, so the two must change together or the text would give the ending
  // away.
  revealMs: ({ chickenLanes }, { lanes }) => chickenRunMs(chickenLanes, lanes) + PAUSE_MS,
};

/**
 * Reaching the side goes before the count. Otherwise 5 lanes give a green "5" and 4 a grey "4".
 * The round's number serves as the key in the strip.
 */
const chipOf = ({ roundNo: key, reachedSide, chickenLanes }: ChickenResult) => {
  if (reachedSide) return { key, label: '🎉', tone: 'gold' as const };
  const tone = chickenLanes >= FAR ? ('green' as const) : ('grey' as const);
  return { key, label: String(chickenLanes), tone };
};

/** A chicken crosses the road; how far will it get? */
export function ChickenScreen() {
  const { t } = useTranslation();
  const toast = useToast();
  const { shadows } = useTheme();
  // Zero until the first layout, and the road is not drawn before that. The width is rounded
  // because a new one makes the road start afresh, which a fraction of a pixel should not do.
  const [width, setWidth] = useState(0);
  const table = useGameTable(RULES);
  const { meta, markets, phase, clock, reveal, told, roundNo, result, past, betting } = table;
  // Until the metadata is there, the defaults give the road its lanes and the questions their
  // chances.
  const totalLanes = meta?.lanes ?? DEFAULT_CHICKEN_LANES;
  const survive = meta?.survivePerLane ?? DEFAULT_SURVIVE_PER_LANE;

  // Hangs on told and not on reveal, so the toast cannot come before the run is over. It also
  // passes on whether the pop-up has a result to show.
  useAnnouncement(told, result.roundResult !== null, ({ roundNo: landed, reachedSide, chickenLanes }) =>
    toast.show(
      reachedSide
        ? t('casino.chickenLandedSafe', { roundNo: landed })
        : t('casino.chickenLandedHit', { roundNo: landed, count: chickenLanes }),
      'info',
    ),
  );
  // The panel over the road and the pop-up share this wording.
  const ending = ({ reachedSide, chickenLanes }: ChickenResult) =>
    reachedSide ? t('casino.chickenResultSafe') : t('casino.chickenResultLanes', { count: chickenLanes });
  const resultText = told && ending(told);
  // Remains true through the pause after the run, until the result is told.
  const isRunning = reveal !== null && told === null;
  const { timing } = table.round;
  // The next round may be known already while this one's chicken is on the road.
  const runNo = meta && timing && (isRunning || phase === 'rolling') ? rolledRoundNo(meta, timing) : roundNo;

  // Gives undefined while there is no metadata or when no question has this slug, so callers need
  // something to fall back on.
  const questionOf = (slug: string | null) => meta?.questions.find((question) => question.slug === slug);
  // Names a bet by the lanes in its slug: as many as the road has, or more, mean the far side. A
  // slug that tells no lanes falls back to the question's title, and then to the slug itself.
  const rowTitle = (slug: string) => {
    const lanes = chickenLanesForSlug(slug);
    if (lanes === null) return questionOf(slug)?.title ?? slug;
    return lanes >= totalLanes ? t('casino.chickenRowSide') : t('casino.chickenRowLanes', { count: lanes });
  };

  // The panel gets "rolling" as long as the chicken runs, even if the phase has moved on to the
  // next round. The road itself follows the phase, and runs to its end by the lanes of reveal.
  return (
    <TableScreen
      {...table}
      title={meta?.displayName ?? t('casino.chickenTitle')}
      balanceMinor={betting.balanceMinor}
      rules={<ChickenRules stake={betting.stake} />}
      resultPopUp={{
        result: result.roundResult,
        overline: t('casino.chickenTitle'),
        value: resultText ?? '',
        onClose: result.dismissResult,
      }}
    >
      <Box
        borderRadius="xl"
        overflow="hidden"
        style={shadows.elev2}
        onLayout={({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width))}
      >
        {width > 0 && (
          <ChickenRoad
            width={width}
            lanes={totalLanes}
            running={phase === 'rolling'}
            landedLanes={reveal?.chickenLanes ?? null}
          >
            <ChickenHud
              status={isRunning ? 'rolling' : phase}
              roundNo={runNo}
              clockLabel={clock.clockLabel}
              progress={clock.progress}
              resultText={resultText}
            />
          </ChickenRoad>
        )}
      </Box>
      {past.length > 0 && (
        <TableHistoryStrip items={past.map(chipOf)} accessibilityLabel={t('casino.lastRolls')} />
      )}
      <BettingArea table={table} heading={t('casino.chickenQuestionsTitle')} rowTitle={rowTitle}>
        {markets.map((market) => {
          const slug = slugOf(market);
          // The metadata's number goes first and the one read from the slug second. If both are
          // missing, the card shows the plain title and no chance.
          const lanes = questionOf(slug)?.lanes ?? chickenLanesForSlug(slug);
          return (
            <ChickenQuestionCard
              key={market.id}
              market={market}
              slug={slug}
              title={questionTitle(meta, market)}
              lanes={lanes}
              totalLanes={totalLanes}
              chancePercent={lanes === null ? null : chickenChancePercent(lanes, survive)}
              {...betting}
            />
          );
        })}
      </BettingArea>
    </TableScreen>
  );
}

/**
 * The worked sum takes the player's present stake, but a fixed price of 1.16, for a yes on the far
 * side. It is an example and does not follow the market.
 */
function ChickenRules({ stake }: { stake: number }) {
  const { t } = useTranslation();
  return (
    <>
      <RuleText>{t('casino.chickenRulesIntro')}</RuleText>
      <RuleHeading>{t('casino.chickenRulesQuestionsTitle')}</RuleHeading>
      <RuleText>{t('casino.chickenRulesQuestions')}</RuleText>
      <RuleHeading>{t('casino.chickenRulesFairTitle')}</RuleHeading>
      <RuleText>{t('casino.chickenRulesFair')}</RuleText>
      <TableStakeMath
        stake={stake}
        examplePrice={1.16}
        exampleTrade={`${t('casino.chickenQuestionSide')} · ${t('common.yes')}`}
      />
    </>
  );
}
