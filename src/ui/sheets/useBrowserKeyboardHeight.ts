/** The phone's keyboard reports itself to the sheet; a browser's is not measured. */
export const useBrowserKeyboardHeight = (): number => 0;
