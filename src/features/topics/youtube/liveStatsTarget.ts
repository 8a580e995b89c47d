/*
 * Reads an event's loose metadata into a target whose number can be asked for, or gives null if a
 * needed part is missing or doesn't fit.
 */
import { readAmountOrNull, readOneOf, readRecord, readText, readTextOrNull } from '@/core/read';

/**
 * Both the check at run time and the types below come from this table, so a new metric is added
 * here alone.
 */
const METRICS = {
  video: ['views', 'likes', 'comments'],
  channel: ['subscribers', 'views'],
} as const;

type SubjectType = keyof typeof METRICS;
export type LiveStatsMetric = (typeof METRICS)[SubjectType][number];

/** The number in public that an event is about. */
export interface LiveStatsTarget {
  metric: LiveStatsMetric;
  subjectType: SubjectType;
  /** Of the video or the channel. */
  id: string;
  /** What the market asks for. */
  targetValue: number | null;
  comparison: string | null;
}

export function parseLiveStatsTarget(metadata: unknown): LiveStatsTarget | null {
  const { subjectType, metric, videoId, channelId, targetValue, comparison } = readRecord(metadata);
  const subject = readOneOf(readText(subjectType), ['video', 'channel'], null);
  // The metric must belong to its subject: "subscribers" is accepted for a channel but gives null
  // for a video.
  const counted = subject && readOneOf<LiveStatsMetric, null>(readText(metric), METRICS[subject], null);
  // Only the id of the matching kind counts, so a channel with nothing but a videoId is turned
  // down.
  const id = readText(subject === 'video' ? videoId : channelId);
  if (!subject || !counted || !id) return null;
  return {
    metric: counted,
    subjectType: subject,
    id,
    targetValue: readAmountOrNull(targetValue),
    comparison: readTextOrNull(comparison),
  };
}
