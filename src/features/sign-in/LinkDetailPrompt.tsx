/*
 * Draws a prompt with two steps: first a field for the value, then the boxes for the code sent to
 * it. It holds no state: `flow` says which step is shown and what may be pressed, and the presses
 * go back to its functions. The caller brings the texts and the field, which lets one layout serve
 * both e-mail and phone.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { useAuthLoading } from '@/core/store/auth';
import { Button } from '@/ui/buttons/Button';
import { OtpInput } from '@/ui/inputs/OtpInput';
import { Box, Text } from '@/ui/primitives';

import { OtpErrorLine } from './ErrorLine';
import { formatResendWait, OTP_LENGTH, type OtpStepError } from './otpStep';
import { PROMPT_TITLE_ID, PromptCard } from './PromptCard';
import { TextLink } from './TextLink';

interface Props {
  /**
   * Whoever builds this owns the step, the code and the timers; the prompt just reads them again
   * on each render.
   */
  flow: {
    step: 'value' | 'code';
    code: string;
    busy: boolean;
    error: OtpStepError | null;
    /**
     * Shows the skip button, and only if the caller gave `onSkipForNow` as well. It can appear in
     * either step.
     */
    deliveryDown: boolean;
    /**
     * Opens the first step's button, as `codeFilled` does the second's; `busy` closes both.
     */
    valid: boolean;
    codeFilled: boolean;
    /**
     * Shown as the wait while `canResend` is false, then replaced by the link.
     */
    resendRemaining: number;
    canResend: boolean;
    changeCode: (text: string) => void;
    /**
     * Called from three places: the first button, the field's "done" key and the resend link. The
     * key does not pass through the button's `disabled`, so this must not count on `valid` being
     * true or `busy` being false.
     */
    send: () => void;
    /**
     * Runs on the button alone: filling the last box does not submit the code here.
     */
    verify: () => void;
    editValue: () => void;
  };
  title: string;
  body: string;
  changeLabel: string;
  verifyLabel: string;
  /** Where the code goes, as the user reads it. */
  valueDisplay: string;
  /** The field for the address or number; its keyboard's "done" calls `submit`. */
  renderValueField: (submit: () => void) => ReactNode;
  /**
   * Also given to the card itself. Without it there is no close button.
   */
  onClose?: () => void;
  onLogout?: () => void;
  /** Offered only while no code can be delivered. */
  onSkipForNow?: () => void;
}

/** Links an e-mail address or a number to the account. */
export function LinkDetailPrompt({
  flow,
  title,
  body,
  changeLabel,
  verifyLabel,
  valueDisplay,
  renderValueField,
  onClose,
  onLogout,
  onSkipForNow,
}: Props) {
  const { t } = useTranslation();
  // Logging out belongs to the session and not to `flow`, so `busy` does not cover it. The logout
  // button waits for both, which keeps a second press from starting it again.
  const signingOut = useAuthLoading();
  const { busy, error } = flow;

  // The card's name comes from the heading by `PROMPT_TITLE_ID`, so the heading must keep that id
  // in both steps. The boxes turn red for a wrong code only; being offline says nothing against
  // the digits.
  return (
    <PromptCard onClose={onClose}>
      <Box gap="space2">
        <Text id={PROMPT_TITLE_ID} variant="h2" role="heading">
          {title}
        </Text>
        {flow.step === 'value' ? (
          <Text variant="body" color="textSecondary">
            {body}
          </Text>
        ) : (
          <Text variant="body" color="textSecondary">
            {t('auth.linkEmailCodeSentTo')} <Text variant="bodyStrong">{valueDisplay}</Text>
          </Text>
        )}
      </Box>
      {flow.step === 'value' ? (
        renderValueField(flow.send)
      ) : (
        <OtpInput
          autoFocus
          length={OTP_LENGTH}
          value={flow.code}
          onChange={flow.changeCode}
          error={error?.kind === 'wrongCode'}
        />
      )}
      {error && <OtpErrorLine error={error} />}
      {flow.step === 'value' ? (
        <Button
          title={t('auth.linkEmailSend')}
          size="lg"
          disabled={!flow.valid || busy}
          onPress={flow.send}
        />
      ) : (
        <>
          <Button title={verifyLabel} size="lg" disabled={!flow.codeFilled || busy} onPress={flow.verify} />
          <Box flexDirection="row" justifyContent="space-between" gap="space3">
            <TextLink title={changeLabel} disabled={busy} onPress={flow.editValue} />
            {flow.canResend ? (
              <TextLink title={t('auth.resendOtp')} disabled={busy} onPress={flow.send} />
            ) : (
              <Text variant="label" fontVariant={['tabular-nums']}>
                {t('auth.resendOtp')} {formatResendWait(flow.resendRemaining)}
              </Text>
            )}
          </Box>
        </>
      )}
      {onSkipForNow && flow.deliveryDown && (
        <Button title={t('auth.linkEmailSkipForNow')} variant="secondary" onPress={onSkipForNow} />
      )}
      {onClose && <Button title={t('auth.linkEmailClose')} variant="ghost" onPress={onClose} />}
      {onLogout && (
        <Button
          title={t('auth.linkEmailLogout')}
          variant="ghost"
          disabled={busy || signingOut}
          onPress={onLogout}
        />
      )}
    </PromptCard>
  );
}
