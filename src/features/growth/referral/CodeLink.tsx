import { Redirect } from 'expo-router';
import { useEffect, useState } from 'react';

import { useAuth } from '@/auth/AuthProvider';
import { useStableCallback } from '@/core/useStableCallback';
import { type AppPath, SIGN_IN_HREF } from '@/navigation/links';

interface Props {
  code: string | null;
  /** Puts it away for the sign-up. */
  keep: (code: string) => Promise<unknown>;
  /** Where it leads whoever has an account. */
  home: AppPath;
}

/** A link with somebody's code: it is kept, and then the link leads on, also where it can't be kept. */
export function CodeLink({ code, keep, home }: Props) {
  const { isReady, isAuthenticated } = useAuth();
  const [isKept, setKept] = useState(code === null);
  const store = useStableCallback(keep);
  useEffect(() => {
    if (code === null) return undefined;
    let isShown = true;
    const settle = () => {
      if (isShown) setKept(true);
    };
    void store(code).then(settle, settle);
    return () => {
      isShown = false;
    };
  }, [code, store]);
  if (!isKept || !isReady) return null;
  return <Redirect href={isAuthenticated ? home : SIGN_IN_HREF} />;
}
