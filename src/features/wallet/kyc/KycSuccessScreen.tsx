/*
 * Fills the screen with an icon, a message and one button that leads to the portfolio. It reads no
 * parameters and holds no state of its own, so the message doesn't depend on what was typed
 * before.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { PORTFOLIO_HREF } from '@/navigation/links';
import { IconTile } from '@/ui/badges/IconTile';
import { Button } from '@/ui/buttons/Button';
import { useTellDrawn } from '@/ui/frames/firstScreen';
import { Box, StatusBarChrome, Text } from '@/ui/primitives';

/** The end of the steps. Nobody has checked anything, and this says so. */
export function KycSuccessScreen() {
  useTellDrawn();
  const { t } = useTranslation();
  const router = useRouter();
  // Added to a fixed 24 below, so there is room under the content even where the inset is 0; an
  // inset of 34 gives 58.
  const { bottom } = useSafeAreaInsets();
  // `dismissTo` goes back to the portfolio if it lies in the stack, and otherwise replaces this
  // screen.
  return (
    <Box
      flex={1}
      alignItems="center"
      justifyContent="center"
      paddingHorizontal="pageGutter"
      backgroundColor="surfaceCard"
      style={{ paddingBottom: bottom + 24 }}
    >
      <StatusBarChrome />
      <IconTile icon="info" color="secondary600" ground="secondary50" size={96} iconSize={56} />
      <Text variant="h2" role="heading" textAlign="center" marginTop="space5">
        {t('kyc.notVerifiedHeadline')}
      </Text>
      <Text variant="body" textAlign="center" marginTop="space2">
        {t('kyc.notVerifiedBody')}
      </Text>
      <Button
        title={t('kyc.continueToWallet')}
        size="lg"
        onPress={() => router.dismissTo(PORTFOLIO_HREF)}
        style={{ alignSelf: 'stretch', marginTop: 40 }}
      />
    </Box>
  );
}
