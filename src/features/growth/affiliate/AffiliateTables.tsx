/*
 * Draws the two short lists on the dashboard, referred users and earnings by day, each in a card
 * with a title. Both follow one path: rows are drawn under their column heads, and an empty list
 * hands over to a common placeholder for loading, failure or true emptiness. The link to the full
 * list appears only once the list is known. A row of the day list is also used by the full view in
 * AffiliateSheets.tsx, so a change to it shows in both places.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { refetchFailed } from '@/api/refetchFailed';
import type { AffiliateEarningDay, AffiliateReferralRow } from '@/api/affiliate';
import { letters } from '@/ui/badges/initials';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { SkeletonBlock } from '@/ui/feedback/SkeletonBlock';
import { Box, Card, Icon, Text } from '@/ui/primitives';

import { formatAffiliateMinor, formatEarningDay, formatJoinDay, referredUserName } from './money';

interface TableProps {
  title: string;
  /**
   * Left undefined, the link isn't drawn. The tables pass undefined explicitly until their list is
   * known.
   */
  onViewAll?: (() => void) | undefined;
  children: ReactNode;
}

function Table({ title, onViewAll, children }: TableProps) {
  const { t } = useTranslation();
  return (
    <Card gap="space2">
      <Box flexDirection="row" alignItems="center" justifyContent="space-between">
        <Text variant="h3" role="heading">
          {title}
        </Text>
        {onViewAll && (
          <Pressable
            role="button"
            aria-label={`${t('profile.affiliateViewAll')}, ${title}`}
            hitSlop={14}
            onPress={onViewAll}
          >
            <Text variant="label" color="brand600">
              {t('profile.affiliateViewAll')}
            </Text>
          </Pressable>
        )}
      </Box>
      {children}
    </Card>
  );
}

interface ListState {
  /**
   * Separates a list that is really empty from one not yet loaded; an empty rows array alone can't
   * tell them apart.
   */
  isKnown: boolean;
  loading: boolean;
  error: Error | null;
}

/** In place of the rows: that there are none can be said only once the servers have. */
const NoRows = ({ list, children }: { list: ListState; children: string }) => (
  <ScreenState
    loading={!list.isKnown && list.loading}
    loadingComponent={<SkeletonBlock height={44} />}
    error={list.isKnown ? null : list.error}
    onRetry={refetchFailed}
  >
    <Text variant="caption">{children}</Text>
  </ScreenState>
);

/**
 * Flex shares by column, adding up to 5, so the first column gets 1.4 of 5, or 28% of the width
 * left after the gaps. Heads and rows must use the same shares, or the columns drift apart.
 */
const WIDTHS = [1.4, 1.2, 1.1, 1.3];
/**
 * Goes by the same column index as WIDTHS, so a new column needs an entry in both.
 */
const ALIGNED = ['left', 'center', 'center', 'right'] as const;

/**
 * A head may wrap onto two lines, while a value is held to one. Equal-width digits keep the sums
 * aligned from row to row.
 */
const Cell = ({ column, head = false, children }: { column: number; head?: boolean; children: string }) => (
  <Text
    variant={head ? 'meta' : 'caption'}
    color={head ? 'textSecondary' : 'textPrimary'}
    numberOfLines={head ? 2 : 1}
    textAlign={ALIGNED[column]}
    fontVariant={['tabular-nums']}
    style={{ flex: WIDTHS[column] }}
  >
    {children}
  </Text>
);

/**
 * The letters for the round badge, from the username or, if that is empty, from userNo.
 */
function initialsOf({ username, userNo }: AffiliateReferralRow): string {
  const name = (username || userNo).trim();
  // Nothing is left after trimming, so a fixed letter keeps the badge from being blank.
  if (name === '') return 'U';
  // Splits at a space, underscore or hyphen and looks at the first two parts only. "asha_rao"
  // gives "asha" and "rao", one letter from each; "asha" has no second part, so two letters come
  // from the whole name. A leading separator as in "_asha" makes the first part empty and takes
  // that second way too.
  const [first = '', second = ''] = name.split(/[ _-]/);
  return (first && second ? letters(first, 1) + letters(second, 1) : letters(name, 2)).toUpperCase();
}

