import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';

import { Box, Icon } from '../primitives';

interface Props {
  onPress?: () => void;
  hasUnread: boolean;
  /** Colour values; the app's usual header has the ones that are missing. */
  backgroundColor?: string;
  borderColor?: string;
  iconColor?: ColorToken;
  /** Of what lies behind the bell. */
  badgeBorderColor?: string;
}

/** Leads to the inbox, and tells when there is something new in it. */
export function BellButton({
  onPress,
  hasUnread,
  backgroundColor,
  borderColor,
  iconColor = 'textBody',
  badgeBorderColor,
}: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const rs = useRs();
  return (
    <Pressable
      role="button"
      aria-label={t('nav.notifications')}
      hitSlop={4}
      onPress={onPress}
      style={{
        alignItems: 'center',
        justifyContent: 'center',
        width: rs(36),
        height: rs(36),
        borderRadius: rs(18),
        borderWidth: 1,
        borderColor: borderColor ?? colors.borderDefault,
        backgroundColor: backgroundColor ?? colors.surfaceInput,
      }}
    >
      <Icon name="bell" size={rs(16)} color={iconColor} />
      {hasUnread && (
        <Box
          testID="unread"
          position="absolute"
          top={rs(8)}
          right={rs(8)}
          width={7}
          height={7}
          borderRadius="full"
          backgroundColor="no500"
          style={{ borderWidth: 1.5, borderColor: badgeBorderColor ?? colors.surfaceCard }}
        />
      )}
    </Pressable>
  );
}
