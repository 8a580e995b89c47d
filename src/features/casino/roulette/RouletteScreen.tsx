/*
 * Puts the roulette table together from the state that useGameTable derives for this game's rules.
 * The told result feeds the ball, the board, the toast, the result text and the question rows, so
 * they work from the same landed number. Markets pass through layOutQuestions into paired rows,
 * dozens and the rest. A tap on the board stores a slug and presents the bottom sheet, which looks
 * that slug up in the last markets that weren't empty and so outlasts the gap between two rounds.
 */
import { Fragment, type ReactElement, useCallback, useMemo, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import { roulettePocketColor, rouletteWinnerForSlug } from '@/market/betCodes';
import type { DisplayMarket } from '@/market/types';
import { useLayoutDimensions, useRs, useTheme } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { BettingArea } from '../table/BettingArea';
import { TableHistoryStrip } from '../table/TableHistoryStrip';
import { TablePlayfield } from '../table/TablePlayfield';
import { TableScreen } from '../table/TableScreen';
import { useAnnouncement } from '../table/useAnnouncement';
import { type GameRules, questionTitle, slugOf, useGameTable } from '../table/useGameTable';
import { layOutQuestions } from './questions';
import { RouletteBall } from './RouletteBall';
import { RouletteBoard } from './RouletteBoard';
import { ROULETTE_ROUNDS, type RouletteMetadata } from './rouletteRound';
import { RouletteCombinedRow, RouletteQuestionRow } from './RouletteRows';
import { RouletteRules } from './RouletteRules';

/**
 * Kept outside the component, so useGameTable gets the same object on each render.
 */
const RULES: GameRules<RouletteMetadata> = {
  game: 'roulette',
  tag: 'roulette',
  bundle: ROULETTE_ROUNDS,
  // The slug names the question, and of the result only the pocket number counts.
  winner: (slug, { rouletteNumber }) => rouletteWinnerForSlug(slug, rouletteNumber),
};

/** The ball runs; where will it land? */
export function RouletteScreen() {
  const { t } = useTranslation();
  const toast = useToast();
  const rs = useRs();
  const { width } = useLayoutDimensions();
  const table = useGameTable(RULES);
  const { meta, markets, phase, clock, told, roundNo, result, past, betting } = table;
  // Laid out again only when the markets array itself is replaced, not when the clock ticks.
  const questions = useMemo(() => layOutQuestions(markets), [markets]);
  // Tells that the ball is in play, while the number comes separately from the told result.
  const spinning = phase === 'rolling';

  const betSheet = useRef<SheetHandle>(null);
  // Holds the slug and not the market, so an open sheet follows its question into the next round's
  // markets.
  const [selected, setSelected] = useState<string | null>(null);
  // Needs no dependencies: the state setter and the ref stay the same, so the board gets a stable
  // callback.
  const openQuestion = useCallback((slug: string) => {
    setSelected(slug);
    betSheet.current?.present();
  }, []);
  // Between two rounds there are no markets, but an open question stays: it tells there what was won.
  const [asked, setAsked] = useState(markets);
  // Set while rendering, so React renders again before the children see the old list. An empty
  // list is skipped, which keeps the last round's questions. The comparison ends the repetition,
  // and for that the markets array must keep its identity between renders; a fresh array each time
  // would loop.
  if (markets.length > 0 && markets !== asked) setAsked(markets);
  // Before the first tap nothing matches, whatever slugOf gives. A slug that the kept markets lack
  // gives undefined, and the sheet then shows the game's title and no row.
  const selectedMarket = asked.find((market) => selected !== null && slugOf(market) === selected);

  // The round number here is that of the announced result, renamed because the table's own roundNo
  // may already be another one.
  useAnnouncement(told, result.roundResult !== null, ({ roundNo: landed, rouletteNumber }) =>
    toast.show(t('casino.rouletteLanded', { roundNo: landed, number: String(rouletteNumber) }), 'info'),
  );
  // Null until a result is told. As text, pocket 0 becomes "0", which isn't falsy like the number.
  const resultText = told && String(told.rouletteNumber);
  // Keyed by round, since the same pocket can come up twice among the past results.
  const chips = past.map(({ roundNo: key, rouletteNumber }) => ({
    key,
    label: String(rouletteNumber),
    tone: roulettePocketColor(rouletteNumber),
  }));
  // Falls back to the slug itself while the document is absent or doesn't list the question.
  const titleOf = (slug: string) => meta?.questions.find((question) => question.slug === slug)?.title ?? slug;
  // Shared by the rows and spread into them, so a prop written after it wins. The sheet relies on
  // that: it closes betting on its kept question while the round has no markets.
  const question = { resultRound: told, ...betting };
  // The market's id is the key, which Group takes over for its wrapper. Dozens are drawn as
  // grouped because they share a card; the others stand alone.
  const rowOf = (market: DisplayMarket, isGrouped: boolean) => (
    <RouletteQuestionRow
      key={market.id}
      market={market}
      slug={slugOf(market)}
      title={questionTitle(meta, market)}
      isGrouped={isGrouped}
      {...question}
    />
  );

  // The sheet sits beside the table screen and not within it. The ball takes 22% of the width, so
  // 79.2 at a width of 360, unless rs(88) is smaller.
  return (
    <>
      <TableScreen
        {...table}
        title={meta?.displayName ?? t('casino.rouletteTitle')}
        balanceMinor={betting.balanceMinor}
        rules={<RouletteRules stake={betting.stake} />}
        resultPopUp={{
          result: result.roundResult,
          overline: t('casino.rouletteTitle'),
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
          throwInLabel={t('casino.rouletteSpinIn')}
          inAirLabel={t('casino.rouletteSpinning')}
        >
          <RouletteBall
            number={told?.rouletteNumber ?? null}
            spinning={spinning}
            size={Math.min(width * 0.22, rs(88))}
          />
        </TablePlayfield>
        <RouletteBoard
          landed={told?.rouletteNumber ?? null}
          isSpinning={spinning}
          onSelectMarket={openQuestion}
        />
        {chips.length > 0 && <TableHistoryStrip items={chips} accessibilityLabel={t('casino.lastSpins')} />}
        <BettingArea
          table={table}
          heading={t('casino.rouletteBetsTitle')}
          rowTitle={titleOf}
          whileEmpty={
            <Text variant="diceBody" textAlign="center">
              Next round is starting soon...
            </Text>
          }
        >
          <Group
            rows={questions.pairs.map((pair) => (
              <RouletteCombinedRow key={pair.title} pair={pair} {...question} />
            ))}
          />
          <Group rows={questions.dozens.map((market) => rowOf(market, true))} />
          {questions.others.map((market) => rowOf(market, false))}
        </BettingArea>
      </TableScreen>
      <VelunBottomSheetModal
        ref={betSheet}
        snapPoints={['30%']}
        name={selectedMarket ? questionTitle(meta, selectedMarket) : t('casino.rouletteTitle')}
      >
        {selectedMarket && (
          <RouletteQuestionRow
            key={selected}
            market={selectedMarket}
            slug={selected}
            title={questionTitle(meta, selectedMarket)}
            {...question}
            bettingOpen={betting.bettingOpen && markets.length > 0}
          />
        )}
      </VelunBottomSheetModal>
    </>
  );
}

/** Questions that belong together, in one card. */
function Group({ rows }: { rows: ReactElement[] }) {
  const { shadows } = useTheme();
  // With no rows there is no card, so an empty box with its shadow doesn't take a place among the
  // bets.
  if (rows.length === 0) return null;
  // A divider goes before each row but the first: three dozens get two lines. The rows must carry
  // keys, as the fragments reuse them.
  return (
    <Box borderRadius="xl" overflow="hidden" backgroundColor="diceCard" style={shadows.elev1}>
      {rows.map((row, place) => (
        <Fragment key={row.key}>
          {place > 0 && <Box height={1} backgroundColor="diceChip" />}
          {row}
        </Fragment>
      ))}
    </Box>
  );
}
