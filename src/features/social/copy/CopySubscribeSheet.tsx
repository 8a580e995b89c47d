/*
 * Lets the user set the terms for copying a trader: share, cap, categories and whether it runs.
 * `useCopyForm` holds the state; the controls read `terms` and send their edits back through
 * `change`, and the footer saves or stops. The commission comes from the trader's profile, with
 * the request as a fallback. `Preview` works out from the same terms, as they are being edited,
 * what a usual order of the trader would cost the copier.
 */
import { useMemo } from 'react';
import { useTranslation } from 'react-i18next';

import type { PublicProfile } from '@/api/profiles';
import { useProfileTrades } from '@/api/usePublicProfiles';
import type { CopySubscribeRequest } from '@/core/store/ui';
import { formatEventType } from '@/market/mappers';
import { formatMinorToRupees } from '@/market/money';
import { useCatalogEventTypes } from '@/ui/badges/useCategoryIconUrl';
import { Button } from '@/ui/buttons/Button';
import { QuickPickChip } from '@/ui/controls/QuickPickChip';
import { Switch } from '@/ui/controls/Switch';
import { FormFields } from '@/ui/inputs/formLock';
import { Box, Text } from '@/ui/primitives';
import { SheetFooter } from '@/ui/sheets/SheetFooter';
import { SheetFrame } from '@/ui/sheets/SheetFrame';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { TermsFailure } from '@/ui/sheets/terms';

import { avgTradeNotionalMinor, feeText, previewCopyNotional } from './copyRules';
import { LeaderCommissionBanner } from './LeaderCommissionBanner';
import { TermChoice } from './TermChoice';
import { type CopyTerms, useCopyForm } from './useCopyForm';

interface Props {
  /**
   * The host keys the sheet by the request's `nonce`, so another request mounts a fresh form and
   * nothing chosen for the trader before is carried over.
   */
  request: CopySubscribeRequest;
  onClose: () => void;
}

/** On what terms a trader is copied. */
export function CopySubscribeSheet({ request, onClose }: Props) {
  const { t } = useTranslation();
  const { leaderUserNo, leaderName } = request;
  const form = useCopyForm(leaderUserNo, onClose);
  // A `subscription` means that this trader is copied already: the title and the main button then
  // speak of editing, and a stop button appears. Each control gives `change` only the field it
  // edits, so the other terms must survive such a partial update.
  const { subscription, terms, change } = form;
  // Worked out once for both the banner and the fee line below, so the two can't name different
  // fees.
  const commissionBps = commissionOf(form.profile, request);

  return (
    <SheetFrame
      header={
        <SheetHeader
          title={subscription ? t('copy.sheetEditTitle') : t('copy.sheetTitle', { name: leaderName })}
          onClose={onClose}
        />
      }
      footer={<Actions form={form} />}
    >
      <FormFields isSending={form.isSaving} gap="space5" paddingTop="space4">
        <LeaderCommissionBanner commissionBps={commissionBps} leaderName={leaderName} />
        <TermChoice kind="mirror" choice={terms.mirror} onChange={(mirror) => change({ mirror })} />
        <TermChoice kind="cap" choice={terms.cap} onChange={(cap) => change({ cap })} />
        <Categories chosen={terms.eventTypes} onChange={(eventTypes) => change({ eventTypes })} />
        <Box flexDirection="row" alignItems="center" gap="space3">
          <Box flex={1} gap="space1">
            <Text variant="labelStrong">{t('copy.automationLabel')}</Text>
            <Text variant="caption">{t('copy.automationHint')}</Text>
          </Box>
          <Switch
            value={terms.enabled}
            onValueChange={(enabled) => change({ enabled })}
            accessibilityLabel={t('copy.automationLabel')}
          />
        </Box>
        <Box gap="space2">
          <Preview leaderUserNo={leaderUserNo} terms={terms} />
          <Text variant="caption">{t('copy.feeLine', { pct: feeText(commissionBps) })}</Text>
          <Text variant="caption">{t('copy.disclosePlace')}</Text>
          <Text variant="caption">{t('copy.discloseSkip')}</Text>
          <Text variant="caption">{t('copy.discloseCancel')}</Text>
        </Box>
      </FormFields>
    </SheetFrame>
  );
}

/** What the trader takes now. Who opens the sheet may not know and say 0; null then stands for "not known". */
function commissionOf(profile: PublicProfile | null, { commissionBps }: CopySubscribeRequest): number | null {
  // The profile wins over the request as soon as it has leader terms, even with a fee of 0: if the
  // request says 500 and the profile 0, the result is 0.
  if (profile?.copyLeader) return profile.copyLeader.commissionBps;
  // Without a profile, a request of 500 gives 500 and one of 0 gives null. With a profile that has
  // no `copyLeader`, the request's figure stands as it is, 0 included.
  return profile || commissionBps > 0 ? commissionBps : null;
}

