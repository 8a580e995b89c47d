/*
 * Picks one view for a screen from the flags it is given, in a fixed order: loading wins over an
 * error, an error over emptiness, and the children show only when none of these holds. A caller
 * may replace the loading and the empty view as a whole, or change just their words; the error
 * view takes a title and a retry. Nothing is remembered between renders, so the view follows the
 * props alone.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { getErrorMessage, isNetworkError } from '@/core/errors';

import { Button } from '../buttons/Button';
import { Box, Text } from '../primitives';
import { Spinner } from './Spinner';

interface Props {
  loading?: boolean;
  loadingComponent?: ReactNode;
  loadingMessage?: string;
  error?: unknown;
  onRetry?: () => void;
  errorTitle?: string;
  empty?: boolean;
  emptyTitle?: string;
  emptyDescription?: string;
  emptyComponent?: ReactNode;
  children?: ReactNode;
}

const Notice = ({ children }: { children: ReactNode }) => (
  <Box alignItems="center" paddingHorizontal="pageGutter" style={{ paddingVertical: 48 }}>
    {children}
  </Box>
);

const Heading = ({ children }: { children: ReactNode }) => (
  <Text variant="cardTitle" color="textPrimary" textAlign="center" role="heading">
    {children}
  </Text>
);

const Detail = ({ children }: { children: ReactNode }) => (
  <Text variant="body" color="textSecondary" textAlign="center" style={{ marginTop: 8 }}>
    {children}
  </Text>
);

/**
 * Only undefined and null count as missing. A caller that passes false as its component gets a
 * blank place and not the usual notice, which a plain truth test would have shown.
 */
const isGiven = (node: ReactNode) => node !== undefined && node !== null;

/** The one state of a screen that the user meets: loading, failed, empty, or the content. */
export function ScreenState({
  loading = false,
  loadingComponent,
  loadingMessage,
  error,
  onRetry,
  errorTitle,
  empty = false,
  emptyTitle,
  emptyDescription,
  emptyComponent,
  children,
}: Props) {
  const { t } = useTranslation();

  if (loading) {
    if (isGiven(loadingComponent)) return loadingComponent;
    return (
      <Notice>
        <Spinner />
        <Text variant="body" color="textSecondary" textAlign="center" style={{ marginTop: 12 }}>
          {loadingMessage ?? t('common.loading')}
        </Text>
      </Notice>
    );
  }
  // Content that was loaded before goes away too, so a caller that wants to keep it through a
  // failed refresh must hold the error back.
  if (error) {
    return (
      <Notice>
        <Heading>{errorTitle ?? t('common.somethingWentWrong')}</Heading>
        <Detail>{isNetworkError(error) ? t('common.networkRequestFailed') : getErrorMessage(error)}</Detail>
        {onRetry && <Button title={t('common.retry')} onPress={onRetry} style={{ marginTop: 16 }} />}
      </Notice>
    );
  }
  // The children are not looked into: a list without rows counts as content until the caller sets
  // the flag.
  if (!empty) return children;
  if (isGiven(emptyComponent)) return emptyComponent;
  return (
    <Notice>
      <Heading>{emptyTitle ?? t('common.nothingHereYet')}</Heading>
      {emptyDescription && <Detail>{emptyDescription}</Detail>}
    </Notice>
  );
}
