import BottomSheet, { type BottomSheetProps } from '@gorhom/bottom-sheet';
import { type ReactNode, type Ref, useCallback, useImperativeHandle, useRef, useState } from 'react';

import { useTheme } from '@/theme/theme';

import { SheetContent } from './SheetContent';
import { SheetFrame } from './SheetFrame';
import { SheetLayer } from './SheetLayer';
import { DEFAULT_SNAP_POINTS, useSheetLook } from './sheetLook';

interface Props extends Pick<BottomSheetProps, 'snapPoints'> {
  children: ReactNode;
  enableContentPanningGesture?: boolean;
  onClose?: () => void;
  ref?: Ref<Pick<BottomSheet, 'snapToIndex' | 'close'>>;
}

/** A sheet that belongs to its screen. It is closed at first; `snapToIndex(0)` on its handle opens it. */
export function VelunBottomSheet({
  children,
  snapPoints = DEFAULT_SNAP_POINTS,
  enableContentPanningGesture = true,
  onClose,
  ref,
}: Props) {
  const look = useSheetLook();
  const theme = useTheme();
  const sheet = useRef<BottomSheet>(null);
  // Not drawn while it is closed: it would lie just below the screen, and show as soon as the screen grows.
  const [opensAt, setOpensAt] = useState<number | null>(null);

  const close = useCallback(() => sheet.current?.close(), []);
  useImperativeHandle(
    ref,
    () => ({
      snapToIndex: (index) => (sheet.current ? sheet.current.snapToIndex(index) : setOpensAt(index)),
      close,
    }),
    [close],
  );

  if (opensAt === null) return null;
  return (
    <SheetLayer>
      <BottomSheet
        {...look}
        ref={sheet}
        index={opensAt}
        snapPoints={snapPoints}
        enableDynamicSizing={false}
        enableContentPanningGesture={enableContentPanningGesture}
        onClose={() => {
          setOpensAt(null);
          onClose?.();
        }}
      >
        <SheetContent theme={theme} inPlace onClose={close}>
          <SheetFrame>{children}</SheetFrame>
        </SheetContent>
      </BottomSheet>
    </SheetLayer>
  );
}
