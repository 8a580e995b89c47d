import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { PORTFOLIO_HREF } from '@/navigation/links';
import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { useTellDrawn } from '@/ui/frames/firstScreen';
import { Box, Icon, StatusBarChrome, Text } from '@/ui/primitives';

/** The end of the steps. Nobody has checked anything, and this says so. */
export function KycSuccessScreen() {
  useTellDrawn();
  const { t } = useTranslation();
  const router = useRouter();
  const rs = useRs();
  const { bottom } = useSafeAreaInsets();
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
      <Box
        width={rs(96)}
        height={rs(96)}
        alignItems="center"
        justifyContent="center"
        borderRadius="full"
        backgroundColor="secondary50"
      >
        <Icon name="info" size={rs(56)} color="secondary600" />
      </Box>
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
