import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';

import { useRs } from '@/theme/theme';
import { Box } from '@/ui/primitives';
import { Dialog } from '@/ui/sheets/Dialog';

/** Of the heading in a prompt, which gives it its name. */
export const PROMPT_TITLE_ID = 'prompt-title';

interface Props {
  /** Without it the system's back does nothing: the user has to answer. */
  onClose?: () => void;
  children: ReactNode;
}

/** A dialog over the whole app that a tap beside it does not close. */
export function PromptCard({ onClose, children }: Props) {
  const rs = useRs();
  return (
    <Dialog
      transparent
      statusBarTranslucent
      animationType="fade"
      onRequestClose={() => onClose?.()}
      aria-labelledby={PROMPT_TITLE_ID}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.screen}>
        <Box width="100%" alignItems="center" paddingHorizontal="pageGutter">
          <Box
            width="100%"
            backgroundColor="surfaceCard"
            borderRadius="xl"
            padding="space5"
            gap="space4"
            style={{ maxWidth: rs(380) }}
          >
            {children}
          </Box>
        </Box>
      </KeyboardAvoidingView>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', backgroundColor: 'rgba(0,0,0,0.5)' },
});
