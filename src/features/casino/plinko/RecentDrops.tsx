/*
 * Shows the latest drops as chips, and as rows with a sentence for each. Both views build their
 * chips with the same function, so number and colour agree.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';

import { PastRound, PastRounds } from '../table/PastRounds';
import type { HistoryItem } from '../table/TableHistoryStrip';
import type { PlinkoResult } from './plinkoRound';

type Fallen = Pick<PlinkoResult, 'roundNo' | 'bucket'>;

/**
 * The round number is the key because buckets repeat: two drops into bucket 4 both read 5.
 */
const chipOf = ({ roundNo, bucket }: Fallen): HistoryItem => ({
  key: roundNo,
  label: String(bucket + 1),
  tone: 'blue',
});

interface Props {
  recent: readonly Fallen[];
  game: string;
  isTold: (roundNo: string) => boolean;
  questionName: (slug: string) => string;
}

/** The last buckets, and behind them the user's own rounds. */
export const RecentDrops = memo(function RecentDrops({ recent, ...history }: Props) {
  // The strings are translated here, while the other props go on to the shared history unchanged.
  const { t } = useTranslation();
  return (
    <PastRounds
      {...history}
      title={t('casino.lastDrops')}
      chips={recent.map(chipOf)}
      renderRounds={() =>
        recent.map((fallen) => {
          const { roundNo, bucket } = fallen;
          const detail = t('casino.plinkoLanded', { roundNo, bucket: String(bucket + 1) });
          return <PastRound key={roundNo} chip={chipOf(fallen)} detail={detail} />;
        })
      }
    />
  );
});
