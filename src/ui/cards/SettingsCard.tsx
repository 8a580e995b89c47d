import type { ReactNode } from 'react';

import { Card } from '../primitives';

/** Holds the fields of a form, or what is stored of it. */
export const SettingsCard = ({ children }: { children: ReactNode }) => (
  <Card variant="elevated" marginHorizontal="pageGutter" gap="space1">
    {children}
  </Card>
);
