/*
 * Draws a row of price buttons, one for each result market that the match brings. The parent works
 * out how each outcome looks and sounds, then hands the pieces to memoised buttons, each of which
 * converts its own market and reports a press through onTrade.
 */
import { memo, useCallback, useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import { eventListMarketToMarket } from '@/features/feed/eventMarkets';
import type { DisplayMarket, EventRow } from '@/market/types';
import { Box } from '@/ui/primitives';

import { FootballPriceButton } from '../kit/FootballPriceButton';
import { outcomeTones, type TeamTone } from '../kit/teamColors';
import type { FootballMatch, FootballResultMarket } from '../matches/footballMatch';
import { matchTeamLabels } from './teamLabels';

interface Props {
  event: EventRow;
  match: FootballMatch;
  liveEnabled: boolean;
  onTrade: (market: DisplayMarket) => void;
}

/** How the match may end, each with its price. */
export function FootballOutcomeButtons({ event, match, liveEnabled, onTrade }: Props) {
  const { t } = useTranslation();
  const { home, away, matchResult } = match;
  // Keyed by the two colours, so the tone objects stay the same across live updates and do not
  // make the memoised buttons draw again.
  const tones = useMemo(() => outcomeTones(home.color, away.color), [home.color, away.color]);
  const labels = matchTeamLabels(match);
  const draw = t('football.draw');
  // Rebuilt on each draw, which does no harm to the memo: the object is spread, so its fields are
  // compared one by one.
  const looks = {
    HOME: {
      label: labels.home,
      name: t('football.toWin', { team: home.name }),
      yesName: home.name,
      tone: tones.home,
    },
    DRAW: { label: draw, name: draw, yesName: draw, tone: null },
    AWAY: {
      label: labels.away,
      name: t('football.toWin', { team: away.name }),
      yesName: away.name,
      tone: tones.away,
    },
  };
  // Order and number follow matchResult, and an outcome without a market has no button. The
  // outcome is also the key, so it must not occur twice.
  return (
    <Box flexDirection="row" gap="space2">
      {matchResult.map((result) => {
        const look = looks[result.outcome];
        return <OutcomeButton key={result.outcome} {...look} {...{ event, result, liveEnabled, onTrade }} />;
      })}
    </Box>
  );
}

interface ButtonProps extends Pick<Props, 'event' | 'liveEnabled' | 'onTrade'> {
  result: FootballResultMarket;
  label: string;
  /** Spoken in place of the label. */
  name: string;
  yesName: string;
  /**
   * Null for the draw, which belongs to neither team.
   */
  tone: TeamTone | null;
}

export const OutcomeButton = memo(function OutcomeButton({
  event,
  result,
  label,
  name,
  yesName,
  tone,
  liveEnabled,
  onTrade,
}: ButtonProps) {
  const market = useMemo(() => eventListMarketToMarket(result.market, event), [result.market, event]);
  // Passes on the market alone; anything more that the button may hand over does not reach
  // onTrade.
  const trade = useCallback((pressed: DisplayMarket) => onTrade(pressed), [onTrade]);
  return (
    <FootballPriceButton
      {...{ market, label, yesName, tone, liveEnabled }}
      side="yes"
      labelLines={2}
      accessibilityName={name}
      onTrade={trade}
    />
  );
});
