import { type ReactNode, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { useReducedMotion } from '@/theme/motion';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { fontFamilies } from '@/theme/typography';
import { Dialog } from '@/ui/sheets/Dialog';

import { Button } from '../buttons/Button';
import { wayPastThumb } from '../doubleTap';
import { Box, Text } from '../primitives';

interface Props {
  visible: boolean;
  title: string;
  /** Its line breaks are kept. */
  message: string;
  confirmLabel: string;
  /** Without it there is one button, and nothing to decide. */
  cancelLabel?: string;
  onConfirm: () => void;
  onCancel?: () => void;
}

/** Asks before something that cannot be undone, or tells something that must be read. */
export function ConfirmDialog({
  visible,
  title,
  message,
  confirmLabel,
  cancelLabel,
  onConfirm,
  onCancel = onConfirm,
}: Props) {
  const still = useReducedMotion();
  return (
    <Dialog
      visible={visible}
      transparent
      statusBarTranslucent
      animationType={still ? 'none' : 'fade'}
      onRequestClose={onCancel}
      aria-label={title}
    >
      {/* Takes the focus that a browser gives to a new dialog: it would draw a ring around the button. */}
      <Box
        flex={1}
        alignItems="center"
        justifyContent="center"
        padding="space4"
        tabIndex={-1}
        style={styles.backdrop}
      >
        {/* Behind the card and not around it, so that a press on the card does not reach it. */}
        <Pressable style={StyleSheet.absoluteFill} onPress={onCancel} tabIndex={-1} aria-hidden />
        <Card title={title} message={message}>
          {cancelLabel ? (
            <Box flexDirection="row">
              <Choice label={cancelLabel} color="textPrimary" onPress={onCancel} />
              <Box width={1} backgroundColor="surfaceDivider" />
              <Choice label={confirmLabel} color="no500" onPress={onConfirm} />
            </Box>
          ) : (
            <Box padding="space3">
              <Button title={confirmLabel} size="sm" onPress={onConfirm} />
            </Box>
          )}
        </Card>
      </Box>
    </Dialog>
  );
}

interface CardProps extends Pick<Props, 'title' | 'message'> {
  /** The answers. */
  children: ReactNode;
}

/** In the middle, or a little beside it: an answer under the thumb that has opened the dialog would take no press yet. */
function Card({ title, message, children }: CardProps) {
  const rs = useRs();
  const answers = useRef<View>(null);
  const [down, setDown] = useState(0);
  const makeRoom = () =>
    answers.current?.measureInWindow((_x, top, _width, height) =>
      setDown((held) => wayPastThumb(top - held, height)),
    );
  return (
    <Box
      width={rs(270)}
      maxWidth="100%"
      borderRadius="lg"
      overflow="hidden"
      backgroundColor="surfaceCard"
      style={{ transform: [{ translateY: down }] }}
    >
      <Box paddingHorizontal="space4" paddingVertical="space5" gap="space1">
        <Text variant="h3" fontFamily={fontFamilies.bold} textAlign="center">
          {title}
        </Text>
        <Text variant="caption" textAlign="center">
          {message}
        </Text>
      </Box>
      <Box height={1} backgroundColor="surfaceDivider" />
      <View ref={answers} onLayout={makeRoom}>
        {children}
      </View>
    </Box>
  );
}

function Choice({ label, color, onPress }: { label: string; color: ColorToken; onPress: () => void }) {
  const rs = useRs();
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [styles.choice, { minHeight: rs(48), opacity: pressed ? 0.6 : 1 }]}
    >
      <Text variant="labelBold" color={color} textAlign="center">
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: 'rgba(0, 0, 0, 0.5)', outlineStyle: 'solid', outlineWidth: 0 },
  choice: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 8 },
});
