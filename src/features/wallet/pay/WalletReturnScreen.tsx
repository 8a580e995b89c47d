import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useRef } from 'react';

import { PROFILE_HREF } from '@/navigation/links';
import { Box } from '@/ui/primitives';

import { handOverPayReturn } from './handOverPayReturn';
import { reportPayReturn } from './payReturnLink';

const textOrNull = (value: string | string[] | undefined) =>
  typeof value === 'string' && value !== '' ? value : null;

/** Where payers come back from outside: it hands on what the provider says, and leads to the profile. */
export function WalletReturnScreen() {
  const router = useRouter();
  const params = useLocalSearchParams();
  const intent = textOrNull(params.intent);
  const status = textOrNull(params.status);
  const isDone = useRef(false);

  useEffect(() => {
    if (isDone.current) return;
    isDone.current = true;
    void handOverPayReturn().then((isClosed) => {
      if (isClosed) return;
      reportPayReturn({ intent, status });
      // At once: on a bad line the servers may take long. The profile also settles what no link has named.
      router.dismissTo(PROFILE_HREF);
    });
  }, [router, intent, status]);

  return <Box flex={1} backgroundColor="surfacePage" />;
}
