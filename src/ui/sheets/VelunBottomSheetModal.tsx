import { BottomSheetModal, type BottomSheetModalProps } from '@gorhom/bottom-sheet';
import {
  type ComponentProps,
  type ReactNode,
  type Ref,
  useCallback,
  useImperativeHandle,
  useRef,
} from 'react';
import { Keyboard, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useTheme } from '@/theme/theme';

import { SheetContent } from './SheetContent';
import { SheetFrame } from './SheetFrame';
import { SheetLayer } from './SheetLayer';
import { DEFAULT_SNAP_POINTS, useSheetLook } from './sheetLook';

/** What the owner of a sheet holds: `present()` opens it, `dismiss()` closes it. */
export type SheetHandle = Pick<BottomSheetModal, 'present' | 'dismiss'>;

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

/** The app's modal sheet. */
export function VelunBottomSheetModal({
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
  onDismiss,
  stackBehavior,
  ref,
}: Props) {
  const look = useSheetLook();
  const theme = useTheme();
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();

  const sheet = useRef<BottomSheetModal>(null);
  const isWanted = useRef(false);
  /** Until the next frame, in which the kit opens it. */
  const isOpening = useRef(false);
  const isThere = useRef(false);
  const isLeaving = useRef(false);
  /** Null while nothing is drawn, and while the sheet leaves: one that the user closes can still be called back. */
  const close = useRef<(() => void) | null>(null);
  const holdClose = useCallback((drawn: (() => void) | null) => {
    close.current = drawn;
    if (!isWanted.current) drawn?.();
  }, []);
  const present = useCallback(() => {
    if (Keyboard.isVisible()) Keyboard.dismiss(); // it would cover the sheet, which hears only of one that opens later
    isWanted.current = true;
    isOpening.current = true;
    sheet.current?.present();
    requestAnimationFrame(() => {
      isOpening.current = false;
      isThere.current = true;
    });
  }, []);
  useImperativeHandle(
    ref,
    () => ({
      present,
      // Asked to close a sheet that the user has closed already, or that isn't drawn yet, the kit would never open it again.
      dismiss: () => {
        isWanted.current = false;
        if (!isThere.current || !close.current) return;
        isLeaving.current = true;
        sheet.current?.dismiss();
        close.current(); // the kit forgets its own call while the sheet has not begun to rise
      },
    }),
    [present],
  );
  /** Who has asked for the sheet while it slid away gets it: the kit doesn't turn round one that was told to close. */
  const onGone = () => {
    const isAskedBack = isLeaving.current && isWanted.current;
    isLeaving.current = false;
    isThere.current = false;
    if (isOpening.current) return;
    if (isAskedBack) present();
    else onDismiss?.();
  };

  return (
    <BottomSheetModal
      {...look}
      ref={sheet}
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
      onDismiss={onGone}
    >
      <SheetContent ref={holdClose} theme={theme} name={name} hugs={enableDynamicSizing}>
        {contentWrapper === 'none' ? (
          children
        ) : (
          <SheetFrame header={header} footer={footer} textOnly={textOnly}>
            {children}
          </SheetFrame>
        )}
      </SheetContent>
    </BottomSheetModal>
  );
}
