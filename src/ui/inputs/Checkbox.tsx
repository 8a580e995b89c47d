/*
 * Draws a square marker, filled and ticked while `checked`, and hands it to SelectionRow, which
 * does the text and the pressing.
 */
import { useRs } from '@/theme/theme';

import { Box, Icon } from '../primitives';
import { SelectionRow } from './SelectionRow';

interface Props {
  label: string;
  description?: string;
  checked: boolean;
  onPress: () => void;
  disabled?: boolean;
}

export function Checkbox({ checked, ...row }: Props) {
  const rs = useRs();
  const marker = (
    <Box
      width={rs(20)}
      height={rs(20)}
      alignItems="center"
      justifyContent="center"
      borderWidth={1.5}
      borderColor={checked ? 'brand600' : 'neutral300'}
      backgroundColor={checked ? 'brand600' : 'surfaceCard'}
      style={{ borderRadius: 5 }}
    >
      {checked && <Icon name="check" size={rs(14)} stroke={2.25} color="textOnBrand" />}
    </Box>
  );
  // `row` is everything but `checked`; Props has no `role`, `on` or `marker`, so the spread can't
  // replace those.
  return <SelectionRow role="checkbox" on={checked} marker={marker} {...row} />;
}
