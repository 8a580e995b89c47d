/*
 * Draws a message in one row, with background, text colour and icon looked up by `kind`. Up to two
 * parts of it can be pressed, and they appear only with their callbacks: the icon for dismissing,
 * and a link at the end for an action. It keeps no state and no timer, so taking the message away
 * is up to its owner.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

import type { AlertKind } from '@/core/toastQueue';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';

import { Reach } from '../buttons/Reach';
import type { IconName } from '../iconGlyphs';
import { Box, Icon, LETTER_ROOM, Text } from '../primitives';

/**
 * A `Record` over `AlertKind`, so that a new kind does not compile until it has its look here.
 * Warning, info and neutral share one icon and differ by colour alone.
 */
export const alertMessageStyles: Record<
  AlertKind,
  { background: ColorToken; color: ColorToken; icon: IconName }
> = {
  success: { background: 'yes50', color: 'yes700', icon: 'check' },
  error: { background: 'no50', color: 'no700', icon: 'close' },
  warning: { background: 'warning50', color: 'warning700', icon: 'info' },
  info: { background: 'info50', color: 'secondary700', icon: 'info' },
  neutral: { background: 'neutral100', color: 'textPrimary', icon: 'info' },
  loading: { background: 'secondary50', color: 'secondary700', icon: 'clock' },
};

export interface AlertMessageProps {
  /**
   * Left out, the message looks like a success, so whoever reports a failure has to name the kind.
   */
  kind?: AlertKind;
  children: ReactNode;
  /** The link stands only where both are given. */
  actionLabel?: string;
  onAction?: () => void;
  /** Makes the icon a button. */
  onDismiss?: () => void;
  /**
   * With 1, the letters also shrink to fit the line. Left out, the text wraps freely and goes
   * without `LETTER_ROOM`.
   */
  numberOfLines?: number;
  /** From edge to edge, without corners. */
  flush?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A coloured row that tells how something went. */
export function AlertMessage({
  kind = 'success',
  children,
  actionLabel,
  onAction,
  onDismiss,
  numberOfLines,
  flush = false,
  style,
}: AlertMessageProps) {
  const { t } = useTranslation();
  const rs = useRs();
  const look = alertMessageStyles[kind];
  // Made once for both branches below, so that it looks the same as a button and as a plain icon.
  const icon = <Icon name={look.icon} size={20} stroke={2} color={look.color} />;
  return (
    <Box
      width="100%"
      flexDirection="row"
      alignItems="center"
      backgroundColor={look.background}
      paddingHorizontal={flush ? 'pageGutter' : 'space3'}
      paddingVertical={flush ? undefined : 'space2'}
      borderRadius={flush ? undefined : 'lg'}
      style={[{ gap: rs(12) }, style]}
    >
      {onDismiss ? (
        <Pressable role="button" aria-label={t('common.dismiss')} hitSlop={8} onPress={onDismiss}>
          <Reach />
          {icon}
        </Pressable>
      ) : (
        icon
      )}
      <Text
        variant="label"
        color={look.color}
        flex={1}
        numberOfLines={numberOfLines}
        adjustsFontSizeToFit={numberOfLines === 1}
        {...(numberOfLines !== undefined && LETTER_ROOM)}
      >
        {children}
      </Text>
      {actionLabel && onAction && (
        <Pressable role="link" hitSlop={8} onPress={onAction} style={{ flexShrink: 0, maxWidth: '45%' }}>
          <Reach />
          <Text variant="microStrong" color={look.color} textDecorationLine="underline">
            {actionLabel} →
          </Text>
        </Pressable>
      )}
    </Box>
  );
}
