/*
 * Shows the chance of an event's main market, as a large figure with a bar in the expanded header
 * and as one line in the collapsed bar. The board tells whether there is a price and what the
 * sides are called, while the number and the status come from the hooks of `LiveMarket`. They can
 * thus change without a new board, and these components belong inside that wrapper.
 */
import { useTranslation } from 'react-i18next';

import { isMarketSuspended } from '@/market/marketStatus';
import { NO_FIGURE } from '@/market/money';
import { outcomeLabelOrGeneric } from '@/market/outcomes';
import { useRs } from '@/theme/theme';
import { ProbBar } from '@/ui/badges/ProbBar';
import { StatusPill } from '@/ui/badges/StatusPill';
import { useLiveChance, useLiveStatus } from '@/ui/cards/LiveMarket';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import { type EventEnding, marketStatusLine, type PredictionScoreboardView } from './heroView';

interface Props {
  board: PredictionScoreboardView;
}

interface HeroProps {
  ending: EventEnding | null;
  /** Of the main market: "61% Yes" alone would not say to what. */
  question: string | null;
}

/** The chance of the event's main market, the same as on its card. */
export function PredictionScoreboard({ board, ending, question }: Props & HeroProps) {
  const { t } = useTranslation();
  // Here `pct` only tells whether a price exists; the figure shown is the live one. Without a
  // price the side's name and the question go too, and the bar rests at an even 50.
  const isPriced = board.sideA.pct !== null;
  const color = isPriced ? 'actionYes500' : 'textSecondary';
  const rs = useRs();
  const large = { fontFamily: 'Inter_700Bold', fontSize: rs(30), lineHeight: rs(34), color } as const;
  return (
    <Box gap="space2">
      <Box flexDirection="row" alignItems="baseline" gap="space2">
        <Text {...large} fontVariant={['tabular-nums']}>
          {isPriced ? <Chance /> : NO_FIGURE}
          {isPriced && (
            <Text {...large} fontSize={rs(18)}>
              %
            </Text>
          )}
        </Text>
        <Text variant="labelStrong" color={color} flex={1} {...LETTER_ROOM} numberOfLines={1}>
          {isPriced && outcomeLabelOrGeneric(board.sideA.name, t('common.yes'))}
        </Text>
        <MarketState ending={ending} />
      </Box>
      {isPriced ? <ChanceBar /> : <ProbBar yes={50} size="sm" showLabels={false} />}
      {isPriced && question !== null && (
        <Text variant="caption" color="textSecondary" {...LETTER_ROOM} numberOfLines={2}>
          {question}
        </Text>
      )}
    </Box>
  );
}

/**
 * Components of their own, so that a new price renders just the figure and the bar again and not
 * the whole board.
 */
const Chance = () => useLiveChance();
const ChanceBar = () => <ProbBar yes={useLiveChance()} size="sm" showLabels={false} />;

/** Says why nobody can trade, if that is so. */
function MarketState({ ending }: { ending: EventEnding | null }) {
  const { t } = useTranslation();
  // Read before the return below, since hooks have to run on every render.
  const suspended = isMarketSuspended(useLiveStatus());
  // An ending goes before a suspension, so at most one pill is shown.
  if (ending) {
    return (
      <StatusPill kind={ending.kind} compact>
        {t(ending.label)}
      </StatusPill>
    );
  }
  return (
    suspended && (
      <StatusPill kind="suspended" compact>
        {t('common.suspended')}
      </StatusPill>
    )
  );
}

/** In the bar: the side that leads. */
export function LeadingSide({ board: { sideA, sideB } }: Props) {
  const { t } = useTranslation();
  const chance = useLiveChance();
  // Stands after the hooks for the same reason. Without a price there is no leader, whatever the
  // live chance says.
  if (sideA.pct === null) return NO_FIGURE;
  // A tie goes to side A. With the plain labels, 50 gives "Yes 50%" and 49 gives "No 51%", so the
  // percentage shown is at least 50.
  return chance >= 50
    ? `${outcomeLabelOrGeneric(sideA.shown, t('common.yes'))} ${chance}%`
    : `${outcomeLabelOrGeneric(sideB.shown, t('common.no'))} ${100 - chance}%`;
}

/** In the bar, below it. Only markets that are open or suspended are listed at all. */
export const MainMarketStatus = () =>
  marketStatusLine(isMarketSuspended(useLiveStatus()) ? 'suspended' : 'open');
