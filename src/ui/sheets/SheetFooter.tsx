import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { Box } from '../primitives';

interface Props {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** At the bottom of the sheet, wherever the content ends. */
  sticky?: boolean;
}

/** The actions of a sheet. */
export const SheetFooter = ({ children, style, sticky = true }: Props) => (
  <Box
    paddingTop="space4"
    borderTopWidth={1}
    borderColor="neutral100"
    style={[sticky && { marginTop: 'auto' }, style]}
  >
    {children}
  </Box>
);
