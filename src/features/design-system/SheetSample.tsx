/*
 * Shows a sheet whose content is longer than its height, opened and closed through a ref and not
 * through React state. The button calls present on the handle, and the header's close and the
 * footer's button both call dismiss.
 */
import { useRef } from 'react';

import { Button } from '@/ui/buttons/Button';
import { Text } from '@/ui/primitives';
import { SheetFooter } from '@/ui/sheets/SheetFooter';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { GalleryCard, Samples } from './GallerySection';

/**
 * Index 0 gives 'Step 1' and index 23 gives 'Step 24'. The texts are unique, so they also serve as
 * keys.
 */
const STEPS = Array.from({ length: 24 }, (_, at) => `Step ${at + 1}`);

export function SheetSample() {
  const sheet = useRef<SheetHandle>(null);
  // The optional call does nothing while no handle is attached.
  const close = () => sheet.current?.dismiss();
  return (
    <GalleryCard
      title="Long sheet"
      caption="Header and footer stay in place, at every height, while the content scrolls."
    >
      <Samples>
        <Button title="Open long sheet" variant="secondary" onPress={() => sheet.current?.present()} />
      </Samples>
      <VelunBottomSheetModal
        ref={sheet}
        snapPoints={['50%', '90%']}
        textOnly
        header={<SheetHeader title="How it works" onClose={close} />}
        footer={
          <SheetFooter>
            <Button title="Got it" onPress={close} />
          </SheetFooter>
        }
      >
        {STEPS.map((step) => (
          <Text key={step} variant="body" paddingVertical="space2">
            {step}
          </Text>
        ))}
      </VelunBottomSheetModal>
    </GalleryCard>
  );
}
