/*
 * Puts the flush table together: the playfield with its cards, the strip of past hands, the
 * betting area and the rules. useGameTable gets RULES and delivers the round, clock, markets and
 * betting state, which this screen passes to the shared table parts with flush wording added. The
 * told result feeds the cards, the result line and the announcement, while the pop-up has a result
 * of its own.
 */
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import { flushWinnerForSlug } from '@/market/betCodes';
import { useLayoutDimensions, useRs } from '@/theme/theme';

import { BettingArea } from '../table/BettingArea';
import { TableHistoryStrip } from '../table/TableHistoryStrip';
import { TablePlayfield } from '../table/TablePlayfield';
import { TableScreen } from '../table/TableScreen';
import { useAnnouncement } from '../table/useAnnouncement';
import { type GameRules, questionTitle, slugOf, useGameTable } from '../table/useGameTable';
import { flushHandForSlug, flushHandTone, isFlushHand } from './cards';
import { FlushQuestionCard } from './FlushQuestionCard';
import { FlushReveal } from './FlushReveal';
import { FLUSH_ROUNDS, type FlushMetadata } from './flushRound';
import { FlushRules } from './FlushRules';

/**
 * Stands outside the component so that useGameTable gets the same object on each render.
 */
const RULES: GameRules<FlushMetadata> = {
  game: 'flush',
  tag: 'flush',
  bundle: FLUSH_ROUNDS,
  // The winner follows from the slug and the name of the hand; the three cards take no part in it.
  winner: (slug, { flushHand }) => flushWinnerForSlug(slug, flushHand),
};

/** Three cards are dealt; what hand will they make? */
export function FlushScreen() {
  const { t } = useTranslation();
  const toast = useToast();
  const rs = useRs();
  const { width } = useLayoutDimensions();
  const table = useGameTable(RULES);
  const { meta, markets, phase, clock, told, roundNo, result, past, betting } = table;

  // The server may name a hand that has no translation. It is then shown as written, with spaces
  // for underscores: four_card_run reads four card run.
  const handName = (hand: string) =>
    isFlushHand(hand) ? t(`casino.flushHandName.${hand}`) : hand.replaceAll('_', ' ');
  useAnnouncement(told, result.roundResult !== null, ({ roundNo: landed, flushHand }) =>
    toast.show(t('casino.flushLanded', { roundNo: landed, hand: handName(flushHand) }), 'info'),
  );
  // Stays empty while no result is told, which is why the pop-up below falls back to an empty
  // string.
  const resultText = told && handName(told.flushHand).toUpperCase();
  // The round number is the key, since the same hand can come up more than once. An unknown hand
  // is cut to two letters: four_card_run becomes FO.
  const chips = past.map(({ roundNo: key, flushHand: hand }) => ({
    key,
    label: isFlushHand(hand) ? t(`casino.flushHandShort.${hand}`) : hand.slice(0, 2).toUpperCase(),
    tone: flushHandTone(hand),
  }));

  return (
    <TableScreen
      {...table}
      title={meta?.displayName ?? t('casino.flushTitle')}
      balanceMinor={betting.balanceMinor}
      rules={<FlushRules stake={betting.stake} />}
      resultPopUp={{
        result: result.roundResult,
        overline: t('casino.flushTitle'),
        value: resultText ?? '',
        onClose: result.dismissResult,
      }}
    >
      <TablePlayfield
        status={phase}
        roundNo={roundNo}
        clockLabel={clock.clockLabel}
        progress={clock.progress}
        resultText={resultText}
        throwInLabel={t('casino.flushDealIn')}
        inAirLabel={t('casino.dealingShort')}
      >
        <FlushReveal
          result={told}
          rolling={phase === 'rolling'}
          size={Math.min(width * 0.17, rs(68))}
          revealKey={told?.roundNo ?? 'idle'}
        />
      </TablePlayfield>
      {chips.length > 0 && <TableHistoryStrip items={chips} accessibilityLabel={t('casino.lastRolls')} />}
      <BettingArea
        table={table}
        heading={t('casino.flushQuestionsTitle')}
        rowTitle={(slug) => {
          // The hand's name comes first, then the title of the question with this slug, and the
          // bare slug when there is no such question.
          const hand = flushHandForSlug(slug);
          return hand
            ? handName(hand)
            : (meta?.questions.find((question) => question.slug === slug)?.title ?? slug);
        }}
      >
        {markets.map((market) => (
          <FlushQuestionCard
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
