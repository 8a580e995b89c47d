/*
 * Renders the lobby card inside its store and theme providers and checks what it tells before the
 * start and of the toss. draw begins with an upcoming match that has no board, and each test
 * changes only the fields it is about.
 */
import { ThemeProvider } from '@shopify/restyle';
import { render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import { StoreProviders } from '@/core/store/StoreProviders';
import type { CricketScoreboard } from '@/features/sports/cricket/scoreboard';
import { initI18n } from '@/i18n';
import { lightTheme } from '@/theme/theme';

import { FantasyLobbyMatchCard } from './FantasyLobbyMatchCard';

const team = (code: string, name: string) => ({ code, name, score: '12/0', overs: '2', imageUrl: null });
const board: CricketScoreboard = {
  kind: 'cricket',
  teamA: team('AUS', 'Australia'),
  teamB: team('IND', 'India'),
  crr: '6',
  rrr: '',
  target: 0,
  runsNeeded: null,
  ballsLeft: null,
  statusLine: 'IND opted to bat',
  currentOverBalls: [],
};

/**
 * The given fields are spread last, so they win over the defaults.
 */
const draw = (fields: Partial<ComponentProps<typeof FantasyLobbyMatchCard>>) =>
  render(
    <StoreProviders>
      <ThemeProvider theme={lightTheme}>
        <FantasyLobbyMatchCard
          sides={{ homeShortName: 'IND', homeTeamName: 'India', awayShortName: 'AUS' }}
          league={null}
          matchDetail={null}
          status={{ phase: 'upcoming', countdown: '7m 45s', urgent: true }}
          lineupsOut
          board={null}
          tossNote={null}
          {...fields}
        />
      </ThemeProvider>
    </StoreProviders>,
  );

beforeAll(() => initI18n());

// getByText throws unless exactly one element matches, so each call is a check in itself. The
// note's 'chose to field' has to come out as 'elected to bowl'.
test('before the start: the sides, the time left, and what the toss has decided', () => {
  draw({ tossNote: 'India won the toss and chose to field' });
  for (const text of ['IND', 'India', '7m 45s', 'Lineups Out', 'India won toss and elected to bowl'])
    screen.getByText(text);
});

// tossNote stays null, so the text comes from the board's statusLine; a length of 1 shows that the
// score strip doesn't repeat it.
test('a toss that only the score tells of is told once', () => {
  draw({ board });
  expect(screen.getAllByText('IND won toss and elected to bat')).toHaveLength(1);
});
