import type { ReactElement } from 'react';

import { getErrorMessage } from '@/core/errors';

import { Spinner } from '../feedback/Spinner';
import { Box, Text } from '../primitives';

interface Props {
  fetching: boolean;
  error: unknown;
  /** Stands where the answer has nothing to show. */
  emptyText: string;
  children: ReactElement | null | undefined;
}

/** What a side panel shows of a request that it sends at every opening. */
export function SidePanelBody({ fetching, error, emptyText, children }: Props) {
  if (fetching) {
    return (
      <Box padding="space6" alignItems="center">
        <Spinner />
      </Box>
    );
  }
  if (!error && children) return children;
  return (
    <Box padding="space5">
      <Text variant="caption" textAlign="center">
        {error ? getErrorMessage(error) : emptyText}
      </Text>
    </Box>
  );
}
