import type { TFunction } from 'i18next';

const BUCKET_OF_ROUND =
  /^ball lands in (?:(?:the )?center bucket|bucket\s+(?<bucket>\d+))\s+\(round\s+#?(?<roundNo>\d+)\)$/i;
const CENTER_BUCKET = 5;

/** Plinko's markets carry their questions in English; this one reads in the user's language. Others stay as they are. */
export function plinkoMarketTitle(title: string | null | undefined, t: TFunction): string | null {
  if (!title) return null;
  const { bucket = CENTER_BUCKET, roundNo } = BUCKET_OF_ROUND.exec(title.trim())?.groups ?? {};
  if (!roundNo) return title;
  const named = t('casino.plinkoBucketNamed', { bucket: Number(bucket) });
  const round = t('casino.roundHash', { roundNo });
  return `${t('casino.plinkoTitle')} · ${named} (${round})`;
}
