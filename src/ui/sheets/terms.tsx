/** Terms that somebody agrees to, such as a fee: what was known before their sheet opened may no longer hold. */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import { refetchFailed } from '@/api/refetchFailed';
import { isNetworkError } from '@/core/errors';

import { Button } from '../buttons/Button';
import { Box, Text } from '../primitives';

/** A read of `useSignedInRead` that asks anew when it is mounted (`refetchOnMountOrArgChange`). */
interface Read {
  fulfilledTimeStamp: number | undefined;
  error: Error | null;
}

/** Whether all of them have been read since the sheet opened, and if not, why. Until then nobody may agree to them. */
export function useTerms(...reads: readonly Read[]) {
  const [before, setBefore] = useState(reads);
  const unread = reads.filter((read, at) => read.fulfilledTimeStamp === before[at]?.fulfilledTimeStamp);
  const isNew = ({ error }: Read) => error !== null && !before.some((old) => old.error === error);
  const failure = unread.find(isNew)?.error ?? null;
  const retry = () => {
    setBefore(before.map((old, at) => ({ ...old, error: reads[at]?.error ?? null })));
    refetchFailed();
  };
  return { isKnown: unread.length === 0, failure, retry };
}

/** In place of the button that agrees to them. */
export function TermsFailure({ failure, retry }: { failure: Error; retry: () => void }) {
  const { t } = useTranslation();
  return (
    <Box gap="space3">
      <Box gap="space1" aria-live="polite">
        <Text variant="labelStrong">{t('common.somethingWentWrong')}</Text>
        <Text variant="caption">
          {isNetworkError(failure) ? t('common.networkRequestFailed') : failure.message}
        </Text>
      </Box>
      <Button variant="secondary" title={t('common.retry')} onPress={retry} />
    </Box>
  );
}
