import { useGlobalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';

import { persistPendingAffiliateCode } from '@/auth/referralCodes';

const firstOf = (value?: string | string[] | null) =>
  (Array.isArray(value) ? value[0] : value)?.trim() || null;

/** In the browser the start page has led here, and the router knows no longer what its address held. */
const codeOfPage = () => firstOf(new URLSearchParams(globalThis.location?.search ?? '').get('affiliate'));

/** Keeps the affiliate's code of a link for the sign-up. False until it is stored. */
export function useCapturedAffiliateCode(): boolean {
  const { affiliate } = useGlobalSearchParams<{ affiliate?: string | string[] }>();
  const [ofPage] = useState(codeOfPage);
  const incoming = firstOf(affiliate) ?? ofPage;
  const [captured, setCaptured] = useState<string | null>(null);

  useEffect(() => {
    if (!incoming) return;
    let isCurrent = true;
    const settle = () => {
      if (isCurrent) setCaptured(incoming);
    };
    void persistPendingAffiliateCode(incoming).then(settle, settle);
    return () => {
      isCurrent = false;
    };
  }, [incoming]);

  return incoming === null || incoming === captured;
}
