/*
 * Once an account is signed in, asks the server whether it has a PIN and the device whether it is
 * remembered. An account without a PIN is sent to the screen that sets one; an account with a PIN
 * on a device not remembered gets PinPrompt.
 */
import { useEffect, useState } from 'react';

import { getRememberedPinDevice } from '@/auth/pinDevice';
import { fetchPinStatus } from '@/auth/pinOperations';
import { useAppDispatch } from '@/core/store';
import {
  setPinSetupPending,
  useEmailLinkRequired,
  useIsAuthenticated,
  usePinSetupPending,
} from '@/core/store/auth';
import { SET_PIN_HREF } from '@/navigation/links';
import { openScreen } from '@/navigation/openScreen';

import { PinPrompt } from './PinPrompt';
import { useLogOut } from './useLogOut';

/** Sees to it that every signed-in account has a PIN, and that this device is remembered for it. */
export function PinGateHost() {
  const dispatch = useAppDispatch();
  const isAuthenticated = useIsAuthenticated();
  const isSettingPin = usePinSetupPending();
  const emailComesFirst = useEmailLinkRequired();
  const [asks, setAsks] = useState(false);
  const logOut = useLogOut();

  useEffect(() => {
    if (!isAuthenticated || isSettingPin) return;
    // The cleanup clears it, so an answer that comes after a sign-out neither opens the prompt nor
    // navigates.
    let isCurrent = true;
    const check = async () => {
      const [{ pinSet }, device] = await Promise.all([dispatch(fetchPinStatus()), getRememberedPinDevice()]);
      if (!isCurrent) return;
      if (pinSet) {
        setAsks(!device);
      } else {
        // The effect depends on this flag: setting it ends this run, and clearing it starts a new
        // check.
        dispatch(setPinSetupPending(true));
        openScreen(SET_PIN_HREF, 'replace');
      }
    };
    check().catch(() => {}); // without an answer nobody is kept out; the next start asks again
    return () => {
      isCurrent = false;
      setAsks(false);
    };
  }, [dispatch, isAuthenticated, isSettingPin]);

  if (!asks || emailComesFirst) return null;
  return <PinPrompt mode="remember" onDone={() => setAsks(false)} onLogout={logOut} />;
}
