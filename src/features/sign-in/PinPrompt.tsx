/*
 * Asks for the PIN in a dialog, either to remember this device or to change the PIN. usePinFlow
 * runs the steps and PinFlowBody draws them. When a reset code can't be sent for want of an email
 * address, EmailLinkPrompt takes the dialog's place, and the reset starts again once an address is
 * linked.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import {
  changePin,
  mayAddEmailToReset,
  rememberDeviceWithPin,
  resetPinSignedIn,
  sendPinResetSignedIn,
} from '@/auth/pinOperations';
import { useAppDispatch } from '@/core/store';
import { useAuthLoading } from '@/core/store/auth';
import { Button } from '@/ui/buttons/Button';

import { EmailLinkPrompt } from './EmailLinkPrompt';
import { PinFlowBody } from './PinFlowBody';
import { PromptCard } from './PromptCard';
import { usePinFlow } from './usePinFlow';

interface Props {
  /** "remember" proves the PIN so that this device may sign in with it; "change" sets a new one. */
  mode: 'remember' | 'change';
  /**
   * Called when the flow is through, not when the user gives up; that is onClose.
   */
  onDone: () => void;
  onClose?: () => void;
  onLogout?: () => void;
}

/** Asks a signed-in user for the PIN. */
export function PinPrompt({ mode, onDone, onClose, onLogout }: Props) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  /** The address that a code to reset the PIN may lack. */
  const [email, setEmail] = useState<'asked' | 'linked' | null>(null);

  // Null tells the flow that no code is on its way, without an error to show. A failure that an
  // email address wouldn't mend is thrown on to the flow.
  const sendReset = async () => {
    try {
      return await dispatch(sendPinResetSignedIn());
    } catch (error) {
      if (!dispatch(mayAddEmailToReset(error))) throw error;
      setEmail('asked');
      return null;
    }
  };
  // Stands above the early return for the email prompt, so the flow keeps its state while that
  // prompt is shown.
  const flow = usePinFlow({
    start: mode === 'remember' ? 'enter' : 'current',
    actions: {
      check: (pin) => dispatch(rememberDeviceWithPin(pin)),
      change: (currentPin, newPin) => dispatch(changePin(currentPin, newPin)),
      sendReset,
      reset: (code, newPin) => dispatch(resetPinSignedIn(code, newPin)),
    },
    onDone,
  });
  const signingOut = useAuthLoading();
  const busy = flow.busy || signingOut;

  if (email === 'asked') {
    // Leaving 'asked' brings the PIN dialog back, and startReset then runs sendReset once more.
    // 'linked' stays set, for the news above the code field.
    const goOn = () => {
      setEmail('linked');
      void flow.startReset();
    };
    return (
      <EmailLinkPrompt body={t('auth.pinResetAddEmail')} onLinked={goOn} onClose={() => setEmail(null)} />
    );
  }

  return (
    <PromptCard onClose={onClose}>
      <PinFlowBody
        flow={flow}
        enterBody={mode === 'remember' ? t('auth.pinRememberBody') : undefined}
        codeNews={email === 'linked' ? t('auth.linkEmailLinked') : undefined} // else this code looks like the one just typed
      />
      {onClose && (
        <Button title={t('auth.linkEmailClose')} variant="ghost" disabled={busy} onPress={onClose} />
      )}
      {onLogout && (
        <Button title={t('auth.linkEmailLogout')} variant="ghost" disabled={busy} onPress={onLogout} />
      )}
    </PromptCard>
  );
}
