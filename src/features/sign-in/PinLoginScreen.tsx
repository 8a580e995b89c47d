/*
 * Signs a remembered account in with its PIN, or with a new PIN after a reset by code. usePinFlow
 * holds the typed digits, the step and the error, and calls the three actions given to it;
 * PinFlowBody draws that state, and the footer's button submits the same digits. The open keyboard
 * decides how much of the screen is drawn. Without a remembered device the screen gives way to the
 * ordinary sign-in.
 */
import { Redirect, router } from 'expo-router';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';

import { useRememberedPinDevice } from '@/auth/pinDevice';
import { forgetPinDevice, resetPinAndSignIn, sendPinReset, signInWithPin } from '@/auth/pinOperations';
import { useAppDispatch } from '@/core/store';
import { withDeadline } from '@/core/store/deadline';
import { SIGN_IN_HREF } from '@/navigation/links';
import { useRs } from '@/theme/theme';
import { RaisedButton } from '@/ui/buttons/RaisedButton';
import { useKeyboardHeight } from '@/ui/frames/useKeyboardHeight';
import { Box, Icon } from '@/ui/primitives';

import { AuthPreferenceRow } from './AuthPreferenceRow';
import { AuthScreenLayout } from './AuthScreenLayout';
import { AuthSecureFooter } from './AuthSecureFooter';
import { AuthWavesBackdrop } from './AuthWavesBackdrop';
import { PinFlowBody } from './PinFlowBody';
import { TextLink } from './TextLink';
import { usePinFlow } from './usePinFlow';

/**
 * The longest that leave() holds the user back before it opens the sign-in.
 */
const FORGET_DEADLINE_MS = 1000;

/** Signs the device's last account in again. The sign-in group then lets the user into the app. */
export function PinLoginScreen() {
  const { t } = useTranslation();
  const rs = useRs();
  const dispatch = useAppDispatch();
  const device = useRememberedPinDevice();
  const flow = usePinFlow({
    start: 'enter',
    actions: {
      // There is no action to change a PIN here, as that takes a signed-in user. Who forgot it
      // gets a code and sets a new one with it.
      check: (pin) => dispatch(signInWithPin(pin)),
      sendReset: () => dispatch(sendPinReset()),
      reset: (code, newPin) => dispatch(resetPinAndSignIn(code, newPin)),
    },
    onDone: () => {},
  });
  // The digits send themselves: above a phone's keyboard the room is theirs, and that of what was wrong with the last ones.
  const isTyping = useKeyboardHeight(true) > 0;
  // Empty until the ScrollView is mounted, and so while nothing or a redirect is drawn; showEnd
  // allows for that.
  const content = useRef<ScrollView>(null);
  // On a low phone the greeting has to make way, too.
  const showEnd = () => isTyping && content.current?.scrollToEnd({ animated: false });

  // Null has to be tested before the other empty value: it means a redirect, while undefined only
  // leaves the screen blank for now. Both returns stand below the hooks, which must run in the
  // same order on each render.
  if (device === null || flow.error?.kind === 'notRemembered') return <Redirect href={SIGN_IN_HREF} />;
  if (!device) return null;

  const leave = async () => {
    // The phone forgets at once; only the word to the server may take long, and goes on without the user.
    await withDeadline(dispatch(forgetPinDevice()), FORGET_DEADLINE_MS).catch(() => {});
    // Replaced, not pushed, so that going back doesn't lead to the PIN screen of a device just
    // forgotten.
    router.replace(SIGN_IN_HREF);
  };

  // While the keyboard is open, the lock, the button and the secure footer go, and the link to
  // another account stays. The scroll view moves to its end on both events, since the keyboard
  // changes its height and an error message that of its content. Taps count as "handled", so a
  // link in it works at the first tap instead of only closing the keyboard.
  return (
    <AuthScreenLayout
      backdrop={<AuthWavesBackdrop />}
      header={<AuthPreferenceRow />}
      footer={
        <Box gap="space4" alignItems="center" paddingTop="space2">
          {!isTyping && (
            <RaisedButton
              title={t('common.continue')}
              size="lg"
              progress
              disabled={flow.value.length < flow.length || flow.busy}
              onPressWithNext={(release) => void flow.submit(flow.value).finally(release)}
            />
          )}
          <TextLink title={t('auth.pinUseAnotherAccount')} disabled={flow.busy} onPress={leave} />
          {!isTyping && <AuthSecureFooter />}
        </Box>
      }
    >
      <ScrollView
        ref={content}
        onLayout={showEnd}
        onContentSizeChange={showEnd}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{
          flexGrow: 1,
          alignItems: 'center',
          gap: rs(20),
          paddingTop: rs(36),
          paddingBottom: 16,
        }}
      >
        {!isTyping && (
          <Box
            width={rs(72)}
            height={rs(72)}
            alignItems="center"
            justifyContent="center"
            borderWidth={1}
            borderRadius="full"
            borderColor="borderDefault"
            backgroundColor="surfaceCard"
          >
            <Icon name="lock" size={rs(32)} color="brand600" />
          </Box>
        )}
        <PinFlowBody
          flow={flow}
          centered
          enterTitle={t('auth.pinWelcomeBack')}
          enterBody={[t('auth.pinEnterToContinue'), device.accountLabel].filter(Boolean).join('\n')}
        />
      </ScrollView>
    </AuthScreenLayout>
  );
}
