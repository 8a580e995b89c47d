/** Reads what the score provider tells of a cricket match. */
import { isRecord, readAmountOrNull, readList, readNumberOrNull, readRecord } from '@/core/read';
import type { MatchLiveCommentary, MatchLiveSnapshot, MatchLiveTeam } from '@/market/liveTypes';

/** Six overs are more than any screen shows. */
export const COMMENTARY_TAIL = 36;

/**
 * Blank text counts as missing, so "  " gives null. Other text is kept as it came, outer spaces
 * included.
 */
const textOrNull = (value: unknown) => (typeof value === 'string' && value.trim() !== '' ? value : null);

/** One reading of a match; null without two teams that can be told apart. */
export function parseMatchLiveResponse(document: unknown): MatchLiveSnapshot | null {
  // Without `match_info` there is nothing to read, whereas a missing score or inning only leaves
  // null in its own field.
  if (!isRecord(document) || !isRecord(document.match_info)) return null;
  const info = document.match_info;
  const live = readRecord(document.live);
  const teamA = readTeam(info.teama);
  const teamB = readTeam(info.teamb);
  if (!teamA || !teamB) return null;
  return {
    matchInfo: {
      title: textOrNull(info.title) ?? '',
      shortTitle: textOrNull(info.short_title) ?? '',
      formatStr: textOrNull(info.format_str),
      statusNote: textOrNull(info.status_note),
      teamA,
      teamB,
    },
    liveScore: readLiveScore(live.live_score),
    liveInning: readLiveInning(live.live_inning),
    commentaries: readList(live.commentaries, readCommentary).slice(-COMMENTARY_TAIL),
    receivedAt: Date.now(),
  };
}

function readTeam(value: unknown): MatchLiveTeam | null {
  const team = readRecord(value);
  const teamId = readAmountOrNull(team.team_id);
  const name = textOrNull(team.name);
  const shortName = textOrNull(team.short_name);
  // One gap here costs the whole reading, because the parser gives up as soon as either team is
  // null. Only `scoresFull` may be missing.
  if (teamId === null || name === null || shortName === null) return null;
  return { teamId, name, shortName, scoresFull: textOrNull(team.scores_full) };
}

/** Half a score would be a wrong one. */
function readTotals(value: unknown) {
  const record = readRecord(value);
  const overs = readAmountOrNull(record.overs);
  const runs = readAmountOrNull(record.runs);
  const wickets = readAmountOrNull(record.wickets);
  // The test is for null and not for a falsy value, so 0 runs or 0 wickets do not void the totals.
  return overs === null || runs === null || wickets === null ? null : { overs, runs, wickets };
}

function readLiveScore(value: unknown): MatchLiveSnapshot['liveScore'] {
  const score = readRecord(value);
  const totals = readTotals(score);
  const runrate = readAmountOrNull(score.runrate);
  // The rate is as necessary as the totals. When this gives null, the match phase falls back on
  // the teams' `scoresFull`.
  if (!totals || runrate === null) return null;
  const requiredRunrate = readAmountOrNull(score.required_runrate);
  // A missing target becomes 0, while a missing required rate stays null.
  return { ...totals, runrate, requiredRunrate, target: readAmountOrNull(score.target) ?? 0 };
}

function readLiveInning(value: unknown): MatchLiveSnapshot['liveInning'] {
  const inning = readRecord(value);
  const battingTeamId = readAmountOrNull(inning.batting_team_id);
  // Only the batting side is required; its score text and its totals may each be null by
  // themselves.
  if (battingTeamId === null) return null;
  return {
    battingTeamId,
    scoresFull: textOrNull(inning.scores_full),
    equations: readTotals(inning.equations),
  };
}

function readCommentary(item: Record<string, unknown>): MatchLiveCommentary | null {
  const eventId = textOrNull(item.event_id);
  const event = textOrNull(item.event);
  const over = textOrNull(item.over);
  // The score of a ball may come as text or as a number. Both end as text, so 6 and "6" give the
  // same commentary, and a 0 is not taken for a missing score.
  const score = textOrNull(item.score) ?? readNumberOrNull(item.score);
  if (eventId === null || event === null || over === null || score === null) return null;
  // Only a literal `true` marks a boundary; 1 or "true" would not.
  return {
    eventId,
    event,
    over,
    score: String(score),
    four: item.four === true,
    six: item.six === true,
  };
}

/** One event of a match's stream; null when it says nothing about the state of the match. */
export function parseMatchStreamerEnvelope(data: string): MatchLiveSnapshot | null {
  const envelope = readJsonRecord(data);
  // An envelope without a type passes for an event; one with another type is passed over.
  if (!envelope || (envelope.type ?? 'event') !== 'event') return null;
  // The payload may itself be JSON inside the JSON, and is then parsed a second time. The
  // envelope's own `response` is used only when the payload is a record that has none.
  const payload = typeof envelope.payload === 'string' ? readJsonRecord(envelope.payload) : envelope.payload;
  return isRecord(payload) ? parseMatchLiveResponse(payload.response ?? envelope.response) : null;
}

export function readJsonRecord(text: string): Record<string, unknown> | null {
  try {
    // Broken JSON throws here, and valid JSON such as `5` is no record. Callers get null for both,
    // so a garbled message cannot throw out of them.
    const value: unknown = JSON.parse(text);
    return isRecord(value) ? value : null;
  } catch {
    return null;
  }
}
