/*
 * Fills the window with a dialog that shows the picture, the server's words, the expected time and
 * the buttons. It keeps no state of its own: the notice and the progress of a check come in as
 * props, and presses go back out through the callbacks. It is closed only by no longer being
 * drawn, since `visible` stays set and the back request does nothing.
 */
import { useTranslation } from 'react-i18next';
import { ScrollView, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { MaintenanceNotice } from '@/core/maintenanceGate';
import { WEB_APP_MAX_WIDTH } from '@/theme/layout';
import { useReducedMotion } from '@/theme/motion';
import { useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { Box, Text } from '@/ui/primitives';
import { Dialog } from '@/ui/sheets/Dialog';

import { formatMaintenanceEta } from './formatMaintenanceEta';
import { MaintenanceIllustration } from './MaintenanceIllustration';

interface Props {
  /**
   * Without a notice, or with one that has no message, the default text is shown.
   */
  notice: MaintenanceNotice | null;
  /**
   * True during the timed checks too, not just after a press, because the host reads it from the
   * store that all checks share. The button is disabled meanwhile and changes its title.
   */
  checking: boolean;
  onCheckAgain: () => void;
  /** Without it there is no way to the sign-in. */
  onTesterSignIn?: () => void;
}

/** Only the server opens the app again. */
const ignoreBack = () => {};

/** Stands above the whole app while its servers are being worked on. */
export function MaintenanceScreen({ notice, checking, onCheckAgain, onTesterSignIn }: Props) {
  'use no memo'; // each check draws it again, and the expected time may have passed since the last one
  const { t, i18n } = useTranslation();
  const { spacing } = useTheme();
  // The dialog reaches under the status bar, so the insets are added to the padding by hand to
  // keep the content clear of the edges.
  const { top, bottom } = useSafeAreaInsets();
  // Both bound the picture: a window of 390 × 800 gives 390 × 0.62, rounded to 242, while one less
  // than 560 high gives at most 150, which leaves room for the text and buttons.
  const { width, height } = useWindowDimensions();
  const still = useReducedMotion();
  // The `undefined` lets the default apply, which is the time of this very render. The result is
  // null for a time that is missing, unreadable or past, and the line is then left out.
  const expectedBack = formatMaintenanceEta(notice?.eta ?? null, undefined, i18n.language);

  return (
    <Dialog
      visible
      statusBarTranslucent
      animationType={still ? 'none' : 'fade'}
      onRequestClose={ignoreBack}
      accessibilityViewIsModal
      aria-label={t('common.maintenanceTitle')}
    >
      {/* Takes the focus that a browser gives to a new dialog, in place of the button. */}
      <Box
        flex={1}
        backgroundColor="surfacePage"
        tabIndex={-1}
        style={{ outlineStyle: 'solid', outlineWidth: 0 }}
      >
        <ScrollView
          contentContainerStyle={{
            flexGrow: 1,
            alignItems: 'center',
            justifyContent: 'center',
            paddingTop: top + spacing.space4,
            paddingBottom: bottom + spacing.space4,
            paddingHorizontal: spacing.pageGutter,
          }}
        >
          <Box width="100%" maxWidth={WEB_APP_MAX_WIDTH} alignItems="center" gap="space4">
            <MaintenanceIllustration width={Math.round(Math.min(width * 0.62, height < 560 ? 150 : 260))} />
            <Text variant="h2" role="heading" textAlign="center">
              {t('common.maintenanceTitle')}
            </Text>
            <Text variant="body" textAlign="center">
              {notice?.message ?? t('common.maintenanceDefaultMessage')}
            </Text>
            {expectedBack && (
              <Text variant="label" color="textSecondary" textAlign="center">
                {t('common.maintenanceEta', { time: expectedBack })}
              </Text>
            )}
            <Box alignSelf="stretch" gap="space2">
              <Button
                title={t(checking ? 'common.maintenanceChecking' : 'common.maintenanceCheckAgain')}
                size="lg"
                disabled={checking}
                onPress={onCheckAgain}
              />
              {onTesterSignIn && (
                <Button
                  title={t('common.maintenanceTesterSignIn')}
                  variant="ghost"
                  onPress={onTesterSignIn}
                />
              )}
            </Box>
          </Box>
        </ScrollView>
      </Box>
    </Dialog>
  );
}
