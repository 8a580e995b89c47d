import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';

import { Icon } from '../primitives';

interface Props {
  label: string;
  testID: string;
  onPress: () => void;
}

/** Leads to the explanation of the figure beside it. */
export function InfoButton({ label, testID, onPress }: Props) {
  const rs = useRs();
  return (
    <Pressable role="button" aria-label={label} testID={testID} hitSlop={SLOP} onPress={onPress} style={ROOM}>
      <Icon name="info" size={rs(14)} color="textSecondary" />
    </Pressable>
  );
}

const SLOP = 4;
/** For a finger, also in browsers, which know no slop. It takes no room from the figure. */
const ROOM = { padding: 8, margin: -8 };
