import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { getPendingAffiliateCode, getPendingReferralCode, isShownCode } from '@/auth/referralCodes';
import { showAppAlert } from '@/core/show';

/** The affiliate's code that a link brought, or null where there is none to show. */
export function usePendingAffiliateCode(): string | null {
  const [code, setCode] = useState<string | null>(null);
  useEffect(() => {
    let isMounted = true;
    void getPendingAffiliateCode()
      .catch(() => null)
      .then((pending) => {
        if (isMounted && pending && isShownCode(pending)) setCode(pending);
      });
    return () => {
      isMounted = false;
    };
  }, []);
  return code;
}

const announced = new Set<string>();

/** Tells once per start of the app that a friend's code is kept for the sign-up. */
export function useAnnouncePendingReferral(): void {
  const { t } = useTranslation();
  useEffect(() => {
    let isMounted = true;
    void getPendingReferralCode()
      .catch(() => null)
      .then((code) => {
        if (!isMounted || !code || !isShownCode(code) || announced.has(code)) return;
        announced.add(code);
        showAppAlert(t('auth.referralAttachedTitle'), t('auth.referralAttachedBody', { code }));
      });
    return () => {
      isMounted = false;
    };
  }, [t]);
}
