import type { ReactNode } from 'react';
import { View } from 'react-native';

import { useRs } from '@/theme/theme';

/** A band across the screen that begins at the header's lower edge, where other content keeps some distance. */
export function BelowHeader({ children }: { children: ReactNode }) {
  const rs = useRs();
  return <View style={{ marginTop: -rs(7) }}>{children}</View>;
}
