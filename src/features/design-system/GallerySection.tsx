import type { ReactNode } from 'react';

import { Box, Card, Text } from '@/ui/primitives';

interface Props {
  title: string;
  subtitle?: string;
  children: ReactNode;
}

export const GallerySection = ({ title, subtitle, children }: Props) => (
  <Box gap="space4">
    <Box gap="space1">
      <Text variant="h2" role="heading">
        {title}
      </Text>
      {subtitle && <Text variant="caption">{subtitle}</Text>}
    </Box>
    {children}
  </Box>
);

/** One component of a section, with a word on it. */
export const GalleryCard = ({
  title,
  caption,
  children,
}: {
  title: string;
  caption: string;
  children: ReactNode;
}) => (
  <Card gap="space3">
    <Box gap="space1">
      <Text variant="h3" role="heading">
        {title}
      </Text>
      <Text variant="caption">{caption}</Text>
    </Box>
    {children}
  </Card>
);

/** Samples side by side, and below where there is no more room. */
export const Samples = ({ children }: { children: ReactNode }) => (
  <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="space2">
    {children}
  </Box>
);
