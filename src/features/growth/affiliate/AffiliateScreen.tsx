/*
 * Fetches the affiliate account and picks what to draw by its status. An approved account gets the
 * dashboard and a help sheet; in every other case a scrolling page shows loading, an error, the
 * held account's figures, a waiting card or the application form. One query feeds all of these,
 * and both layouts use the same pull to refresh. A status that changes on a refetch therefore
 * moves the user to the other layout without navigation.
 */
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';

import { useAffiliate } from '@/api/useAffiliate';
import { getErrorMessage } from '@/core/errors';
import { useOptionalIsFocused } from '@/navigation/useOptionalIsFocused';
import { useRefreshOnReturn } from '@/navigation/useRefreshOnReturn';
import { useRs } from '@/theme/theme';
import { Button } from '@/ui/buttons/Button';
import { IconButton } from '@/ui/buttons/IconButton';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { EmptyStateCard } from '@/ui/frames/EmptyStateCard';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box, Text } from '@/ui/primitives';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';

import { AffiliateApplicationForm } from './AffiliateApplicationForm';
import { AffiliateDashboard } from './AffiliateDashboard';
import { AffiliateEarnings } from './AffiliateEarnings';
import { AffiliateHelpModal } from './AffiliateSheets';

/** The home of the affiliate programme, for everybody from applicants to those who earn by it. */
export function AffiliateScreen() {
  const { t } = useTranslation();
  // Filled only in the approved layout, where the help sheet is mounted; the header button and the
  // dashboard both present it.
  const help = useRef<SheetHandle>(null);
  const affiliate = useAffiliate();
  const { data: mine, refreshing, refetch } = affiliate;
  // AffiliateScreen.test.tsx expects new sums after the app has been in the background, with no
  // pull by the user.
  useRefreshOnReturn(refetch, useOptionalIsFocused());
  // Spread into the dashboard below or into the RefreshControl, so it has to carry the refreshing
  // and onRefresh props that both take.
  const pull = useUserRefresh(refreshing, refetch);

  // Optional chaining sends an account not yet loaded to the other layout. Here the frame's own
  // scrolling is off because the dashboard brings its own ScrollView and refresh control.
  if (mine?.status === 'approved') {
    return (
      <StackSubScreen
        title={t('profile.affiliateDashboard')}
        scroll={false}
        avoidKeyboard
        rightAction={
          <IconButton
            icon="helpCircle"
            accessibilityLabel="Affiliate help"
            onPress={() => help.current?.present()}
          />
        }
      >
        <AffiliateDashboard mine={mine} {...pull} onOpenHelp={() => help.current?.present()} />
        <AffiliateHelpModal ref={help} mine={mine} onClose={() => help.current?.dismiss()} />
      </StackSubScreen>
    );
  }
  return (
    <StackSubScreen
      title={t('profile.becomeAffiliate')}
      avoidKeyboard
      refreshControl={<RefreshControl {...pull} />}
    >
      <Box gap="space4" paddingHorizontal="pageGutter" paddingTop="space4">
        <Body {...affiliate} />
      </Box>
    </StackSubScreen>
  );
}

function Body({ data: mine, loading, error, refetch }: ReturnType<typeof useAffiliate>) {
  const { t } = useTranslation();
  const rs = useRs();
  // Loading and error matter only without data: when a refetch fails but an account is at hand,
  // its content stays.
  if (!mine) {
    if (loading) {
      return (
        <>
          <SkeletonBlock height={rs(120)} borderRadius="lg" />
          <SkeletonBlock height={rs(48)} />
          <SkeletonBlock height={rs(48)} />
        </>
      );
    }
    // With neither data, loading nor error this yields the empty error value, and nothing is
    // drawn.
    return (
      error && (
        <>
          <Text variant="body">{getErrorMessage(error)}</Text>
          <Button title={t('common.retry')} variant="secondary" onPress={refetch} />
        </>
      )
    );
  }
  // The approved status doesn't reach this switch, as AffiliateScreen returns earlier for it.
  switch (mine.status) {
    // Both states keep their figures in view, with a notice that the account is paused.
    case 'suspended':
    case 'blocked':
      return (
        <>
          <AffiliateEarnings mine={mine} />
          <Box padding="space3" borderRadius="md" backgroundColor="warning50">
            <Text variant="body" color="warning700">
              {t('profile.affiliatePaused')}
            </Text>
          </Box>
        </>
      );
    case 'under_review':
      return <EmptyStateCard icon="clock" title={t('profile.affiliateUnderReview')} />;
    case 'pending':
      return <EmptyStateCard icon="clock" title={t('profile.affiliatePending')} />;
    // Every status not named above lands on the form, including one added later, so a new waiting
    // or held state needs its own case.
    default:
      return <AffiliateApplicationForm mine={mine} />;
  }
}
