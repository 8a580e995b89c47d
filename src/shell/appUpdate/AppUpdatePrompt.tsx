/*
 * Shows a bar at the bottom once newer scripts are fetched, and nothing before that or after the
 * user puts them off. `useAppUpdate` does the checking and holds the state, while `UpdateBar`
 * merely draws what it is given.
 */
import { useTranslation } from 'react-i18next';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { Box, Text } from '@/ui/primitives';

import { useAppUpdate } from './useAppUpdate';

/** Offers to restart into newer scripts that have arrived. */
export function AppUpdatePrompt() {
  // The hook must run before the early return: it does the checking, which goes on while nothing
  // is drawn.
  const { readyToRestart, restarting, restart, dismiss } = useAppUpdate();
  if (!readyToRestart) return null;
  return (
    <UpdateBar
      title="Update available"
      body="Restart the app to load the latest version."
      actionTitle="Restart"
      onAction={() => void restart()}
      onLater={dismiss}
      busy={restarting}
    />
  );
}

interface BarProps {
  title: string;
  body: string;
  actionTitle: string;
  onAction: () => void;
  onLater: () => void;
  busy: boolean;
}

/**
 * Lies over the lower edge of its parent and takes no room from the rest. While `busy`, "Later" is
 * disabled and the other button shows that it is loading. If the restart fails, `busy` falls back
 * to false and both can be used again.
 */
export function UpdateBar({ title, body, actionTitle, onAction, onLater, busy }: BarProps) {
  const { t } = useTranslation();
  const rs = useRs();
  const { bottom } = useSafeAreaInsets();
  return (
    <Box
      position="absolute"
      left={0}
      right={0}
      bottom={0}
      gap="space3"
      paddingHorizontal="pageGutter"
      paddingTop="space4"
      borderTopWidth={1}
      borderColor="borderStrong"
      backgroundColor="surfaceCard"
      style={{ paddingBottom: bottom + rs(56) }}
    >
      <Box gap="space1">
        <Text variant="cardTitle" color="textPrimary">
          {title}
        </Text>
        <Text variant="body">{body}</Text>
      </Box>
      <Box flexDirection="row" gap="space2">
        <Button
          title={t('common.updateLater')}
          variant="secondary"
          disabled={busy}
          onPress={onLater}
          style={{ flex: 1 }}
        />
        <Button title={actionTitle} loading={busy} onPress={onAction} style={{ flex: 1 }} />
      </Box>
    </Box>
  );
}
