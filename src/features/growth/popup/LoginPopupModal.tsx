/*
 * Draws one announcement as a dialog over a darkened screen: a card that scrolls when it is too
 * tall, and a round close button below it. Parts that are null are left out, so a picture alone, a
 * text alone or both together all work. The picture and the button share onAction, while the
 * system's back gesture and the close button share onClose. The picture measures itself after
 * loading, and the card grows with it.
 */
import { Image } from 'expo-image';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView } from 'react-native';

import type { PromoPlacement } from '@/api/releases';
import { useResponsive, useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { Box, Icon, Text } from '@/ui/primitives';
import { Dialog } from '@/ui/sheets/Dialog';

import { LoginPopupCountdown } from './LoginPopupCountdown';

interface Props {
  popup: PromoPlacement;
  onClose: () => void;
  /** Null where it leads nowhere. */
  onAction: (() => void) | null;
}

/** The announcement, with its picture and its button. */
export function LoginPopupModal({ popup, onClose, onAction }: Props) {
  const { t } = useTranslation();
  const { spacing } = useTheme();
  const { width: windowWidth, height: windowHeight, rs } = useResponsive();
  // Leaves a margin on narrow windows and stops growing on wide ones. If rs left its numbers
  // unscaled, a window 360 wide would give 328, and one 800 wide would give 400.
  const width = Math.min(windowWidth - rs(32), rs(400));
  const { title, body, countdownEndsAtMs, countdownLabel, ctaLabel, imageUrl } = popup;
  // Without any of these the padded text box is left out, so a lone picture fills the card to its
  // edges. The countdown's label isn't asked about, since it is drawn only together with the
  // countdown.
  const hasText = [title, body, countdownEndsAtMs, ctaLabel].some((part) => part !== null);
  return (
    <Dialog
      visible
      transparent
      statusBarTranslucent
      animationType="fade"
      onRequestClose={onClose}
      aria-label={title ?? ctaLabel ?? body ?? undefined}
    >
      <Box
        flex={1}
        alignItems="center"
        justifyContent="center"
        gap="space4"
        paddingHorizontal="pageGutter"
        paddingVertical="space6"
        style={{ backgroundColor: 'rgba(0,0,0,0.6)' }}
      >
        <Box width={width} flexShrink={1} borderRadius="xl" overflow="hidden" backgroundColor="surfaceCard">
          <ScrollView style={{ flexGrow: 0 }} bounces={false}>
            {imageUrl !== null && (
              <PopupPicture
                key={imageUrl}
                uri={imageUrl}
                label={title ?? ctaLabel ?? ''}
                width={width}
                mostHeight={0.6 * windowHeight}
                onPress={onAction}
              />
            )}
            {hasText && (
              <Box alignItems="center" gap="space3" style={{ padding: spacing.space5 }}>
                {title !== null && (
                  <Text variant="h2" textAlign="center" role="heading">
                    {title}
                  </Text>
                )}
                {countdownEndsAtMs !== null && (
                  <LoginPopupCountdown targetMs={countdownEndsAtMs} label={countdownLabel} />
                )}
                {body !== null && (
                  <Text variant="body" textAlign="center">
                    {body}
                  </Text>
                )}
                {ctaLabel !== null && onAction && (
                  <Button title={ctaLabel} size="lg" style={{ alignSelf: 'stretch' }} onPress={onAction} />
                )}
              </Box>
            )}
          </ScrollView>
        </Box>
        <Pressable
          role="button"
          aria-label={t('common.close')}
          hitSlop={8}
          onPress={onClose}
          style={{
            width: 44,
            height: 44,
            alignItems: 'center',
            justifyContent: 'center',
            borderRadius: 22,
            borderWidth: 2,
            borderColor: 'rgba(255,255,255,0.85)',
          }}
        >
          <Icon name="close" size={22} stroke={2.25} color="textOnMedia" />
        </Pressable>
      </Box>
    </Dialog>
  );
}

interface PictureProps {
  uri: string;
  label: string;
  width: number;
  mostHeight: number;
  onPress: (() => void) | null;
}

/** Takes its place once it is there, and none if it never comes. */
function PopupPicture({ uri, label, width, mostHeight, onPress }: PictureProps) {
  // Width divided by height, null until the picture has loaded. The modal keys this component by
  // the picture's address, so a new address starts again with both states fresh.
  const [aspect, setAspect] = useState<number | null>(null);
  const [hasFailed, setFailed] = useState(false);
  if (hasFailed) return null;
  // No height is taken up before the proportions are known. A picture 328 wide with an aspect of
  // 0.5 would be 656 high; in a window 800 high it is held to 480, and contentFit keeps it whole
  // within that. The image below stays at least one point high even while this is 0.
  const height = aspect === null ? 0 : Math.min(width / aspect, mostHeight);
  return (
    <Pressable
      role={onPress ? 'link' : 'img'}
      aria-label={label}
      disabled={!onPress}
      onPress={onPress}
      style={{ width, height }}
    >
      <Image
        source={{ uri }}
        accessibilityLabel=""
        contentFit="contain"
        style={{ width, height: Math.max(1, height) }}
        onError={() => setFailed(true)}
        onLoad={({ source }) => {
          // A size of zero would make the aspect zero, infinite or NaN, and the height with it, so
          // such a picture stays without height.
          if (source.width > 0 && source.height > 0) setAspect(source.width / source.height);
        }}
      />
    </Pressable>
  );
}
