/*
 * Lays out a player's page: the hero, name and styles, summary tiles, and one row for each past
 * match. The view owns which rows are closed and hands each row its state and a toggle. The key
 * from `keyOf` ties this together, since it names a row both to React and in that state.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, Text } from '@/ui/primitives';

import type { FantasyPastMatch, FantasyPlayerDetail } from '../data/players';
import { fantasySideIndex } from '../data/teamRules';
import { BelowHeader } from '../kit/BelowHeader';
import { ROLE_KEY } from '../kit/roleKeys';
import { FantasyMatchStatRow } from './FantasyMatchStatRow';
import { FantasyPlayerHero } from './FantasyPlayerHero';
import { FantasyPlayerStatTiles } from './FantasyPlayerStatTiles';

/**
 * Without an id, title and time make the key. It must differ between rows: two that shared a key
 * would open and close together.
 */
const keyOf = ({ cricketMatchId, matchTitle, scheduledAt }: FantasyPastMatch) =>
  cricketMatchId ?? `${matchTitle}-${scheduledAt}`;

const BATS_ONLY = ['WK', 'BAT'];

/**
 * Missing styles are dropped before joining, so no stray dot is left. 'Right-hand bat' and 'Leg
 * spin' give 'Right-hand bat · Leg spin', but only the first part for the role 'WK'.
 */
const stylesOf = ({ role, battingStyle, bowlingStyle }: FantasyPlayerDetail) =>
  [battingStyle, BATS_ONLY.includes(role) ? null : bowlingStyle].filter(Boolean).join(' · ');

interface Props {
  player: FantasyPlayerDetail;
  /**
   * Searched for the player's team short name to find the hero's side colour.
   */
  sideOrder: readonly string[];
}

export function FantasyPlayerInfoView({ player, sideOrder }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // Holds the closed rows rather than the open ones, so all start open, as does a row that a later
  // read adds.
  const [collapsed, setCollapsed] = useState<readonly string[]>([]);
  const { fullName, role, summary, history } = player;
  const styles = stylesOf(player);
  // Works from the latest state, so quick presses don't undo one another, and returns a new array,
  // without which React would see no change. Toggling 'a' in ['a', 'b'] gives ['b'], and once more
  // ['b', 'a']; the order means nothing.
  const toggle = (key: string) =>
    setCollapsed((keys) => (keys.includes(key) ? keys.filter((other) => other !== key) : [...keys, key]));
  return (
    <>
      <BelowHeader>
        <FantasyPlayerHero player={player} side={fantasySideIndex(sideOrder, player.teamShortName)} />
      </BelowHeader>
      <Box gap="space4" paddingHorizontal="pageGutter" paddingTop="space4" paddingBottom="space8">
        <Box style={{ gap: rs(2) }}>
          <Text variant="h2" role="heading">
            {fullName}
          </Text>
          <Box flexDirection="row" style={{ gap: rs(10) }}>
            <Text variant="labelStrong">{t(ROLE_KEY[role])}</Text>
            {styles && (
              <Text variant="label" flexShrink={1}>
                {styles}
              </Text>
            )}
          </Box>
        </Box>
        <FantasyPlayerStatTiles summary={summary} />
        <Text variant="h3" role="heading">
          {t('fantasy.matchwiseStats')}
        </Text>
        {history.length === 0 ? (
          <Text variant="caption">{t('fantasy.noMatchesPlayed')}</Text>
        ) : (
          <Box style={{ gap: rs(10) }}>
            {history.map((row) => {
              const key = keyOf(row);
              return (
                <FantasyMatchStatRow
                  key={key}
                  row={row}
                  expanded={!collapsed.includes(key)}
                  onToggle={() => toggle(key)}
                />
              );
            })}
          </Box>
        )}
      </Box>
    </>
  );
}
