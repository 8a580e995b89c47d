/*
 * Shows the number of teams above a leaderboard, with a download button and two optional notes.
 * The notes are independent of each other: one appears while standings are hidden, the other when
 * the count is zero, so an empty contest before its start shows both. The button exists only if
 * the caller passes onDownload, which leaves the decision about who may download to the caller.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';
import { Reach } from '@/ui/buttons/Reach';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

import { pressedStyle } from '../kit/pressedStyle';

interface Props {
  count: number;
  revealed: boolean;
  /** Only for those who may see all teams. */
  onDownload?: () => void;
  /**
   * Matters only together with onDownload; without that there is no button to look busy.
   */
  downloading: boolean;
}

/** Above the rows of a leaderboard, or in their place while there are none. */
export function FantasyLeaderboardHeader({ count, revealed, onDownload, downloading }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box paddingHorizontal="pageGutter" backgroundColor="surfaceCard">
      <Box
        flexDirection="row"
        alignItems="center"
        justifyContent="space-between"
        gap="space3"
        minHeight={rs(48)}
      >
        <Text variant="labelBold" role="heading" flexShrink={1} fontVariant={['tabular-nums']}>
          {t('fantasy.allTeams', { count })}
        </Text>
        {onDownload && <Download busy={downloading} onPress={onDownload} />}
      </Box>
      {!revealed && (
        <Text variant="caption" paddingBottom="space3">
          {t('fantasy.leaderboardHidden')}
        </Text>
      )}
      {count === 0 && (
        <Text variant="label" paddingVertical="space4" textAlign="center">
          {t('fantasy.noEntriesYet')}
        </Text>
      )}
    </Box>
  );
}

/**
 * While busy it can't be pressed, so a second tap starts no second download. The spinner has the
 * size of the icon it replaces, which keeps the label from moving.
 */
function Download({ busy, onPress }: { busy: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const rs = useRs();
  const { colors } = useTheme();
  return (
    <Pressable
      role="button"
      aria-label={t('fantasy.downloadTeams')}
      aria-busy={busy}
      disabled={busy}
      hitSlop={6}
      onPress={onPress}
      style={pressedStyle}
    >
      <Reach />
      <Box flexDirection="row" alignItems="center" gap="space1" minHeight={rs(32)}>
        {busy ? (
          <ActivityIndicator size={rs(16)} color={colors.brand600} />
        ) : (
          <Icon name="download" size={rs(16)} color="brand600" />
        )}
        <Text variant="captionStrong" color="brand600" {...LETTER_ROOM}>
          {t('fantasy.downloadTeams')}
        </Text>
      </Box>
    </Pressable>
  );
}
