import { TextInput } from 'react-native';

/** The sheet's own input fails in the browser when it loses focus, and there is no keyboard to make room for. */
export const SheetTextInput = TextInput;
