/*
 * Tells a signed-in user what limits the account, and sends anyone else to the sign-in screen. One
 * risk status feeds the whole screen: its flags choose between a retry state, a spinner, an
 * all-clear message and the list of checks. In the list, the severity picks the summary on top,
 * and each item becomes a card whose texts come from `riskItemCopy` and whose time is written by
 * `dateOf`. Pulling the screen down and pressing retry both ask for the same status again.
 */
import { Redirect } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { Linking } from 'react-native';

import type { RiskItem, RiskStatus } from '@/api/riskStatus';
import { useMeRiskStatus } from '@/api/useMeRiskStatus';
import { useIsAuthenticated } from '@/core/store/auth';
import { SIGN_IN_HREF, SUPPORT_TELEGRAM_URL } from '@/navigation/links';
import { Button } from '@/ui/buttons/Button';
import { AlertMessage } from '@/ui/feedback/AlertMessage';
import { RefreshControl } from '@/ui/feedback/RefreshControl';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { useUserRefresh } from '@/ui/feedback/useUserRefresh';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { Box, Card, Text } from '@/ui/primitives';

import { riskItemCopy } from './riskItemCopy';

/**
 * Translation keys for the line above the checks. `satisfies` makes the compiler demand an entry
 * for every severity, while `as const` keeps the keys literal. `none` shares the text of `review`,
 * so an active status with that severity still gets a sentence.
 */
const SUMMARIES = {
  hard_block: 'profile.accountSafetyHardBlockSummary',
  soft_restrict: 'profile.accountSafetySoftRestrictSummary',
  review: 'profile.accountSafetyReviewSummary',
  none: 'profile.accountSafetyReviewSummary',
} as const satisfies Record<RiskStatus['severity'], string>;

/** Why the account is limited, and what to do about it. */
export const AccountSafetyScreen = () =>
  useIsAuthenticated() ? <Checks /> : <Redirect href={SIGN_IN_HREF} />;

/**
 * Split from the exported screen so that the status hook runs only for a signed-in user.
 */
function Checks() {
  const { t } = useTranslation();
  const risk = useMeRiskStatus({ refetchOnMount: 'always' });
  const { active, severity, supportReference, items, loading, error, isKnown, refetch } = risk;
  const pull = useUserRefresh(loading, () => void refetch());

  // The order of the cases matters. After a failed first request (`isKnown` false, an error,
  // `loading` false) the first line offers a retry; if the `!active` case came first, the same
  // values with `active` false would show the success message. While a new attempt is loading, the
  // first line is passed over and the spinner can show.
  function body() {
    // Without an answer nobody can say that all is well.
    if (!isKnown && error && !loading) return <ScreenState error={error} onRetry={() => void refetch()} />;
    if (!active) {
      return loading ? (
        <ScreenState loading />
      ) : (
        <AlertMessage kind="success">{t('profile.accountSafetyEmpty')}</AlertMessage>
      );
    }
    return (
      <>
        <AlertMessage kind="error">{t(SUMMARIES[severity])}</AlertMessage>
        {items.map((item) => (
          <Check key={item.id} item={item} />
        ))}
        {supportReference && (
          <Text variant="caption" selectable>
            {t('profile.accountSafetyReference', { ref: supportReference })}
          </Text>
        )}
        <Button
          title={t('profile.accountSafetyContactSupport')}
          onPress={() => void Linking.openURL(SUPPORT_TELEGRAM_URL).catch(() => {})}
        />
      </>
    );
  }
  return (
    <StackSubScreen title={t('profile.accountSafety')} refreshControl={<RefreshControl {...pull} />}>
      <Box gap="space4" paddingTop="space4" paddingHorizontal="pageGutter">
        {body()}
      </Box>
    </StackSubScreen>
  );
}

/**
 * Writes the time in Indian English with a 12-hour clock, in the device's time zone. Text that
 * cannot be parsed comes back unchanged, as `toLocaleString` would otherwise print "Invalid Date".
 */
function dateOf(since: string): string {
  const date = new Date(since);
  if (Number.isNaN(date.getTime())) return since;
  return date.toLocaleString('en-IN', {
    day: 'numeric',
    month: 'short',
    year: 'numeric',
    hour: 'numeric',
    minute: '2-digit',
    hour12: true,
  });
}

function Check({ item }: { item: RiskItem }) {
  const { t } = useTranslation();
  const { titleKey, detailKey, actionKey } = riskItemCopy(item);
  // Servers that tell no date get the first one there is.
  const isDated = Date.parse(item.since) !== 0;
  // An unreadable `since` parses to NaN, which is not equal to 0, so its line still shows, with
  // the raw text from `dateOf`. Only a time that parses to exactly 0 hides the line.
  return (
    <Card gap="space2">
      <Text variant="bodyStrong">{t(titleKey)}</Text>
      <Text variant="body" color="textSecondary">
        {t(detailKey)}
      </Text>
      {actionKey && (
        <Text variant="labelStrong" color="textPrimary">
          {t(actionKey)}
        </Text>
      )}
      {isDated && (
        <Text variant="caption" fontVariant={['tabular-nums']}>
          {t('profile.accountSafetySince', { date: dateOf(item.since) })}
        </Text>
      )}
    </Card>
  );
}
