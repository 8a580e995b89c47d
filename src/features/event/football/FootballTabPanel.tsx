/*
 * Picks the component for the chosen tab from a table and hands it the match.
 */
import { type ComponentType, memo } from 'react';

import type { FootballMatch } from '@/features/sports/matches/footballMatch';

import { FootballLineups } from './FootballLineups';
import { FootballMatchStats } from './FootballMatchStats';
import { FootballTimeline } from './FootballTimeline';

/**
 * Partial makes a lookup possibly undefined, so a tab without an entry, such as the markets one,
 * draws nothing. A new panel needs just an entry here.
 */
const PANELS: Partial<Record<string, ComponentType<{ match: FootballMatch }>>> = {
  timeline: FootballTimeline,
  stats: FootballMatchStats,
  lineups: FootballLineups,
};

/** What stands in place of the markets while another tab is chosen. */
export const FootballTabPanel = memo(function FootballTabPanel({
  tab,
  match,
}: {
  tab: string;
  match: FootballMatch;
}) {
  const Panel = PANELS[tab];
  return Panel ? <Panel match={match} /> : null;
});
