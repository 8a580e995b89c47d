/*
 * Shows one of two update prompts on a plain page, chosen by the query string. Texts and release
 * are fixed and the handlers do nothing, so each state is reached by its address alone.
 */
import { useLocalSearchParams } from 'expo-router';

import { ApkUpdatePrompt } from '@/shell/appUpdate/ApkUpdatePrompt';
import { UpdateBar } from '@/shell/appUpdate/AppUpdatePrompt';
import { Box, Text } from '@/ui/primitives';

const NOTES =
  'Faster start and steadier prices.\n\n• Orders show their fee\n• Charts keep up on slow networks';
const nothing = () => {};

/** The update prompts of the phone, which the web app never shows: "/", "/?progress=0.42", "/?bar=1". */
export default function Prompts() {
  const { progress, bar } = useLocalSearchParams<{ progress?: string; bar?: string }>();
  // The mere presence of `progress` means downloading: "0.42" gives 0.42 and "0" gives 0, while an
  // empty `?progress=` still counts as downloading, but with null for the amount.
  const install = { downloading: progress !== undefined, progress: progress ? Number(progress) : null };
  return (
    <Box flex={1} padding="pageGutter" backgroundColor="surfacePage">
      <Text variant="h1">Markets</Text>
      {bar ? (
        <UpdateBar
          title="Update available"
          body="Restart the app to load the latest version."
          actionTitle="Restart"
          onAction={nothing}
          onLater={nothing}
          busy={false}
        />
      ) : (
        <ApkUpdatePrompt
          release={{ versionName: '2.0.0', downloadUrl: '', releaseNotes: NOTES }}
          install={install}
          onUpdate={nothing}
          onOpenDownloadLink={nothing}
        />
      )}
    </Box>
  );
}
