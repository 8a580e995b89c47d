/*
 * Puts a warning strip above the app while the connection is down and the user hasn't closed it.
 * The offline flag comes from the store, the closing is remembered here, and the strip shows only
 * when the two allow it. The children keep their place in the tree either way, so nothing under
 * them is mounted anew when the strip comes or goes.
 */
import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { SafeAreaInsetsContext, useSafeAreaInsets } from 'react-native-safe-area-context';

import { useIsOffline } from '@/core/store/network';
import { useRs } from '@/theme/theme';
import { Box, Icon, Text } from '@/ui/primitives';

/** Pushes the app down while there is no connection, until the user has read it. */
export function OfflineBanner({ children }: { children?: ReactNode }) {
  const insets = useSafeAreaInsets();
  const isOffline = useIsOffline();
  const [dismissed, setDismissed] = useState(false);
  // Set while rendering, so React runs this component again before it draws the children. The
  // second pass finds the flag false, which keeps it from looping.
  if (dismissed && !isOffline) setDismissed(false); // the next loss is news again
  const shown = isOffline && !dismissed;

  // The strip takes over the top inset. With an inset of 47 it pads itself by 47 and the app below
  // reads 0; otherwise the gap would be there twice.
  return (
    <View style={{ flex: 1 }}>
      {shown && <Strip top={insets.top} onClose={() => setDismissed(true)} />}
      <SafeAreaInsetsContext value={shown ? { ...insets, top: 0 } : insets}>
        <View style={{ flex: 1 }}>{children}</View>
      </SafeAreaInsetsContext>
    </View>
  );
}

function Strip({ top, onClose }: { top: number; onClose: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  // The boxes on both sides are equally wide, which keeps the text in the middle of the strip.
  return (
    <Box
      backgroundColor="warning50"
      borderBottomWidth={1}
      borderColor="warning100"
      style={{ paddingTop: top }}
    >
      <Box
        role="alert"
        flexDirection="row"
        alignItems="center"
        paddingVertical="space3"
        paddingHorizontal="pageGutter"
      >
        <Box width={rs(28)}>
          <Icon name="wifiOff" size={rs(20)} color="warning700" />
        </Box>
        <Text variant="caption" color="textPrimary" flex={1} textAlign="center">
          {t('common.networkConnectionUnavailable')}
        </Text>
        <Box width={rs(28)} alignItems="flex-end">
          <Pressable
            role="button"
            aria-label={t('common.close')}
            hitSlop={8}
            onPress={onClose}
            style={{ padding: 4 }}
          >
            <Icon name="close" size={rs(16)} color="warning700" />
          </Pressable>
        </Box>
      </Box>
    </Box>
  );
}
