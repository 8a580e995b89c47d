/*
 * Draws the bar at the top of the fantasy pages: a trophy and a title on the left, the wallet
 * balance and the notification bell on the right. It pads itself by the safe area's top inset, and
 * the exported estimate gives the height beneath that inset. Balance, wallet press and unread mark
 * each come from a hook of their own, so the caller passes at most a title.
 */
import { useTranslation } from 'react-i18next';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useHeaderBalance } from '@/api/useWallet';
import { FANTASY_NOTIFICATIONS_HREF } from '@/navigation/fantasyLinks';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';
import { useRs } from '@/theme/theme';
import { HEADER_TOOLBAR_ROW_HEIGHT } from '@/ui/frames/AppHeader';
import { BellButton } from '@/ui/frames/BellButton';
import { useWalletPress } from '@/ui/frames/useWalletPress';
import { WalletPill } from '@/ui/frames/WalletPill';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { useFantasyUnreadBadge } from './useFantasyUnreadBadge';

/**
 * Used above and below the row and also in the estimate, which has to add up the same parts as the
 * bar.
 */
const MARGIN = 8;

/** The height of the bar below the phone's own, until it has been measured. */
export const estimateFantasyChromeBody = (rs: (px: number) => number) =>
  rs(MARGIN) + rs(HEADER_TOOLBAR_ROW_HEIGHT) + rs(MARGIN);

/** The top of the fantasy home and of the user's contests: a title, the user's money and news. */
export function FantasyHomeChrome({ title }: { title?: string }) {
  const { t } = useTranslation();
  const rs = useRs();
  const { top } = useSafeAreaInsets();
  const { push } = useNavigationGuard();
  // Some hooks are called right inside the markup below, so those elements must not be put behind
  // a condition: React needs the same hooks in the same order on each render.
  return (
    <Box backgroundColor="surfacePage" style={{ paddingTop: top }}>
      <Box
        flexDirection="row"
        alignItems="center"
        paddingHorizontal="pageGutter"
        height={rs(HEADER_TOOLBAR_ROW_HEIGHT)}
        style={{ gap: rs(10), marginVertical: rs(MARGIN) }}
      >
        <Box flex={1} minWidth={0} flexDirection="row" alignItems="center" gap="space2">
          <Icon name="trophy" size={rs(22)} color="brand600" />
          <Text
            variant="h1"
            role="heading"
            flexShrink={1}
            {...LETTER_ROOM}
            numberOfLines={1}
            adjustsFontSizeToFit
          >
            {title ?? t('fantasy.switchToFantasy')}
          </Text>
        </Box>
        <WalletPill balance={useHeaderBalance()} onPress={useWalletPress()} />
        <BellButton hasUnread={useFantasyUnreadBadge()} onPress={() => push(FANTASY_NOTIFICATIONS_HREF)} />
      </Box>
    </Box>
  );
}
