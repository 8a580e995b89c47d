/*
 * Shows a promotion as a picture, or as its title and body when there is no picture to show, and
 * opens its target on a press. Paths within the app go through the router and everything else to
 * the system. A banner without a target is drawn as an image and not as a button.
 */
import { useRouter } from 'expo-router';
import { Linking, Pressable } from 'react-native';

import type { PromoPlacement } from '@/api/releases';
import { appPath } from '@/navigation/links';
import { useRs } from '@/theme/theme';

import { Picture } from '../Picture';
import { Box, LETTER_ROOM, Text } from '../primitives';

interface Props {
  banner: Pick<PromoPlacement, 'title' | 'body' | 'imageUrl' | 'clickUrl' | 'ctaUrl'>;
  /** Undefined until it is measured. */
  width?: number;
  /** The looping copy of another banner, which screen readers and the keyboard leave out. */
  copy?: boolean;
}

/** One promotion: a picture or a few words that lead somewhere. */
export function PromoBanner({ banner, width, copy = false }: Props) {
  const router = useRouter();
  const rs = useRs();
  const { title, body } = banner;
  // The clickUrl wins; the ctaUrl counts only when the first is null or undefined.
  const target = banner.clickUrl ?? banner.ctaUrl;
  // Joins whichever of title and body exist, so a missing one leaves no stray space. With neither,
  // the label is still not empty, because the picture alone tells a screen reader nothing.
  const label = copy ? undefined : [title, body].filter(Boolean).join(' ') || 'Banner';
  const open = () => {
    if (target?.startsWith('/')) router.push(appPath(target));
    else if (target) Linking.openURL(target).catch(() => {}); // no app for it: nothing to tell
  };

  // The fallback covers two cases: a plain surface while a picture is on its way, and the words
  // when there is none or it failed. This keeps the words from flashing up before each picture.
  const content = (
    <Box
      height={rs(148)}
      overflow="hidden"
      borderWidth={1}
      borderColor="borderDefault"
      borderRadius="xl"
      backgroundColor="surfaceCard"
    >
      <Picture
        uri={banner.imageUrl}
        fallback={(failed) =>
          banner.imageUrl && !failed ? (
            <Box flex={1} backgroundColor="surfaceDivider" />
          ) : (
            <Box flex={1} justifyContent="center" padding="space4" gap="space1">
              {title && (
                <Text variant="cardTitle" color="textPrimary" {...LETTER_ROOM} numberOfLines={2}>
                  {title}{' '}
                </Text>
              )}
              {body && (
                <Text variant="bodySm" color="textSecondary" {...LETTER_ROOM} numberOfLines={3}>
                  {body}
                </Text>
              )}
            </Box>
          )
        }
      />
    </Box>
  );
  // An undefined width leaves the size to the parent's layout, which lets a banner be drawn before
  // it is measured.
  const frame = { width, flexShrink: 0 };
  if (!target) {
    return (
      <Box role="img" accessible={!copy} aria-label={label} aria-hidden={copy} style={frame}>
        {content}
      </Box>
    );
  }
  // A copy leaves the tab order but can still be pressed, as it may be the one on show when a
  // finger comes down.
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-hidden={copy}
      tabIndex={copy ? -1 : 0}
      onPress={open}
      style={frame}
    >
      {content}
    </Pressable>
  );
}
