import { BottomSheetModal, type BottomSheetModalProps, useBottomSheet } from '@gorhom/bottom-sheet';
import { type ReactNode, type Ref, useState } from 'react';

import { DEFAULT_SNAP_POINTS, SheetContent, useSheetLook } from './sheetLook';
import { useCloseOnBack } from './useCloseOnBack';

/** What the owner of a sheet holds: `present()` opens it, `dismiss()` closes it. */
export type SheetHandle = BottomSheetModal;

interface Props extends Pick<
  BottomSheetModalProps,
  'snapPoints' | 'maxDynamicContentSize' | 'stackBehavior'
> {
  children: ReactNode;
  /** Whether the content drags the sheet, and not the handle alone. */
  enableContentPanningGesture?: boolean;
  /** As high as its content. */
  enableDynamicSizing?: boolean;
  /** "none" is for children that scroll and bring an inset of their own. */
  contentWrapper?: 'view' | 'none';
  /** However it was closed. */
  onDismiss?: () => void;
  ref?: Ref<SheetHandle>;
}

function CloseOnBack({ open }: { open: boolean }) {
  useCloseOnBack(open, useBottomSheet().close);
  return null;
}

/** The app's modal sheet. */
export function VelunBottomSheetModal({
  children,
  snapPoints,
  enableContentPanningGesture = true,
  enableDynamicSizing = false,
  maxDynamicContentSize,
  contentWrapper = 'view',
  onDismiss,
  stackBehavior,
  ref,
}: Props) {
  const look = useSheetLook();
  const [open, setOpen] = useState(false);
  return (
    <BottomSheetModal
      {...look}
      ref={ref}
      snapPoints={snapPoints ?? (enableDynamicSizing ? undefined : DEFAULT_SNAP_POINTS)}
      enableContentPanningGesture={enableContentPanningGesture}
      enableDynamicSizing={enableDynamicSizing}
      maxDynamicContentSize={maxDynamicContentSize}
      stackBehavior={stackBehavior}
      keyboardBehavior={enableDynamicSizing ? 'interactive' : 'extend'}
      android_keyboardInputMode={enableDynamicSizing ? 'adjustPan' : 'adjustResize'}
      keyboardBlurBehavior="restore"
      onChange={(index) => setOpen(index >= 0)}
      onDismiss={() => {
        setOpen(false);
        onDismiss?.();
      }}
    >
      <CloseOnBack open={open} />
      <SheetContent wrapper={contentWrapper} hugged={enableDynamicSizing}>
        {children}
      </SheetContent>
    </BottomSheetModal>
  );
}
