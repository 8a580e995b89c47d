import { useRef } from 'react';
import { useTranslation } from 'react-i18next';

import { useAffiliate } from '@/api/useAffiliate';
import { getErrorMessage } from '@/core/errors';
import { Button } from '@/ui/buttons/Button';
import { IconButton } from '@/ui/buttons/IconButton';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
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
  const help = useRef<SheetHandle>(null);
  const affiliate = useAffiliate();
  const { data: mine, refreshing, refetch, reload } = affiliate;

  if (mine?.status === 'approved') {
    return (
      <StackSubScreen
        title={t('profile.affiliateDashboard')}
        scroll={false}
        rightAction={
          <IconButton
            icon="helpCircle"
            accessibilityLabel="Affiliate help"
            onPress={() => help.current?.present()}
          />
        }
      >
        <AffiliateDashboard
          mine={mine}
          refreshing={refreshing}
          onRefresh={refetch}
          onChanged={reload}
          onOpenHelp={() => help.current?.present()}
        />
        <AffiliateHelpModal ref={help} mine={mine} onClose={() => help.current?.dismiss()} />
      </StackSubScreen>
    );
  }
  return (
    <StackSubScreen
      title={t('profile.becomeAffiliate')}
      avoidKeyboard
      refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refetch} />}
    >
      <Box gap="space4" paddingHorizontal="pageGutter">
        <Body {...affiliate} />
      </Box>
    </StackSubScreen>
  );
}

function Body({ data: mine, loading, error, refetch }: ReturnType<typeof useAffiliate>) {
  const { t } = useTranslation();
  if (!mine) {
    if (loading) return [120, 48, 48].map((height, place) => <SkeletonBlock key={place} height={height} />);
    return (
      error && (
        <>
          <Text variant="body">{getErrorMessage(error)}</Text>
          <Button title={t('common.retry')} variant="secondary" onPress={refetch} />
        </>
      )
    );
  }
  switch (mine.status) {
    case 'suspended':
    case 'blocked':
      return (
        <>
          <AffiliateEarnings mine={mine} />
          <Text variant="body">{t('profile.affiliatePaused')}</Text>
        </>
      );
    case 'under_review':
      return <Text variant="body">{t('profile.affiliateUnderReview')}</Text>;
    case 'pending':
      return <Text variant="body">{t('profile.affiliatePending')}</Text>;
    default:
      return <AffiliateApplicationForm mine={mine} onDone={refetch} />;
  }
}
