import { BottomSheetTextInput } from '@gorhom/bottom-sheet';

/** For inputs inside a bottom sheet, which then makes room for the keyboard. */
export const SheetTextInput = BottomSheetTextInput;
