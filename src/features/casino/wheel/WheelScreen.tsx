/*
 * Puts the wheel game together from the shared table parts. `useGameTable` takes the rules of this
 * game and gives back the round, the markets and the betting state, which the screen turns into
 * colour names, history chips and one question card for each market. The wheel and the slice
 * counts on the cards use the same `segments`, so the odds shown match the wheel that is drawn.
 */
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import { wheelWinnerForSlug } from '@/market/betCodes';

import { BettingArea } from '../table/BettingArea';
import { RuleHeading, RuleText } from '../table/rules';
import { TableHistoryStrip } from '../table/TableHistoryStrip';
import { TableScreen } from '../table/TableScreen';
import { TableStakeMath } from '../table/TableStakeMath';
import { useAnnouncement } from '../table/useAnnouncement';
import { type GameRules, questionTitle, slugOf, useGameTable } from '../table/useGameTable';
import { WheelCard } from './WheelCard';
import { WheelQuestionCard } from './WheelQuestionCard';
import { DEFAULT_WHEEL_SEGMENTS, WHEEL_ROUNDS, wheelColorForSlug, type WheelMetadata } from './wheelRound';
import { WHEEL_LAND_MS } from './WheelSpinner';

const RULES: GameRules<WheelMetadata> = {
  game: 'wheel',
  tag: 'wheel',
  bundle: WHEEL_ROUNDS,
  // The slug alone does not settle a market; the colour of the round has to come with it.
  winner: (slug, { wheelColor }) => wheelWinnerForSlug(slug, wheelColor),
  // 2800 ms of landing and 400 more make 3200 ms, so a reveal of this length outlasts the movement
  // of the wheel.
  revealMs: () => WHEEL_LAND_MS + 400,
};

/** The wheel spins; which colour will it land on? */
export function WheelScreen() {
  const { t } = useTranslation();
  const toast = useToast();
  const table = useGameTable(RULES);
  const { meta, markets, reveal, told, result, past, betting } = table;
  // Until metadata is there, the default layout gives the wheel something to draw.
  const segments = meta?.segments ?? DEFAULT_WHEEL_SEGMENTS;

  useAnnouncement(told, result.roundResult !== null, ({ roundNo, wheelColor }) => {
    const color = t(`casino.wheelColor.${wheelColor}`);
    toast.show(t('casino.wheelLanded', { roundNo, color }), 'info');
  });
  const resultName = told && t(`casino.wheelColor.${told.wheelColor}`).toUpperCase();
  // The round number doubles as the React key, so it must not repeat within `past`.
  const chips = past.map(({ roundNo: key, wheelColor }) => ({
    key,
    label: t(`casino.wheelColorShort.${wheelColor}`),
    tone: wheelColor,
  }));
  const questionOf = (slug: string | null) => meta?.questions.find((question) => question.slug === slug);
  // The question in the metadata goes first. The slug still gives a colour when the metadata is
  // absent or lacks this question.
  const colorOf = (slug: string | null) => questionOf(slug)?.color ?? wheelColorForSlug(slug);

  return (
    <TableScreen
      {...table}
      title={meta?.displayName ?? t('casino.wheelTitle')}
      balanceMinor={betting.balanceMinor}
      rules={<WheelRules stake={betting.stake} />}
      resultPopUp={{
        result: result.roundResult,
        overline: t('casino.wheelTitle'),
        value: resultName ?? '',
        onClose: result.dismissResult,
      }}
    >
      <WheelCard table={table} segments={segments} reveal={reveal} resultName={resultName} />
      {chips.length > 0 && <TableHistoryStrip items={chips} accessibilityLabel={t('casino.lastRolls')} />}
      <BettingArea
        table={table}
        heading={t('casino.wheelQuestionsTitle')}
        rowTitle={(slug) => {
          // Here the slug goes first: `wheel_gold` gives the translated gold, another slug gives
          // the title of its question, and without a question the slug itself is shown.
          const color = wheelColorForSlug(slug);
          return color ? t(`casino.wheelColor.${color}`) : (questionOf(slug)?.title ?? slug);
        }}
      >
        {markets.map((market) => {
          const slug = slugOf(market);
          // If this is null, no slice equals it, so the count below is 0 and the card leaves the
          // count out.
          const color = colorOf(slug);
          return (
            <WheelQuestionCard
              key={market.id}
              market={market}
              slug={slug}
              title={questionTitle(meta, market)}
              color={color}
              slices={segments.filter((one) => one === color).length}
              totalSlices={segments.length}
              {...betting}
            />
          );
        })}
      </BettingArea>
    </TableScreen>
  );
}

/**
 * The stake is the one chosen at the table, while the price of 0.52 is a fixed example and follows
 * no market.
 */
function WheelRules({ stake }: { stake: number }) {
  const { t } = useTranslation();
  return (
    <>
      <RuleText>{t('casino.wheelRulesIntro')}</RuleText>
      <RuleHeading>{t('casino.wheelRulesColorsTitle')}</RuleHeading>
      <RuleText>{t('casino.wheelRulesColors')}</RuleText>
      <RuleHeading>{t('casino.wheelRulesFairTitle')}</RuleHeading>
      <RuleText>{t('casino.wheelRulesFair')}</RuleText>
      <TableStakeMath
        stake={stake}
        examplePrice={0.52}
        exampleTrade={`${t('casino.wheelColor.gold')} · ${t('common.yes')}`}
      />
    </>
  );
}
