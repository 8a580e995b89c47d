/*
 * Lists the live matches as rows that lead to their own screens, followed by the matches still to
 * come. The round hook is called with null instead of a match id, and its meta supplies both
 * lists. One clock runs over the current rounds of all matches, and its time is handed to each
 * row, which derives its own phase and pill from it. TableScreen gets the same title, balance,
 * stake and rules as on the screen of a single match.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { overGameHref } from '@/navigation/links';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { Box, Text } from '@/ui/primitives';

import { TableScreen } from '../table/TableScreen';
import { TableStepTitle } from '../table/TableStepTitle';
import { useTableBalance } from '../table/useTableBalance';
import { useTableStake } from '../table/useTableStake';
import { zbClosesOnOverEnd } from './lobbyRow';
import { teamNames, zbRoundPhase } from './overPhase';
import { StatusPill, zbStatusPill } from './StatusPill';
import { TeamBadge } from './TeamBadge';
import { secondsUntil, useOverClock } from './useOverClock';
import { useZorbatRound } from './useZorbatRound';
import { useMatchLine, useOversLine } from './ZbMatchHeader';
import { ZbUpNextLine } from './ZbNextMatch';
import { ZbRules } from './ZbRules';
import type { MatchEntry } from './zorbatDocument';

/** The live matches on whose overs one can bet. */
export function ZbMatchList() {
  const { t } = useTranslation();
  const round = useZorbatRound(null);
  const { meta } = round;
  // Until meta is there both lists are empty, so the code below needs no null checks.
  const matches = meta?.matches ?? [];
  const upcoming = meta?.upcoming ?? [];
  // One time for all rows means that two rounds closing at the same moment show the same seconds.
  const nowMs = useOverClock(
    matches.map(({ currentRound }) => currentRound),
    meta,
  );
  const stake = useTableStake();
  // The match screen passes its flag for an untold result here; this list has no such result to
  // wait for.
  const { balanceMinor, walletText } = useTableBalance(false);
  // Used twice: for the empty screen when there are neither live nor upcoming matches, and for the
  // card under the live heading when only upcoming ones exist.
  const nothing = { title: t('casino.zbNoMatchTitle'), body: t('casino.zbNoMatchBody') };

  return (
    <TableScreen
      title={meta?.displayName ?? t('casino.zbTitle')}
      round={round}
      {...{ walletText, balanceMinor, stake }}
      empty={{ isEmpty: matches.length === 0 && upcoming.length === 0, ...nothing }}
      rules={<ZbRules stake={stake.stake} />}
    >
      <TableStepTitle title={t('casino.zbLiveNow')} />
      {matches.length === 0 && (
        <Box gap="space1" padding="space4" borderRadius="xl" backgroundColor="diceCard">
          <Text variant="diceHeading">{nothing.title}</Text>
          <Text variant="diceBody">{nothing.body}</Text>
        </Box>
      )}
      {matches.map((entry) => (
        <MatchRow key={entry.matchId} entry={entry} now={nowMs} />
      ))}
      {upcoming.length > 0 && <TableStepTitle title={t('casino.zbStartingSoonTitle')} />}
      {upcoming.map((match) => (
        <ZbUpNextLine key={match.matchId} match={match} overline={false} />
      ))}
    </TableScreen>
  );
}

/**
 * Both match and currentRound may be null: the row then shows the "versus" text in place of a
 * score, and a pill without an over number.
 */
function MatchRow({ entry: { matchId, match, currentRound }, now }: { entry: MatchEntry; now: number }) {
  const { t } = useTranslation();
  const { push } = useNavigationGuard();
  const line = useMatchLine(match);
  const overs = useOversLine(match?.score ?? null);
  const [teamA, teamB] = teamNames(match);
  // Void is fixed at false, so a row never shows the refunded pill. The last argument is false for
  // a round that closes when an over ends, which gives the pill its wording without a time.
  const pill = zbStatusPill(
    zbRoundPhase(currentRound, now),
    secondsUntil(currentRound?.closesAt, now),
    false,
    t,
    !zbClosesOnOverEnd(currentRound),
  );
  // Put in front of the pill's text further down, and empty without a round, so that no lone dot
  // appears.
  const over = currentRound ? `${t('casino.zbOver', { over: String(currentRound.over) })} · ` : '';
  // The last team is laid out in reverse, which puts both badges at the outer edges. Two teams of
  // at most 36% leave the score at least 28% of the row, less the gaps.
  const team = (name: string, isLast: boolean) => (
    // Room for a code of four letters; a team without one has its whole name here.
    <Box
      flexDirection={isLast ? 'row-reverse' : 'row'}
      alignItems="center"
      gap="space2"
      flexShrink={0}
      maxWidth="36%"
    >
      <TeamBadge short={name} />
      <Text
        variant="diceLabel"
        color="diceOnDark"
        numberOfLines={1}
        flexShrink={1}
        maxFontSizeMultiplier={1.2}
      >
        {name}
      </Text>
    </Box>
  );
  return (
    <Pressable
      role="button"
      onPress={() => push(overGameHref(matchId))}
      style={({ pressed }) => ({ opacity: pressed ? 0.85 : 1 })}
    >
      <Box gap="space3" padding="space4" borderRadius="xl" backgroundColor="diceHeroDeep">
        <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space2">
          {/* On a small phone the two fill the row as they are. */}
          <Text
            variant="diceSmall"
            color="diceHeroLabel"
            numberOfLines={1}
            flexShrink={1}
            maxFontSizeMultiplier={1}
          >
            {line}
          </Text>
          <StatusPill pill={{ ...pill, text: over + pill.text }} maxFontSizeMultiplier={1} />
        </Box>
        <Box flexDirection="row" alignItems="center" gap="space2">
          {team(teamA, false)}
          <Box flex={1} alignItems="center">
            <Text variant="diceHeading" color="diceOnDark" fontVariant={['tabular-nums']}>
              {match?.score ? `${match.score.runs}/${match.score.wickets}` : t('casino.zbVs')}
            </Text>
            {overs !== '' && (
              <Text
                variant="diceSmall"
                color="diceHeroLabel"
                textAlign="center"
                fontVariant={['tabular-nums']}
              >
                {overs}
              </Text>
            )}
          </Box>
          {team(teamB, true)}
        </Box>
        <Text variant="diceSmall" color="diceGold" textAlign="center">
          {t('casino.zbPlayMatch')}
        </Text>
      </Box>
    </Pressable>
  );
}
