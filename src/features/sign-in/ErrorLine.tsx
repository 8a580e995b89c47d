/*
 * Turns a failed code step into one line of text that is read aloud when it appears.
 * `OtpErrorLine` picks the words by the kind of error and hands them to `ErrorLine` as one string.
 */
import { useTranslation } from 'react-i18next';

import { Text } from '@/ui/primitives';

import type { OtpStepError } from './otpStep';

/** Tells, also aloud, why a step failed. */
export const ErrorLine = ({ children, centered = false }: { children: string; centered?: boolean }) => (
  <Text
    variant="bodySm"
    color="no500"
    role="alert"
    accessibilityLiveRegion="polite"
    textAlign={centered ? 'center' : undefined}
  >
    {children}
  </Text>
);

export function OtpErrorLine({ error }: { error: OtpStepError }) {
  const { t } = useTranslation();
  switch (error.kind) {
    case 'offline':
      return <ErrorLine>{t('auth.checkInternetConnection')}</ErrorLine>;
    case 'message':
      // `||` and not `??`, so an empty message also gives way to the general text.
      return <ErrorLine>{error.message || t('auth.pleaseTryAgain')}</ErrorLine>;
    case 'wrongCode': {
      const { attemptsLeft, isMaybeUsed } = error;
      // Tests for `undefined`, not for falsy: with 0 attempts left the count is still told. The
      // space in front lets it be joined straight to the sentence before.
      const attempts =
        attemptsLeft === undefined ? '' : ` ${t('auth.attemptsRemaining', { count: attemptsLeft })}`;
      // The answer leaves open whether the code was used up, so this asks for a new one instead of
      // calling it wrong. The count stands between the two sentences.
      if (isMaybeUsed)
        return <ErrorLine>{`${t('auth.mayHaveWorked')}${attempts} ${t('auth.askNewCode')}`}</ErrorLine>;
      return <ErrorLine>{t('auth.incorrectCode') + attempts}</ErrorLine>;
    }
  }
}
