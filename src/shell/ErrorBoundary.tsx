import { useNavigationContainerRef } from 'expo-router';
import { Component, type ReactNode, useEffect, useState } from 'react';

import { isNetworkError } from '@/core/errors';
import { isCodeMissing } from '@/core/lateComponent';
import { isNewVersionOnline } from '@/core/newVersion';
import { i18n } from '@/i18n';
import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { Box, Text } from '@/ui/primitives';

type Container = ReturnType<typeof useNavigationContainerRef>;
type Place = ReturnType<Container['getRootState']>;

interface Props {
  container: Container;
  children: ReactNode;
}

interface State {
  error: unknown;
}

class Boundary extends Component<Props, State> {
  override state: State = { error: null };
  /** The router forgets its screens as soon as they are gone. */
  private place: Place | undefined;
  private address: string | undefined;

  static getDerivedStateFromError = (error: unknown): State => ({ error });

  override componentDidCatch() {
    this.place = this.props.container.getRootState();
    this.address = globalThis.location?.href;
  }

  private retry = () => {
    // Once that has failed, only a fresh page asks for it again.
    if (isCodeMissing(this.state.error) && this.address) return globalThis.location.assign(this.address);
    if (this.place) this.props.container.resetRoot(this.place);
    this.setState({ error: null });
  };

  /** Without its place the app opens where it always does, and whatever failed is not drawn again. */
  private goHome = () => {
    const [root] = this.place?.routes ?? [];
    if (root) this.props.container.resetRoot({ routes: [{ name: root.name }] });
    this.setState({ error: null });
  };

  override render() {
    const { error } = this.state;
    if (error === null) return this.props.children;
    return <RecoveryCard error={error} onRetry={this.retry} onGoHome={this.goHome} />;
  }
}

/** Puts a card in place of everything below it when a screen cannot be drawn. */
export const ErrorBoundary = ({ children }: { children: ReactNode }) => (
  <Boundary container={useNavigationContainerRef()}>{children}</Boundary>
);

/** Null until the host of the page has told whether code is missing because of a newer version. */
function useReason(error: unknown) {
  const failed = isNetworkError(error) ? 'common.networkRequestFailed' : 'common.somethingWentWrongBody';
  const isMissing = isCodeMissing(error);
  const [isOutdated, setIsOutdated] = useState<boolean | null>(null);
  useEffect(() => {
    if (isMissing) isNewVersionOnline().then(setIsOutdated, () => setIsOutdated(false));
  }, [isMissing]);
  if (isOutdated) return 'common.newVersionOnline';
  return isMissing && isOutdated === null ? null : failed;
}

function RecoveryCard({
  error,
  onRetry,
  onGoHome,
}: {
  error: unknown;
  onRetry: () => void;
  onGoHome: () => void;
}) {
  const rs = useRs();
  const reason = useReason(error);
  return (
    <Box
      flex={1}
      alignItems="center"
      justifyContent="center"
      paddingHorizontal="pageGutter"
      paddingVertical="space12"
      backgroundColor="surfacePage"
    >
      <Text variant="cardTitle" role="heading" textAlign="center">
        {i18n.t('common.somethingWentWrong')}
      </Text>
      {/* Room for two lines, so that the buttons don't move when they come. */}
      <Box minHeight={rs(44)} maxWidth={rs(320)} marginTop="space2">
        <Text variant="body" color="textSecondary" textAlign="center">
          {reason && i18n.t(reason)}
        </Text>
      </Box>
      <Box width="100%" maxWidth={rs(220)} gap="space3" marginTop="space5">
        <Button title={i18n.t('common.tryAgain')} onPress={onRetry} />
        <Button title={i18n.t('common.goToHome')} variant="secondary" onPress={onGoHome} />
      </Box>
    </Box>
  );
}
