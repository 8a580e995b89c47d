/*
 * Draws a title with an optional subtitle on the left and, if a handler is given, a pressable text
 * on the right. The left side takes the free width, while the right one keeps its own up to 40% of
 * the row.
 */
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { Reach } from '../buttons/Reach';
import { Box, Text } from '../primitives';

interface Props {
  title: string;
  subtitle?: string;
  /** What leads on; shown only where it leads somewhere. */
  hint?: string;
  /**
   * Decides alone whether the right side exists: a `hint` without it draws nothing.
   */
  onSeeAll?: () => void;
  /**
   * Narrows the bottom margin from `space3` to `space2`; the top stays.
   */
  dense?: boolean;
}

/** Stands above a row or a list of cards. */
export function SectionHeader({ title, subtitle, hint, onSeeAll, dense = false }: Props) {
  // The translated text stands in only when no `hint` is given.
  const { t } = useTranslation();
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      paddingHorizontal="pageGutter"
      marginTop="space3"
      marginBottom={dense ? 'space2' : 'space3'}
    >
      <Box flex={1} style={{ gap: 2, paddingRight: onSeeAll ? 8 : 0 }}>
        <Text variant="h2" role="heading">
          {title}
        </Text>
        {subtitle && (
          <Text variant="body" color="textSecondary">
            {subtitle}
          </Text>
        )}
      </Box>
      {onSeeAll && (
        <Pressable role="button" hitSlop={8} onPress={onSeeAll} style={{ flexShrink: 0, maxWidth: '40%' }}>
          <Reach />
          <Text variant="captionStrong" color="secondary600">
            {hint ?? t('common.seeAllArrow')}
          </Text>
        </Pressable>
      )}
    </Box>
  );
}
