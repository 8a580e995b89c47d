/*
 * Shows the app's toasts, alerts, inline messages, screen states, skeletons and bottom sheets,
 * some behind buttons and some straight on the page. Toasts and alerts are raised through
 * `@/core/show`, and the current alert is read back from there and drawn as a card. Sheets are
 * opened and closed through refs, and their close callbacks, like those for retrying and for
 * message actions, add a word to the log at the top. The log thus keeps the order in which things
 * happened.
 */
import type BottomSheet from '@gorhom/bottom-sheet';
import { useRef, useState, useSyncExternalStore } from 'react';
import { ScrollView, TextInput } from 'react-native';

import { ApiError } from '@/core/errors';
import { useTheme } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { AlertMessage, alertMessageStyles } from '@/ui/feedback/AlertMessage';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { currentAppAlert, dismissAppAlert, showAppAlert, subscribeAppAlerts, useToast } from '@/core/show';
import { SkeletonCard, SkeletonListRow } from '@/ui/feedback/SkeletonBlock';
import { Box, Card, Text } from '@/ui/primitives';
import { SheetFooter } from '@/ui/sheets/SheetFooter';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { VelunBottomSheet } from '@/ui/sheets/VelunBottomSheet';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

const LONG = 'A message that somebody translated into five times as many words as there were in English';
/**
 * `Object.keys` is typed as `string[]`, hence the cast. As the keys come from the styles, a kind
 * added there gets its message here with no change to this page.
 */
const KINDS = Object.keys(alertMessageStyles) as (keyof typeof alertMessageStyles)[];

export default function Feedback() {
  const { colors } = useTheme();
  const toast = useToast();
  // Modal sheets are shown with `present()` and hidden with `dismiss()`. The ref is null until the
  // sheet has mounted, so calls go through `?.` and do nothing before that.
  const fixed = useRef<SheetHandle>(null);
  const hugging = useRef<SheetHandle>(null);
  // Not a modal, so it is opened with `snapToIndex(0)` and closed with `close()`. It stands
  // outside the ScrollView, in the box that fills the screen, so it doesn't scroll away with the
  // content.
  const inPlace = useRef<BottomSheet>(null);
  // Opened from inside the `fixed` sheet while that one is still up; `stackBehavior="push"` asks
  // for it to lie on top instead of taking the other's place.
  const upper = useRef<SheetHandle>(null);
  const [log, setLog] = useState('');
  // Renders again when the alert store reports a change. `currentAppAlert` has to return the same
  // object until the alert changes, because React compares snapshots by identity and would
  // otherwise keep rendering.
  const alert = useSyncExternalStore(subscribeAppAlerts, currentAppAlert);
  // Appends through an updater, so two notes in one batch are both kept: `viewed` and then
  // `closed` give `viewed; closed; `.
  const note = (text: string) => setLog((before) => `${before}${text}; `);

  return (
    <Box flex={1}>
      <ScrollView style={{ backgroundColor: colors.surfacePage }}>
        <Box padding="pageGutter" gap="space3">
          <Text testID="log">{log}</Text>
          <Button title="Toast" onPress={() => toast.show('Order placed')} />
          <Button
            title="Error toast"
            onPress={() => toast.show(new ApiError('Failed to fetch', 0), 'error')}
          />
          <Button
            title="Three in a row"
            onPress={() => {
              // Of the four messages this one alone has an action, and it is sent without `queue`,
              // unlike the three that follow it in the same press.
              toast.showWithAction({ message: 'One', actionLabel: 'View', onAction: () => note('viewed') });
              for (const message of ['Two', 'Three', 'Four']) {
                toast.showWithAction({ message, kind: 'info', queue: true });
              }
            }}
          />
          <Button
            title="Two alerts"
            onPress={() => {
              // Both alerts are raised in one press, before the first can be dismissed. The second
              // has no message, so its card reads `Second: ` with nothing after the colon.
              showAppAlert('First', LONG);
              showAppAlert('Second');
            }}
          />
          {alert && (
            <Card>
              <Text testID="alert">{`${alert.title}: ${alert.message ?? ''}`}</Text>
              <Button title="Dismiss alert" onPress={() => dismissAppAlert(alert.id)} />
            </Card>
          )}
          <Button title="Sheet" onPress={() => fixed.current?.present()} />
          <Button title="Sheet in place" onPress={() => inPlace.current?.snapToIndex(0)} />
          <Button title="Hugging sheet" onPress={() => hugging.current?.present()} />

          {KINDS.map((kind) => (
            <AlertMessage key={kind} kind={kind} actionLabel="View" onAction={() => note(kind)}>
              {kind}
            </AlertMessage>
          ))}
          <AlertMessage kind="warning" onDismiss={() => note('dismissed')}>
            {LONG}
          </AlertMessage>
          <AlertMessage kind="error" flush numberOfLines={1}>
            {LONG}
          </AlertMessage>
          <ScreenState loading />
          <ScreenState error={new ApiError('Failed to fetch', 0)} onRetry={() => note('retried')} />
          <ScreenState empty emptyDescription={LONG} />
          <SkeletonCard />
          <SkeletonListRow />
        </Box>

        <VelunBottomSheetModal ref={fixed} onDismiss={() => note('closed')}>
          <SheetHeader title="Add money" onClose={() => fixed.current?.dismiss()} />
          <Text marginVertical="space3">In a sheet of two heights</Text>
          <TextInput aria-label="Amount" style={{ padding: 12, backgroundColor: colors.surfaceInput }} />
          <Button title="Open another" variant="secondary" onPress={() => upper.current?.present()} />
          <SheetFooter>
            <Button title="Continue" onPress={() => fixed.current?.dismiss()} />
          </SheetFooter>
        </VelunBottomSheetModal>
        <VelunBottomSheetModal
          ref={upper}
          snapPoints={['30%']}
          stackBehavior="push"
          onDismiss={() => note('upper closed')}
        >
          <SheetHeader title={LONG} />
          <Text>On top</Text>
        </VelunBottomSheetModal>
        <VelunBottomSheetModal ref={hugging} enableDynamicSizing onDismiss={() => note('hugging closed')}>
          <SheetHeader title="As high as its content" onClose={() => hugging.current?.dismiss()} />
          <Text marginTop="space3">{LONG}</Text>
        </VelunBottomSheetModal>
      </ScrollView>
      <VelunBottomSheet ref={inPlace} onClose={() => note('in place closed')}>
        <SheetHeader title="Of this screen" onClose={() => inPlace.current?.close()} />
      </VelunBottomSheet>
    </Box>
  );
}
