/*
 * Slides up a dialog that takes the sign-in code, with ways to verify it, have it sent again,
 * change the destination or close. The parent holds the code, the request and the countdown; the
 * sheet reports edits and presses. What it does itself is move the focus: to the button once the
 * code is full, and back to the first box when the code was wrong.
 */
import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { KeyboardAvoidingView, Pressable, StyleSheet, type View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { WEB_APP_MAX_WIDTH } from '@/theme/layout';
import { Button } from '@/ui/buttons/Button';
import { OtpInput, type OtpInputHandle } from '@/ui/inputs/OtpInput';
import { Box, Text } from '@/ui/primitives';
import { Dialog } from '@/ui/sheets/Dialog';

import { OtpErrorLine } from './ErrorLine';
import { formatResendWait, OTP_LENGTH, type OtpStepError } from './otpStep';
import { TextLink } from './TextLink';

interface Props {
  /**
   * Both the visible heading and the dialog's spoken name.
   */
  title: string;
  /** Where the code went. */
  destination: string;
  changeLabel: string;
  code: string;
  /**
   * While true, verifying, sending again and changing the destination are closed. Closing the
   * sheet stays possible, so the parent must cope with an answer that comes after `onClose`.
   */
  busy: boolean;
  error: OtpStepError | null;
  /**
   * Read only while `canResend` is false; the sheet does not count down by itself.
   */
  resendRemaining: number;
  canResend: boolean;
  onChangeCode: (text: string) => void;
  /**
   * Runs when the button is pressed, not when the last digit is typed, and gets the code that is
   * on show.
   */
  onSubmit: (code: string) => void;
  onResend: () => void;
  onChangeValue: () => void;
  /**
   * Reached by a press on the backdrop and by the dialog's own request to close.
   */
  onClose: () => void;
}

/** Asks for the code that signs the user in. */
export function OtpVerificationSheet({
  title,
  destination,
  changeLabel,
  code,
  busy,
  error,
  resendRemaining,
  canResend,
  onChangeCode,
  onSubmit,
  onResend,
  onChangeValue,
  onClose,
}: Props) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  // Needs both: with a full code during a request it is false, and it turns true again if the
  // request ends with the code still full.
  const ready = code.length === OTP_LENGTH && !busy;

  // The button took the keyboard away; a wrong code is typed again at once.
  const input = useRef<OtpInputHandle>(null);
  // A boolean, so that the effect below follows the change and not each new error object. A second
  // wrong code moves the focus again only if the error was cleared in between.
  const isWrong = error?.kind === 'wrongCode';
  useEffect(() => {
    if (isWrong) input.current?.focusFirst();
  }, [isWrong]);

  // A browser would give the focus that the full code lets go to the backdrop, and Enter would close the sheet.
  const verify = useRef<View>(null);
  // Has to be an effect: the button is disabled until `ready` has been drawn, and a disabled
  // button cannot take the focus.
  useEffect(() => {
    if (ready) verify.current?.focus();
  }, [ready]);

  // The order of the children matters: the backdrop comes first and so lies behind the card. The
  // box around the card is `box-none`, so presses on its side and bottom padding fall through to
  // the backdrop and close the sheet, while those on the card do not.
  return (
    <Dialog
      transparent
      statusBarTranslucent
      animationType="slide"
      onRequestClose={onClose}
      aria-label={title}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.screen}>
        <Pressable
          role="button"
          aria-label={t('auth.sheetClose')}
          onPress={onClose}
          style={StyleSheet.absoluteFill}
        />
        <Box
          width="100%"
          maxWidth={WEB_APP_MAX_WIDTH}
          alignSelf="center"
          paddingHorizontal="space4"
          pointerEvents="box-none"
          style={{ paddingBottom: 16 + bottom }}
        >
          <Box backgroundColor="surfaceCard" borderRadius="xl" padding="space5" gap="space4">
            <Text variant="h2" role="heading">
              {title}
            </Text>
            <Box gap="space1">
              <Text variant="body" color="textSecondary">
                {t('auth.otpSentTo')}
              </Text>
              <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space3">
                <Text variant="bodyStrong" fontVariant={['tabular-nums']} flexShrink={1}>
                  {destination}
                </Text>
                <TextLink title={changeLabel} disabled={busy} onPress={onChangeValue} />
              </Box>
            </Box>
            <OtpInput
              ref={input}
              autoFocus
              length={OTP_LENGTH}
              value={code}
              onChange={onChangeCode}
              error={isWrong}
            />
            {error && <OtpErrorLine error={error} />}
            <Button
              ref={verify}
              title={t('auth.verifyOtp')}
              size="lg"
              disabled={!ready}
              loading={busy}
              onPress={() => onSubmit(code)}
            />
            <Box flexDirection="row" flexWrap="wrap" justifyContent="center" gap="space1">
              {canResend ? (
                <>
                  <Text variant="label">{t('auth.didntReceiveOtp')}</Text>
                  <TextLink title={t('auth.resendOtp')} disabled={busy} onPress={onResend} />
                </>
              ) : (
                <Text variant="label">
                  {t('auth.receiveOtpIn')}{' '}
                  <Text variant="labelStrong" fontVariant={['tabular-nums']}>
                    {formatResendWait(resendRemaining)}
                  </Text>
                </Text>
              )}
            </Box>
          </Box>
        </Box>
      </KeyboardAvoidingView>
    </Dialog>
  );
}

/**
 * `flex-end` holds the card at the lower edge, from where the keyboard pushes it up; the
 * half-clear black dims the screen behind.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(0,0,0,0.5)' },
});
