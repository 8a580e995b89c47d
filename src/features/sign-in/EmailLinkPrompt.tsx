/*
 * Asks for an e-mail address, sends a code to it and links the address once the code is verified.
 * `useEmailLinkFlow` joins the general two-step flow to the e-mail checks and server operations,
 * and `EmailLinkPrompt` feeds the result to `LinkDetailPrompt`, supplying the texts and the
 * address field.
 */
import { useTranslation } from 'react-i18next';

import { isValidEmail, normalizeEmail } from '@/auth/email';
import { useAppDispatch } from '@/core/store';
import { TextField } from '@/ui/inputs/TextField';

import { LinkDetailPrompt } from './LinkDetailPrompt';
import { sendEmailLinkOtp, verifyEmailLinkOtp } from './linkOperations';
import { useCodeStepFlow } from './useCodeStepFlow';

/**
 * Gives the general flow e-mail names. `email` stays as typed, so the field never rewrites itself
 * under the cursor; `emailDisplay` is the normalized form, for showing where the code went.
 */
export function useEmailLinkFlow(onDone: () => void) {
  const dispatch = useAppDispatch();
  const { value, valueValid, changeValue, sendCode, verifyCode, editValue, ...flow } = useCodeStepFlow({
    isValid: isValidEmail,
    send: (email) => dispatch(sendEmailLinkOtp(email)),
    verify: (email, code) => dispatch(verifyEmailLinkOtp(email, code)),
    onDone,
  });
  return {
    ...flow,
    email: value,
    emailDisplay: normalizeEmail(value),
    emailValid: valueValid,
    changeEmailText: changeValue,
    send: sendCode,
    verify: verifyCode,
    editEmail: editValue,
  };
}

interface Props {
  /** Runs once the profile names the address. */
  onLinked: () => void;
  /** Why it is asked for. */
  body?: string;
  /**
   * This and the two below are passed on untouched, and leaving one out removes its button. With
   * none given, the prompt offers no way out but linking.
   */
  onClose?: () => void;
  onLogout?: () => void;
  onSkipForNow?: () => void;
}

/**
 * `LinkDetailPrompt` expects the general names `valid` and `editValue`, so those two are mapped
 * back; the other members it needs already fit.
 */
export function EmailLinkPrompt({ onLinked, body, ...actions }: Props) {
  const { t } = useTranslation();
  const flow = useEmailLinkFlow(onLinked);
  return (
    <LinkDetailPrompt
      flow={{ ...flow, valid: flow.emailValid, editValue: flow.editEmail }}
      title={t('auth.linkEmailTitle')}
      body={body ?? t('auth.linkEmailBody')}
      changeLabel={t('auth.changeEmail')}
      verifyLabel={t('auth.linkEmailVerify')}
      valueDisplay={flow.emailDisplay}
      renderValueField={(submit) => (
        <TextField
          autoFocus
          label={t('auth.emailLabel')}
          placeholder={t('auth.emailPlaceholder')}
          value={flow.email}
          onChangeText={flow.changeEmailText}
          onSubmitEditing={submit}
          keyboardType="email-address"
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="email"
          returnKeyType="send"
        />
      )}
      {...actions}
    />
  );
}
