/*
 * Holds the three sheets of the dashboard: a full list, one day's earnings by market, and the
 * terms. The parent opens and closes them through refs and passes in what they show. Only the day
 * sheet loads data itself, from the date it is given; the full list gets its rows and its paging
 * from the parent. The terms sheet decides on its sections by the same test as the dashboard's
 * payout cards, so it doesn't explain a payout whose card is hidden.
 */
import type { ReactNode, Ref } from 'react';
import { useTranslation } from 'react-i18next';

import { refetchFailed } from '@/api/refetchFailed';
import type { AffiliateAccount, AffiliateEarningDay, AffiliateReferralRow } from '@/api/affiliate';
import { useAffiliateEarningDay } from '@/api/useAffiliate';
import { getErrorMessage } from '@/core/errors';
import { formatMinorToRupees } from '@/market/money';
import { Button } from '@/ui/buttons/Button';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, Card, Text } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

import { AffiliateEarningDayRow } from './AffiliateTables';
import {
  formatAffiliateBps,
  formatAffiliateMinor,
  formatEarningDay,
  formatJoinDay,
  isAffiliatePayoutShown,
  referredUserName,
} from './money';

interface ViewAllProps {
  ref: Ref<SheetHandle>;
  /**
   * Chooses between the two row arrays; total, loading and onLoadMore must belong to the same
   * list.
   */
  mode: 'referrals' | 'earnings';
  referrals: readonly AffiliateReferralRow[];
  days: readonly AffiliateEarningDay[];
  /**
   * The count of the whole list, not of the rows loaded so far. It stands in the title and decides
   * whether more can be loaded.
   */
  total: number;
  loading: boolean;
  onOpenDay: (date: string) => void;
  onLoadMore: () => void;
  onClose: () => void;
}

/** One of the two lists, whole. */
export function AffiliateViewAllModal(props: ViewAllProps) {
  const { ref, mode, referrals, days, total, loading, onOpenDay, onLoadMore, onClose } = props;
  const { t } = useTranslation();
  const isReferrals = mode === 'referrals';
  // The title is followed by the total, so it can read 120 while only 50 rows are loaded.
  const title = t(isReferrals ? 'profile.affiliateReferrals' : 'profile.affiliateCommissions');
  // With 50 rows loaded of 120 the load button is drawn; at 120 of 120 it goes. While a page is
  // loading the button stays but is disabled, so a second tap can't ask for it again.
  const shown = isReferrals ? referrals.length : days.length;
  // Referral rows are keyed by userNo, or by their place in the list when that is empty. Days are
  // keyed by date, so a date may occur only once. The last day drops its bottom border, measured
  // against the loaded rows and not the total.
  return (
    <VelunBottomSheetModal
      ref={ref}
      snapPoints={['80%']}
      textOnly={isReferrals}
      header={<SheetHeader title={`${title} (${total})`} onClose={onClose} />}
    >
      <Box gap="space3" paddingTop="space3">
        {isReferrals && referrals.map((row, place) => <ReferredCard key={row.userNo || place} row={row} />)}
        {!isReferrals &&
          days.map((day, place) => (
            <AffiliateEarningDayRow
              key={day.date}
              day={day}
              isLast={place === days.length - 1}
              onOpenDay={onOpenDay}
            />
          ))}
        {shown < total && (
          <Button
            variant="secondary"
            title={t(loading ? 'common.loading' : 'profile.affiliateLoadMore')}
            disabled={loading}
            onPress={onLoadMore}
          />
        )}
      </Box>
    </VelunBottomSheetModal>
  );
}

/**
 * One referred user in the full list, as a card with labelled sums, where the dashboard's table
 * has column heads instead. A long name is cut in the middle, so its start and its end both stay
 * readable.
 */
function ReferredCard({ row }: { row: AffiliateReferralRow }) {
  const { t } = useTranslation();
  const { joinedAt, investmentMinor, commissionMinor } = row;
  return (
    <Card flexDirection="row" gap="space3">
      <Box flex={1} minWidth={0}>
        <Text variant="bodyStrong" numberOfLines={1} ellipsizeMode="middle">
          {referredUserName(row)}
        </Text>
        <Text variant="caption">{t('profile.affiliateJoined', { date: formatJoinDay(joinedAt) })}</Text>
      </Box>
      <Box alignItems="flex-end">
        <Text variant="caption">
          {`${t('profile.affiliateInvestmentCol')}: ${formatAffiliateMinor(investmentMinor)}`}
        </Text>
        <Text variant="label">
          {`${t('profile.affiliateCommissionCol')}: ${formatAffiliateMinor(commissionMinor)}`}
        </Text>
      </Box>
    </Card>
  );
}

interface DayProps {
  /**
   * Null before a day has been chosen; the sheet is mounted all the same.
   */
  date: string | null;
  onClose: () => void;
  ref: Ref<SheetHandle>;
}

