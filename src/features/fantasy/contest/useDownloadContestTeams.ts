/*
 * Reads a contest's teams, builds the CSV and passes it to `saveTextFile`, one download at a time.
 * A failure at any of these steps ends in a toast, so callers need not catch it.
 */
import { useCallback, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { path } from '@/api/request';
import { useToast } from '@/core/show';

import { fantasyFailureMessage } from '../data/failures';
import { fantasyGet } from '../data/fantasyApi';
import { saveTextFile } from './saveTextFile';
import { asTeamsExport, buildTeamsCsv, teamsFileName } from './teamsCsv';
import { FileShareUnavailableError } from './textFile';

/** Hands all teams of a contest over as a file. */
export function useDownloadContestTeams() {
  const { t } = useTranslation();
  const { show } = useToast();
  const [downloading, setDownloading] = useState(false);
  const isRunning = useRef(false); // known at once, also to the second of two quick taps

  const download = useCallback(
    async (contestNo: string): Promise<void> => {
      // Checked and set before the first `await`, so a second call finds it set. The `downloading`
      // state would only change with the next render.
      if (isRunning.current) return;
      isRunning.current = true;
      setDownloading(true);
      try {
        const teams = asTeamsExport(await fantasyGet(path`/v1/fantasy/contests/${contestNo}/teams`));
        const content = buildTeamsCsv(teams);
        await saveTextFile({ filename: teamsFileName(teams), mimeType: 'text/csv', content });
      } catch (error) {
        // An app without share functions gets words of its own; other errors go to
        // `fantasyFailureMessage`.
        const isOldApp = error instanceof FileShareUnavailableError;
        show(isOldApp ? t('fantasy.downloadUnavailable') : fantasyFailureMessage(error, t), 'error');
      } finally {
        // Also reached after a failure; otherwise no further download could start.
        isRunning.current = false;
        setDownloading(false);
      }
    },
    [show, t],
  );
  return { download, downloading };
}
