/*
 * Draws the sheet that covers the app while a newer package is on offer: a title, a picture, the
 * release notes if there are any, a link for trouble and the button. It keeps no state of its own.
 * The state of the download comes in through the props and decides the button's label, and both
 * presses go back to the caller.
 */
import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { AppRelease } from '@/api/releases';
import { useReducedMotion } from '@/theme/motion';
import { useRs } from '@/theme/theme';
import { fontFamilies } from '@/theme/typography';
import { Button } from '@/ui/buttons/Button';
import { Box, Text } from '@/ui/primitives';
import { Dialog } from '@/ui/sheets/Dialog';

import type { ApkInstallState } from './apkInstall';

interface Props {
  release: AppRelease;
  install: ApkInstallState;
  /**
   * Out of reach while a download runs, as the button is disabled then.
   */
  onUpdate: () => void;
  /**
   * Stays within reach during a download, so a user whose download hangs can still turn to the
   * link.
   */
  onOpenDownloadLink: () => void;
}

/** There is no way past an update. */
const ignoreBack = () => {};

/** Asks for the update that the server requires, until it is installed. */
export function ApkUpdatePrompt({ release, install, onUpdate, onOpenDownloadLink }: Props) {
  const rs = useRs();
  // Added to the padding below, so that the button stays clear of the system's bar at the bottom.
  const { bottom } = useSafeAreaInsets();
  const still = useReducedMotion();
  const { title, actionTitle } = useApkUpdateLabels(install);
  return (
    <Dialog
      visible
      transparent
      statusBarTranslucent
      animationType={still ? 'none' : 'fade'}
      onRequestClose={ignoreBack}
      accessibilityViewIsModal
    >
      <Box flex={1} justifyContent="flex-end" style={styles.backdrop}>
        <Box
          backgroundColor="surfaceCard"
          paddingHorizontal="pageGutter"
          paddingTop="space6"
          gap="space4"
          style={{
            borderTopLeftRadius: rs(24),
            borderTopRightRadius: rs(24),
            paddingBottom: bottom + rs(20),
          }}
        >
          <Box alignItems="center" style={{ gap: rs(14) }}>
            <Text variant="h2" role="heading" textAlign="center">
              {title}
            </Text>
            <Image
              source={require('../../../assets/app/illustration-app-update.webp')}
              contentFit="contain"
              aria-hidden
              style={{ width: rs(200), aspectRatio: 16 / 13 }}
            />
          </Box>
          {release.releaseNotes && (
            <ScrollView style={{ flexGrow: 0, maxHeight: rs(160) }}>
              <Text variant="body">{release.releaseNotes}</Text>
            </ScrollView>
          )}
          <UpdateTroubleLink onPress={onOpenDownloadLink} />
          <Button title={actionTitle} size="lg" disabled={install.downloading} onPress={onUpdate} />
        </Box>
      </Box>
    </Dialog>
  );
}

/**
 * The label has three stages: idle, downloading without a known size, and downloading with a
 * percentage. Rounding is needed although the progress comes in hundredths, because 0.29 * 100
 * gives 28.999999999999996 and should read 29.
 */
function useApkUpdateLabels({ downloading, progress }: ApkInstallState) {
  const { t } = useTranslation();
  const title = t('common.updateAvailable');
  if (!downloading) return { title, actionTitle: t('common.updateNow') };
  if (progress === null) return { title, actionTitle: t('common.updateDownloading') };
  return {
    title,
    actionTitle: t('common.updateDownloadingPercent', { percent: Math.round(progress * 100) }),
  };
}

/** The way round a phone that cannot install the package by itself. */
function UpdateTroubleLink({ onPress }: { onPress: () => void }) {
  // The sentence comes in three translated pieces, so that only the middle one can be pressed.
  // Nesting the texts keeps them flowing as one paragraph.
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box
      backgroundColor="brand50"
      borderRadius="md"
      paddingHorizontal="space3"
      style={{ paddingVertical: rs(10) }}
    >
      <Text variant="caption" color="textBody">
        {t('common.updateTroublePrefix')}
        <Text
          variant="caption"
          fontFamily={fontFamilies.semiBold}
          color="brand600"
          role="link"
          onPress={onPress}
        >
          {t('common.updateTroubleLink')}
        </Text>
        {t('common.updateTroubleSuffix')}
      </Text>
    </Box>
  );
}

/**
 * Half transparent, and the dialog itself is transparent, so the app shows dimly behind the sheet.
 */
const styles = StyleSheet.create({ backdrop: { backgroundColor: 'rgba(0,0,0,0.5)' } });
