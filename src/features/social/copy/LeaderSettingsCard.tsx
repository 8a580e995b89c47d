/*
 * Lets the user switch copiers on or off and type a commission, and saves both together at the
 * press of the button. `useLeaderForm` keeps the fee as typed text and derives the basis points
 * from it on each render; null marks a text that is no valid fee, which shows the error and
 * disables saving. New settings from outside replace the edits only if one of the two values has
 * changed.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

import type { CopyLeaderSettings } from '@/api/copy';
import { useUpsertCopyLeader } from '@/api/useCopyTrading';
import { getErrorMessage } from '@/core/errors';
import { Button } from '@/ui/buttons/Button';
import { Switch } from '@/ui/controls/Switch';
import { lockWhile } from '@/ui/inputs/formLock';
import { useFormToast } from '@/ui/inputs/useFormFailure';
import { TextField } from '@/ui/inputs/TextField';
import { withPlainDigits } from '@/ui/inputs/typedNumber';
import { Box, Card, Text } from '@/ui/primitives';

import { commissionBpsOf, percentFromBps } from './copyRules';

/** Whether the user takes copiers, and for what fee. Nothing is saved before the user says so. */
export function LeaderSettingsCard({ settings }: { settings: CopyLeaderSettings }) {
  const { t } = useTranslation();
  const form = useLeaderForm(settings);
  return (
    <Card gap="space4">
      <Box flexDirection="row" alignItems="center" gap="space3">
        <Box flex={1} gap="space1">
          <Text variant="bodyStrong">{t('copy.acceptCopiers')}</Text>
          <Text variant="caption">{t('copy.acceptCopiersHint')}</Text>
        </Box>
        <Switch
          value={form.enabled}
          onValueChange={form.setEnabled}
          accessibilityLabel={t('copy.acceptCopiers')}
        />
      </Box>
      <TextField
        label={t('copy.commissionLabel')}
        value={form.commission}
        onChangeText={(text) => form.setCommission(withPlainDigits(text))}
        error={form.commissionBps === null ? t('copy.commissionInvalid') : null}
        keyboardType="decimal-pad"
        inputMode="decimal"
        returnKeyType="done"
        autoComplete="off"
        maxLength={8}
      />
      <Text variant="caption">{t('copy.commissionHint')}</Text>
      <Button
        title={t('copy.save')}
        disabled={form.commissionBps === null}
        loading={form.isSaving}
        onPress={() => void form.save()}
      />
    </Card>
  );
}

function useLeaderForm(settings: CopyLeaderSettings) {
  const { t } = useTranslation();
  const toast = useFormToast(t('copy.title'));
  const { mutateOnce, isPending } = useUpsertCopyLeader();
  // What the fields were last filled from. `useState` takes its argument only on the first render,
  // so later settings are noticed by comparing them with this.
  const [shown, setShown] = useState(settings);
  const [enabled, setEnabled] = useState(settings.enabled);
  const [commission, setCommission] = useState(percentFromBps(settings.commissionBps));
  // The first save changes more than these two, and by then the next fee may be half typed.
  if (settings.enabled !== shown.enabled || settings.commissionBps !== shown.commissionBps) {
    // Setting state while rendering makes React render again at once, before the old values are
    // shown. `shown` has to be set along with the fields, or the condition would stay true and the
    // rendering would never end.
    setShown(settings);
    setEnabled(settings.enabled);
    setCommission(percentFromBps(settings.commissionBps));
  }
  const commissionBps = commissionBpsOf(commission);

  const save = async () => {
    // Only null is held back here, so a fee of 0 can be saved. Where there is nothing to await,
    // `save` ends without a toast.
    const saving = commissionBps === null ? null : mutateOnce({ enabled, commissionBps });
    if (!saving) return;
    try {
      await saving;
      toast.show(t('copy.saved'), 'success');
    } catch (error) {
      toast.show(getErrorMessage(error), 'error');
    }
  };
  // Only the setters given to the card are locked during a save. The refill above uses the bare
  // ones, so settings that arrive meanwhile still reach the fields.
  const lock = lockWhile(isPending);
  return {
    enabled,
    setEnabled: lock(setEnabled),
    commission,
    setCommission: lock(setCommission),
    commissionBps,
    isSaving: isPending,
    save,
  };
}
