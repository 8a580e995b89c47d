/** What the sports streams leave in the live store; their readers build these records. */

export type FootballLiveStatus = 'scheduled' | 'live' | 'finished' | 'cancelled' | 'unknown';

export interface FootballLiveState {
  status: FootballLiveStatus;
  homeScore: number | null;
  awayScore: number | null;
  minute: number | null;
  /** Added time, shown behind the minute. */
  injuryMinutes: number | null;
  periodLabel: string | null;
  hasLiveData: boolean;
  extraTime: boolean;
  penaltiesHome: number | null;
  penaltiesAway: number | null;
  /** Epoch milliseconds. */
  updatedAt: number | null;
}

export interface FootballLiveFrame {
  matchId: string;
  seq: number;
  live: FootballLiveState & { updatedAt: number };
}

export interface MatchLiveTeam {
  teamId: number;
  name: string;
  shortName: string;
  /** The side's innings as the provider writes them, with runs, wickets and overs. */
  scoresFull: string | null;
}

export interface MatchLiveCommentary {
  eventId: string;
  /** "ball" and "wicket" mark deliveries. */
  event: string;
  over: string;
  score: string;
  four: boolean;
  six: boolean;
}

/** One reading of a live cricket match. */
export interface MatchLiveSnapshot {
  matchInfo: {
    title: string;
    shortTitle: string;
    formatStr: string | null;
    statusNote: string | null;
    teamA: MatchLiveTeam;
    teamB: MatchLiveTeam;
  };
  liveScore: {
    /** Of the batting side; 12.3 is twelve overs and three balls. */
    overs: number;
    runs: number;
    wickets: number;
    runrate: number;
    requiredRunrate: number | null;
    /** 0 when there is none. */
    target: number;
  } | null;
  liveInning: {
    battingTeamId: number;
    scoresFull: string | null;
    equations: { overs: number; runs: number; wickets: number } | null;
  } | null;
  /** Oldest first. */
  commentaries: MatchLiveCommentary[];
  /** Epoch milliseconds at which it was read. */
  receivedAt: number;
}
