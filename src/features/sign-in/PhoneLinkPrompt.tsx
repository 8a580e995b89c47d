/*
 * Links an Indian mobile number to the account by a code sent to it. `useCodeStepFlow` runs the
 * steps with the phone's check and server operations, and `LinkDetailPrompt` draws them around a
 * `PhoneNumberField`.
 */
import { useTranslation } from 'react-i18next';

import { useAppDispatch } from '@/core/store';

import { LinkDetailPrompt } from './LinkDetailPrompt';
import { sendPhoneLinkOtp, verifyPhoneLinkOtp } from './linkOperations';
import { formatPhoneDisplay, isValidIndianMobile } from './mobileNumber';
import { PhoneNumberField } from './PhoneNumberField';
import { useCodeStepFlow } from './useCodeStepFlow';

interface Props {
  /** Runs once the profile names the number. */
  onLinked: () => void;
  /** Why it is asked for. */
  body?: string;
  /**
   * The one way out that this prompt can offer: logging out and skipping are not passed on, so
   * their buttons never show here.
   */
  onClose?: () => void;
}

export function PhoneLinkPrompt({ onLinked, body, onClose }: Props) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  // `onLinked` is the flow's end, so it belongs to a verified code and not to a sent one.
  const flow = useCodeStepFlow({
    isValid: isValidIndianMobile,
    send: (digits) => dispatch(sendPhoneLinkOtp(digits)),
    verify: (digits, code) => dispatch(verifyPhoneLinkOtp(digits, code)),
    onDone: onLinked,
  });
  // Three members are renamed to what the prompt expects; the others already fit. The `+91` is put
  // in front for reading only and is not part of `flow.value`.
  return (
    <LinkDetailPrompt
      flow={{ ...flow, valid: flow.valueValid, send: flow.sendCode, verify: flow.verifyCode }}
      title={t('auth.linkPhoneTitle')}
      body={body ?? t('auth.linkPhoneBody')}
      changeLabel={t('auth.changeMobileNumber')}
      verifyLabel={t('auth.linkPhoneVerify')}
      valueDisplay={`+91 ${formatPhoneDisplay(flow.value)}`}
      renderValueField={(submit) => (
        <PhoneNumberField digits={flow.value} onChangeDigits={flow.changeValue} onSubmit={submit} />
      )}
      onClose={onClose}
    />
  );
}