/** A day's earnings, market by market. */
export function AffiliateEarningDaySheet({ date, onClose, ref }: DayProps) {
  const { t } = useTranslation();
  // Called on every render, null date included, since hooks can't be skipped by a condition.
  const { data, loading, error } = useAffiliateEarningDay(date);
  // An empty array stands in until data arrives, so the sum and the rows need no check of their
  // own. The message that a day has no earnings tests data too, or it would appear during loading.
  const markets = data?.markets ?? [];
  // Added up from the markets shown, so the header agrees with the rows: 30000 and 17850 give
  // 47850. The total starts at 0, which covers a day without markets, and the header shows it only
  // once data is there.
  const sum = markets.reduce((total, { amountMinor }) => total + amountMinor, 0);
  // The empty title covers the time before a first date, when there is nothing to format.
  const title = date ? t('profile.affiliateEarningsOn', { date: formatEarningDay(date) }) : '';
  // The error and its retry button appear only when there is neither data nor loading, so a failed
  // refetch leaves the known rows in place. A row without marketNo takes its key from its place,
  // such as "other 2", and one without a title gets the label for other earnings. The sheet pushes
  // onto the stack because a day can be opened from a row of the full list while that sheet is
  // still up.
  return (
    <VelunBottomSheetModal
      ref={ref}
      snapPoints={['60%']}
      textOnly
      stackBehavior="push"
      header={
        <SheetHeader
          title={title}
          onClose={onClose}
          aside={
            data && (
              <Text variant="h3" color="yes700" fontVariant={['tabular-nums']}>
                {`+${formatAffiliateMinor(sum)}`}
              </Text>
            )
          }
        />
      }
    >
      <Box gap="space3" paddingTop="space3">
        {loading && [0, 1, 2].map((place) => <SkeletonBlock key={place} height={60} />)}
        {!data && !loading && error && (
          <>
            <Text variant="body" color="no700">
              {getErrorMessage(error)}
            </Text>
            <Button title={t('common.retry')} variant="secondary" onPress={refetchFailed} />
          </>
        )}
        {data && markets.length === 0 && <Text variant="body">{t('profile.affiliateNoEarningsOnDay')}</Text>}
        {markets.map(({ marketNo, marketTitle, amountMinor, referredUsers }, place) => (
          <Card key={marketNo ?? `other ${place}`} flexDirection="row" alignItems="center" gap="space3">
            <Box flex={1}>
              <Text variant="bodyStrong" numberOfLines={2}>
                {marketTitle ?? t('profile.affiliateOtherEarnings')}
              </Text>
              <Text variant="caption">
                {t('profile.affiliateReferredUsersCount', { count: referredUsers })}
              </Text>
            </Box>
            <Text variant="bodyStrong" color="yes700" fontVariant={['tabular-nums']}>
              {`+${formatAffiliateMinor(amountMinor)}`}
            </Text>
          </Card>
        ))}
      </Box>
    </VelunBottomSheetModal>
  );
}

interface HelpProps {
  mine: AffiliateAccount;
  /**
   * Tied to the button at the foot of the sheet; the header here gets no close handler.
   */
  onClose: () => void;
  ref: Ref<SheetHandle>;
}

/** The programme's terms, with the affiliate's own numbers. */
export function AffiliateHelpModal({ mine, onClose, ref }: HelpProps) {
  const { t } = useTranslation();
  // The shares and the bonus are basis points on the account and become text here once, since the
  // deposit and withdrawal shares are used in both a heading and its paragraph.
  const deposit = formatAffiliateBps(mine.depositShareBps);
  const withdraw = formatAffiliateBps(mine.withdrawShareBps);
  // The minimum payout is explained in every case, even when neither share section is drawn.
  const amount = formatMinorToRupees(mine.minPayoutMinor);
  // Used only when the bonus is above 0; at 0 the deposit paragraph takes the wording without a
  // bonus.
  const bonus = formatAffiliateBps(mine.depositBonusBps);
  return (
    <VelunBottomSheetModal
      ref={ref}
      snapPoints={['55%']}
      header={<SheetHeader icon="helpCircle" title={t('profile.affiliateHelpTitle')} />}
    >
      <Box gap="space4" paddingTop="space3">
        {isAffiliatePayoutShown(mine.depositShareBps, mine.availableDepositMinor) && (
          <Section title={`${t('profile.affiliateDepositShare')} (${deposit})`}>
            {mine.depositBonusBps > 0
              ? t('profile.affiliateHelpDepositShareBonusDesc', { share: deposit, bonus })
              : t('profile.affiliateHelpDepositShareDesc', { share: deposit })}
          </Section>
        )}
        {isAffiliatePayoutShown(mine.withdrawShareBps, mine.availableWithdrawMinor) && (
          <Section title={`${t('profile.affiliateWithdrawShare')} (${withdraw})`}>
            {t('profile.affiliateHelpWithdrawShareDesc', { share: withdraw })}
          </Section>
        )}
        <Section title={t('profile.affiliateMinPayout', { amount })}>
          {t('profile.affiliateAmountLow', { amount })}
        </Section>
        <Button
          title={t('profile.affiliateHelpClose')}
          accessibilityLabel={`${t('profile.affiliateHelpClose')}, Close help`}
          onPress={onClose}
        />
      </Box>
    </VelunBottomSheetModal>
  );
}

/**
 * The children are set inside a Text, so pass strings or nested text; React Native doesn't accept
 * bare strings outside one.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Box gap="space1">
    <Text variant="bodyStrong" role="heading">
      {title}
    </Text>
    <Text variant="body" color="textSecondary">
      {children}
    </Text>
  </Box>
);
