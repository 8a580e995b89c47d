/*
 * Draws a ring, with a dot in it while `selected`, and leaves the text and the pressing to
 * SelectionRow.
 */
import { useRs } from '@/theme/theme';

import { Box } from '../primitives';
import { SelectionRow } from './SelectionRow';

interface Props {
  label: string;
  description?: string;
  selected: boolean;
  onPress: () => void;
  disabled?: boolean;
}

export function Radio({ selected, ...row }: Props) {
  const rs = useRs();
  const marker = (
    <Box
      width={rs(20)}
      height={rs(20)}
      alignItems="center"
      justifyContent="center"
      borderRadius="full"
      borderWidth={1.5}
      borderColor={selected ? 'brand600' : 'neutral300'}
      backgroundColor="surfaceCard"
    >
      {selected && <Box width={rs(10)} height={rs(10)} borderRadius="full" backgroundColor="brand600" />}
    </Box>
  );
  // Each radio knows just its own state, so the owner has to unselect the others when one is
  // pressed.
  return <SelectionRow role="radio" on={selected} marker={marker} {...row} />;
}