interface CategoriesProps {
  /**
   * An empty list means all categories, not none.
   */
  chosen: readonly string[];
  onChange: (eventTypes: string[]) => void;
}

function Categories({ chosen, onChange }: CategoriesProps) {
  const { t } = useTranslation();
  // An event type without a display name is labelled from its slug, so no chip is left blank.
  const listed = useCatalogEventTypes().eventTypes.map(({ eventType, displayName }) => ({
    eventType,
    label: displayName || formatEventType(eventType),
  }));
  // What is copied is to be seen also when the catalogue can't be had, or no longer has it.
  const unlisted = chosen
    .filter((slug) => !listed.some(({ eventType }) => eventType === slug))
    .map((eventType) => ({ eventType, label: formatEventType(eventType) }));
  // Taking away the last chosen slug leaves an empty list, which selects the "all" chip again:
  // from `['a']`, a press on `a` gives `[]`, and one on `b` gives `['a', 'b']`. A new list is made
  // each time; `chosen` itself is never changed.
  const toggle = (slug: string) =>
    onChange(chosen.includes(slug) ? chosen.filter((one) => one !== slug) : [...chosen, slug]);
  return (
    <Box gap="space3">
      <Text variant="labelStrong">{t('copy.categoriesLabel')}</Text>
      <Box flexDirection="row" flexWrap="wrap" gap="space2">
        <QuickPickChip
          label={t('copy.categoriesAll')}
          selected={chosen.length === 0}
          onPress={() => onChange([])}
        />
        {[...listed, ...unlisted].map(({ eventType, label }) => (
          <QuickPickChip
            key={eventType}
            label={label}
            selected={chosen.includes(eventType)}
            onPress={() => toggle(eventType)}
          />
        ))}
      </Box>
    </Box>
  );
}

/** What one of the trader's usual orders comes to for the copier. */
function Preview({ leaderUserNo, terms: { mirror, cap } }: { leaderUserNo: string; terms: CopyTerms }) {
  const { t } = useTranslation();
  const { trades } = useProfileTrades(leaderUserNo);
  // The average is worked out again only when the trades change, not with each key typed into the
  // terms.
  const average = useMemo(() => avgTradeNotionalMinor(trades), [trades]);
  // A term that isn't good counts as 0 here, so the preview never goes on with the value of a text
  // that was refused.
  const preview = previewCopyNotional({
    leaderNotionalMinor: average,
    mirrorBps: mirror.isGood ? mirror.value : 0,
    maxNotionalMinor: cap.isGood ? cap.value : 0,
  });

  const line = () => {
    // This must come first: without an average there is no order to preview, and the user should
    // read that rather than a complaint about the terms.
    if (average <= 0) return t('copy.previewNoAvg');
    if (!preview.ok && preview.reason === 'below_min') return t('copy.previewBelowMin');
    // A refusal for any reason other than `below_min` is shown as an amount of 0 and not as a
    // message.
    const yours = preview.ok ? formatMinorToRupees(preview.notionalMinor) : '0';
    return t('copy.preview', { leader: `₹${formatMinorToRupees(average)}`, yours: `₹${yours}` });
  };
  // The same case as the `below_min` line above, with the check of the average repeated because
  // `line` tests that earlier. If the two drift apart, the warning colour lands on the wrong
  // sentence.
  const isTooSmall = average > 0 && !preview.ok && preview.reason === 'below_min';
  return (
    <Text
      variant="bodySm"
      color={isTooSmall ? 'no500' : 'textSecondary'}
      fontVariant={['tabular-nums']}
      accessibilityLiveRegion="polite"
    >
      {line()}
    </Text>
  );
}

function Actions({ form }: { form: ReturnType<typeof useCopyForm> }) {
  const { t } = useTranslation();
  // A `failure` takes away the save button and offers a retry, yet the stop button stays, so
  // copying can still be ended when the terms couldn't be had. Until `isKnown`, the save button
  // shows as loading, and its wording turns from starting to saving once a subscription is there.
  // Stopping disables saving meanwhile.
  const { subscription, isGood, isKnown, failure, retry, isSaving, save, isStopping, stop } = form;
  return (
    <SheetFooter>
      <Box gap="space3">
        {failure && <TermsFailure failure={failure} retry={retry} />}
        <Box flexDirection="row" gap="space3">
          {subscription && (
            <Button
              variant="secondary"
              title={t('copy.unsubscribe')}
              loading={isStopping}
              onPress={stop}
              style={{ flex: 1 }}
            />
          )}
          {!failure && (
            <Button
              title={t(subscription ? 'copy.saveCopy' : 'copy.startCopying')}
              loading={isSaving || !isKnown}
              disabled={!isGood || isStopping}
              onPress={() => void save()}
              style={{ flex: 1 }}
            />
          )}
        </Box>
      </Box>
    </SheetFooter>
  );
}