/** Who came by the affiliate's link, and what that brought. */
export function AffiliateReferredUsersTable({
  list,
  onViewAll,
}: {
  list: ListState & { rows: readonly AffiliateReferralRow[] };
  onViewAll: () => void;
}) {
  const { rows, isKnown } = list;
  const { t } = useTranslation();
  // The order must match the cells below: user, investment, commission, join date. The texts are
  // also the React keys, so they have to differ.
  const heads = [
    t('profile.affiliateUserCol'),
    t('profile.affiliateInvestmentCol'),
    t('profile.affiliateCommissionCol'),
    t('profile.affiliateDateJoinCol'),
  ];
  // The heads are drawn only when there are rows, as the placeholder takes their place. The first
  // column is a Box with a badge and not a Cell, so it sets WIDTHS[0] itself to stay under its
  // head. The last row has no bottom border.
  return (
    <Table title={t('profile.affiliateReferrals')} onViewAll={isKnown ? onViewAll : undefined}>
      {rows.length === 0 ? (
        <NoRows list={list}>{t('profile.affiliateEmptyReferrals')}</NoRows>
      ) : (
        <Box flexDirection="row" gap="space1">
          {heads.map((head, column) => (
            <Cell key={head} column={column} head>
              {head}
            </Cell>
          ))}
        </Box>
      )}
      {rows.map((row, place) => (
        <Box
          key={row.userNo || place}
          flexDirection="row"
          alignItems="center"
          gap="space1"
          paddingVertical="space2"
          borderBottomWidth={place === rows.length - 1 ? 0 : 1}
          borderColor="neutral100"
        >
          <Box flexDirection="row" alignItems="center" gap="space1" style={{ flex: WIDTHS[0] }}>
            <Box
              width={26}
              height={26}
              alignItems="center"
              justifyContent="center"
              borderRadius="full"
              backgroundColor="brand500"
            >
              <Text variant="microStrong" color="textOnBrand">
                {initialsOf(row)}
              </Text>
            </Box>
            <Text variant="caption" color="textPrimary" numberOfLines={1} flex={1}>
              {referredUserName(row)}
            </Text>
          </Box>
          <Cell column={1}>{formatAffiliateMinor(row.investmentMinor)}</Cell>
          <Cell column={2}>{formatAffiliateMinor(row.commissionMinor)}</Cell>
          <Cell column={3}>{formatJoinDay(row.joinedAt)}</Cell>
        </Box>
      ))}
    </Table>
  );
}

interface DayProps {
  day: AffiliateEarningDay;
  /**
   * Set by the caller, since a row can't know its place in the list; it only drops the bottom
   * border.
   */
  isLast: boolean;
  onOpenDay: (date: string) => void;
}

/**
 * The whole row is one button, and the tap hands back the raw date, not the formatted one, because
 * the day is looked up by it.
 */
export function AffiliateEarningDayRow({ day: { date, amountMinor }, isLast, onOpenDay }: DayProps) {
  // Used for both the visible text and the spoken label: 2027-01-02 with 47850 is read as "2 Jan
  // 2027, +₹478.5", the name by which the tests find the row.
  const [when, amount] = [formatEarningDay(date), `+${formatAffiliateMinor(amountMinor)}`];
  return (
    <Pressable role="button" aria-label={`${when}, ${amount}`} onPress={() => onOpenDay(date)}>
      <Box
        flexDirection="row"
        alignItems="center"
        gap="space2"
        minHeight={44}
        borderBottomWidth={isLast ? 0 : 1}
        borderColor="neutral100"
      >
        <Text variant="body" flex={1}>
          {when}
        </Text>
        <Text variant="bodyStrong" color="yes700" fontVariant={['tabular-nums']}>
          {amount}
        </Text>
        <Icon name="chevRight" size={16} color="textSecondary" />
      </Box>
    </Pressable>
  );
}

/** What each day brought. */
export function AffiliateEarningsHistoryTable({
  list,
  onViewAll,
  onOpenDay,
}: {
  list: ListState & { rows: readonly AffiliateEarningDay[] };
  onViewAll: () => void;
  /**
   * Gets the date of the tapped row; the same handler serves the rows in the full view.
   */
  onOpenDay: (date: string) => void;
}) {
  const { rows, isKnown } = list;
  const { t } = useTranslation();
  // Two plain texts at the edges serve as heads, since each row puts its date left and its amount
  // right. Dates are the row keys and must not repeat.
  return (
    <Table title={t('profile.affiliateCommissions')} onViewAll={isKnown ? onViewAll : undefined}>
      {rows.length === 0 ? (
        <NoRows list={list}>{t('profile.affiliateEmptyCommissions')}</NoRows>
      ) : (
        <Box flexDirection="row" justifyContent="space-between">
          <Text variant="meta">{t('profile.affiliateDateCol')}</Text>
          <Text variant="meta">{t('profile.affiliateAmountCol')}</Text>
        </Box>
      )}
      {rows.map((day, place) => (
        <AffiliateEarningDayRow
          key={day.date}
          day={day}
          isLast={place === rows.length - 1}
          onOpenDay={onOpenDay}
        />
      ))}
    </Table>
  );
}
