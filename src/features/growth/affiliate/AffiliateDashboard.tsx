/*
 * Lays out the approved affiliate's home: figures, banners, payouts, link and two short tables,
 * with two sheets beside the scroll view. Both lists are loaded here once and shared, so a table
 * and the full list draw the same rows. A tap first stores which list or day is meant and then
 * presents the sheet, which reads that choice from its props. Pulling to refresh and the help
 * sheet belong to the parent and come in as callbacks.
 */
import { useRef, useState } from 'react';
import { ScrollView } from 'react-native';

import type { AffiliateAccount } from '@/api/affiliate';
import { useAffiliateEarningDays, useAffiliateReferrals } from '@/api/useAffiliate';
import { useTheme } from '@/theme/theme';
import { PromoBannerCarousel } from '@/ui/cards/PromoBannerCarousel';
import { usePromoBanners } from '@/ui/cards/usePromoBanners';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import type { SheetHandle } from '@/ui/sheets/VelunBottomSheetModal';

import { AffiliateReferralLinkCard } from './AffiliateReferralLinkCard';
import { AffiliateEarningDaySheet, AffiliateViewAllModal } from './AffiliateSheets';
import { AffiliateStatCards } from './AffiliateStatCards';
import { AffiliateEarningsHistoryTable, AffiliateReferredUsersTable } from './AffiliateTables';
import { isAffiliatePayoutShown } from './money';
import { AffiliateDepositCard, AffiliateWithdrawCard } from './PayoutCards';
import { useAffiliateList } from './useAffiliateList';

interface Props {
  mine: AffiliateAccount;
  refreshing: boolean;
  onRefresh: () => void;
  onOpenHelp: () => void;
}

/** What an affiliate earns, and from whom. */
export function AffiliateDashboard({ mine, refreshing, onRefresh, onOpenHelp }: Props) {
  const { spacing } = useTheme();
  const { affiliateBanners } = usePromoBanners();
  const viewAll = useRef<SheetHandle>(null);
  const daySheet = useRef<SheetHandle>(null);
  // Which list the full view shows. It keeps its last value after the sheet closes, as the sheet
  // stays mounted.
  const [mode, setMode] = useState<'referrals' | 'earnings'>('referrals');
  // Null until a first day is tapped; afterwards the last day opened.
  const [day, setDay] = useState<string | null>(null);

  const { availableDepositMinor, availableWithdrawMinor, depositShareBps, withdrawShareBps } = mine;
  // Both lists take this text as their second argument. It differs as soon as one of the three
  // sums does: earnings going from 47850 to 48591 turn "47850:0:0" into "48591:0:0". The colons
  // keep sums such as 1 and 23 apart from 12 and 3.
  const money = `${mine.earnedMinor}:${availableDepositMinor}:${availableWithdrawMinor}`;
  const referrals = useAffiliateList(useAffiliateReferrals, money);
  const days = useAffiliateList(useAffiliateEarningDays, money);
  // Total, loading and loadMore must come from the list that mode names, or the full view would
  // page one list while showing the other.
  const listed = mode === 'referrals' ? referrals : days;

  // Returns the handler instead of running it, so each table gets one bound to its own list.
  const showAll = (which: typeof mode) => () => {
    setMode(which);
    viewAll.current?.present();
  };
  // Serves rows in the table and rows in the full view alike, so the day sheet may open while the
  // full view is up.
  function openDay(date: string) {
    setDay(date);
    daySheet.current?.present();
  }
  // Both payout cards get the same props; whether either is drawn depends on its own share and
  // available sum.
  const payout = { mine, onOpenInfo: onOpenHelp };
  return (
    <>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        refreshControl={<RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
        contentContainerStyle={{
          gap: spacing.space4,
          paddingHorizontal: spacing.pageGutter,
          paddingTop: spacing.space4,
          paddingBottom: spacing.space8,
        }}
      >
        <AffiliateStatCards mine={mine} />
        <PromoBannerCarousel banners={affiliateBanners} flushTop />
        {isAffiliatePayoutShown(depositShareBps, availableDepositMinor) && (
          <AffiliateDepositCard {...payout} />
        )}
        {isAffiliatePayoutShown(withdrawShareBps, availableWithdrawMinor) && (
          <AffiliateWithdrawCard {...payout} />
        )}
        <AffiliateReferralLinkCard mine={mine} />
        <AffiliateReferredUsersTable list={referrals} onViewAll={showAll('referrals')} />
        <AffiliateEarningsHistoryTable list={days} onViewAll={showAll('earnings')} onOpenDay={openDay} />
      </ScrollView>
      <AffiliateViewAllModal
        ref={viewAll}
        mode={mode}
        referrals={referrals.rows}
        days={days.rows}
        total={listed.total}
        loading={listed.loading}
        onOpenDay={openDay}
        onLoadMore={listed.loadMore}
        onClose={() => viewAll.current?.dismiss()}
      />
      <AffiliateEarningDaySheet ref={daySheet} date={day} onClose={() => daySheet.current?.dismiss()} />
    </>
  );
}
