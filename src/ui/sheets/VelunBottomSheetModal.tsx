import { BottomSheetModal, type BottomSheetModalProps } from '@gorhom/bottom-sheet';
import {
  type ComponentProps,
  createRef,
  type ReactNode,
  type Ref,
  type RefObject,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { Keyboard, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useStableCallback } from '@/core/useStableCallback';
import { holdOpenSheet } from '@/navigation/openScreen';
import { useTheme } from '@/theme/theme';

import { useToastsAboveFoot } from '../feedback/toastFloor';
import { SheetContent } from './SheetContent';
import { SheetFootContext, SheetFrame } from './SheetFrame';
import { SheetLayer } from './SheetLayer';
import { DEFAULT_SNAP_POINTS, useSheetLook } from './sheetLook';
import { useCloseOnBack } from './useCloseOnBack';

/** What a toast of several lines takes at the upper edge of the screen. */
const TOAST_HEIGHT = 96;

/** What the owner of a sheet holds. */
export interface SheetHandle {
  present: () => void;
  dismiss: () => void;
}

interface Props
  extends
    Pick<BottomSheetModalProps, 'snapPoints' | 'maxDynamicContentSize' | 'stackBehavior'>,
    Pick<ComponentProps<typeof SheetFrame>, 'header' | 'footer' | 'textOnly'> {
  children: ReactNode;
  /** What readers call the sheet; one with a `SheetHeader` has its title. */
  name?: string;
  /** Whether the content drags the sheet, and not the handle alone. */
  enableContentPanningGesture?: boolean;
  /** As high as its content. */
  enableDynamicSizing?: boolean;
  /** "none" is for children that bring a `SheetFrame` of their own. */
  contentWrapper?: 'view' | 'none';
  /** However it was closed, unless it opens again at once. */
  onDismiss?: () => void;
  ref?: Ref<SheetHandle>;
}

interface Opening {
  id: number;
  kit: RefObject<BottomSheetModal | null>;
  close: () => void;
}

let openings = 0;

/**
 * The app's modal sheet. Each opening gets one of the kit's for itself: told to turn round, or to close before it is
 * there, the kit's may do neither.
 */
export function VelunBottomSheetModal({ onDismiss, ref, ...sheet }: Props) {
  const [drawn, setDrawn] = useState<Opening | null>(null);
  const latest = useRef<Opening | null>(null);
  const show = (next: Opening | null) => {
    const before = latest.current;
    latest.current = next;
    setDrawn(next);
    before?.kit.current?.dismiss(); // at once, or it would slide out with what the next one has to show
  };
  const close = useStableCallback((opening: Opening) => {
    if (opening !== latest.current) return; // closed already, or opened again
    show(null);
    onDismiss?.();
  });
  useImperativeHandle(ref, () => ({
    present() {
      const opening = { id: ++openings, kit: createRef<BottomSheetModal>(), close: () => close(opening) };
      show(opening);
    },
    dismiss: () => latest.current?.close(),
  }));
  return drawn && <OpenSheet key={drawn.id} opening={drawn} {...sheet} />;
}

/** Once it is gone from here, the sheet slides out by itself, as it was last drawn. */
function OpenSheet({
  opening: { kit, close },
  children,
  header,
  footer,
  textOnly,
  name,
  snapPoints,
  enableContentPanningGesture = true,
  enableDynamicSizing = false,
  maxDynamicContentSize,
  contentWrapper = 'view',
  stackBehavior,
}: Omit<Props, 'onDismiss' | 'ref'> & { opening: Opening }) {
  const look = useSheetLook();
  const theme = useTheme();
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const [isLow, setIsLow] = useState(false);
  const [footHeight, setFootHeight] = useState(0);
  // Toasts would lie on its buttons. Above a tall sheet there is no room for them either: its title is there.
  useToastsAboveFoot(isLow ? Infinity : footHeight);

  useCloseOnBack(true, close); // the content, which does that itself, may take some frames to come
  useLayoutEffect(() => holdOpenSheet(close), [close]);
  useLayoutEffect(() => {
    if (Keyboard.isVisible()) Keyboard.dismiss(); // it would cover the sheet, which hears only of one that opens later
    kit.current?.present();
    return close;
  }, [kit, close]);

  return (
    <BottomSheetModal
      {...look}
      ref={kit}
      containerComponent={SheetLayer}
      snapPoints={snapPoints ?? (enableDynamicSizing ? undefined : DEFAULT_SNAP_POINTS)}
      enableContentPanningGesture={enableContentPanningGesture}
      enableDynamicSizing={enableDynamicSizing}
      // Some of the screen stays in sight, to be pressed.
      maxDynamicContentSize={maxDynamicContentSize ?? height - top - theme.spacing.space6}
      stackBehavior={stackBehavior}
      keyboardBehavior={enableDynamicSizing ? 'interactive' : 'extend'}
      android_keyboardInputMode={enableDynamicSizing ? 'adjustPan' : 'adjustResize'}
      keyboardBlurBehavior="restore"
      onDismiss={close}
    >
      <SheetContent
        onClose={close}
        theme={theme}
        name={name}
        hugs={enableDynamicSizing}
        onHeight={(sheet) => setIsLow(height - top - sheet > TOAST_HEIGHT)}
      >
        <SheetFootContext value={setFootHeight}>
          {contentWrapper === 'none' ? (
            children
          ) : (
            <SheetFrame header={header} footer={footer} textOnly={textOnly}>
              {children}
            </SheetFrame>
          )}
        </SheetFootContext>
      </SheetContent>
    </BottomSheetModal>
  );
}
