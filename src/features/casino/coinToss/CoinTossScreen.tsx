/*
 * Turns the state of one coin toss table into words, colours and layout. useGameTable, given
 * RULES, supplies the round, the told result, the past rounds and the betting state. The told coin
 * drives the toast, the playfield text and the reveal, while the pop-up takes its result from
 * result.roundResult and borrows the same text. BettingArea gets the whole table, and the card of
 * each market gets the betting fields.
 */
import { useTranslation } from 'react-i18next';

import { useToast } from '@/core/show';
import { coinTossWinnerForSlug } from '@/market/betCodes';
import { useLayoutDimensions, useRs } from '@/theme/theme';

import { BettingArea } from '../table/BettingArea';
import { RuleList, STAKE_BOUNDS } from '../table/rules';
import { TableHistoryStrip } from '../table/TableHistoryStrip';
import { TablePlayfield } from '../table/TablePlayfield';
import { TableScreen } from '../table/TableScreen';
import { TableStakeMath } from '../table/TableStakeMath';
import { useAnnouncement } from '../table/useAnnouncement';
import { type GameRules, slugOf, useGameTable } from '../table/useGameTable';
import { CoinTossCard } from './CoinTossCard';
import { COIN_TOSS_ROUNDS, type CoinTossMetadata } from './coinTossRound';
import { CoinTossReveal } from './CoinTossReveal';

/**
 * Kept outside the component, so useGameTable gets the same object at each render. The winner is
 * worked out from a market's slug together with the coin of the result.
 */
const RULES: GameRules<CoinTossMetadata> = {
  game: 'coin_toss',
  tag: 'coin-toss',
  bundle: COIN_TOSS_ROUNDS,
  winner: (slug, { coinResult }) => coinTossWinnerForSlug(slug, coinResult),
};

/** Heads or tails: the simplest of the games. */
export function CoinTossScreen() {
  const { t } = useTranslation();
  const toast = useToast();
  const rs = useRs();
  const { width } = useLayoutDimensions();
  const table = useGameTable(RULES);
  const { meta, phase, clock, told, roundNo, result, past, betting } = table;

  // Whatever isn't exactly 'tails' is named heads, so a new coin value would need its own case
  // here and in the chips.
  const sideName = (coin: string) => t(coin === 'tails' ? 'casino.tails' : 'casino.heads');
  useAnnouncement(told, result.roundResult !== null, (landed) => {
    const side = sideName(landed.coinResult);
    toast.show(t('casino.coinLanded', { roundNo: landed.roundNo, side }), 'info');
  });
  // Without a told result there is no text either; the pop-up then falls back to an empty string.
  const resultText = told && sideName(told.coinResult).toUpperCase();
  // The round number serves as the key of a chip, so a round should occur once in the past rounds.
  const chips = past.map(({ roundNo: key, coinResult }) => {
    const isTails = coinResult === 'tails';
    return {
      key,
      label: t(isTails ? 'casino.tailsShort' : 'casino.headsShort'),
      tone: isTails ? ('blue' as const) : ('gold' as const),
    };
  });

  // The table is spread first, so that the props written after it win over fields of the same
  // name. The coin takes 26% of the layout's width, 78 at a width of 300, but at most rs(104). Its
  // revealKey changes from 'idle' to the round's number when a result is told.
  return (
    <TableScreen
      {...table}
      title={meta?.displayName ?? t('casino.coinTossTitle')}
      balanceMinor={betting.balanceMinor}
      rules={<CoinTossRules stake={betting.stake} />}
      resultPopUp={{
        result: result.roundResult,
        overline: t('casino.coinTossTitle'),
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
        throwInLabel={t('casino.coinFlipIn')}
        inAirLabel={t('casino.flipping')}
      >
        <CoinTossReveal
          coinResult={told?.coinResult ?? null}
          rolling={phase === 'rolling'}
          size={Math.min(width * 0.26, rs(104))}
          revealKey={told?.roundNo ?? 'idle'}
        />
      </TablePlayfield>
      {chips.length > 0 && <TableHistoryStrip items={chips} accessibilityLabel={t('casino.lastRolls')} />}
      <BettingArea
        table={table}
        heading={t('casino.coinPickSide')}
        rowTitle={(_slug, side) => t(side === 'yes' ? 'casino.heads' : 'casino.tails')}
        sideLabel={(side) => t(side === 'yes' ? 'casino.heads' : 'casino.tails').toUpperCase()}
      >
        {table.markets.map((market) => (
          <CoinTossCard key={market.id} market={market} slug={slugOf(market)} {...betting} />
        ))}
      </BettingArea>
    </TableScreen>
  );
}

/**
 * Heads is the yes side and tails the no side, as in rowTitle and sideLabel above; these must
 * change together.
 */
const ABOUT = [
  'A fair coin is tossed each round.',
  'Predict whether it will land on Heads or Tails.',
  'One market, two sides: tap Heads to buy Yes, Tails to buy No.',
];

function CoinTossRules({ stake }: { stake: number }) {
  const { t } = useTranslation();
  return (
    <>
      <RuleList lines={ABOUT} />
      <TableStakeMath stake={stake} examplePrice={5.2} exampleTrade={t('casino.heads')} />
      <RuleList lines={STAKE_BOUNDS} />
    </>
  );
}
