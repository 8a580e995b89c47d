/*
 * Shows the bank account linked for withdrawals, or a form to link or replace one, to signed-in
 * users. What is known of the account lives in the shared `linkedBank` store, and `Bank` picks the
 * view from it: null means not known yet, which gives a spinner or a retry box. The card and the
 * form run their changes through `holdOnce` under one key and report failures back to `Bank`,
 * which then checks whether the account is still known.
 */
import { Redirect, useFocusEffect } from 'expo-router';
import { useCallback, useLayoutEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { holdOnce, useIsUnderWay } from '@/api/changesUnderWay';
import {
  ACCOUNT_NAME_MAX,
  type BankDraft,
  type BankDraftErrors,
  bankDraftErrors,
  getLinkedBankSnapshot,
  type LinkedBank,
  LinkedBankError,
  loadLinkedBank,
  maskedAccountLast4,
  removeLinkedBank,
  saveLinkedBank,
  useLinkedBank,
} from '@/api/linkedBank';
import { useIsAuthenticated } from '@/core/store/auth';
import { SIGN_IN_HREF } from '@/navigation/links';
import { Button } from '@/ui/buttons/Button';
import { SettingsCard } from '@/ui/cards/SettingsCard';
import { tellChange } from '@/ui/doubleTap';
import { ConfirmDialog } from '@/ui/feedback/ConfirmDialog';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { StackSubScreen } from '@/ui/frames/StackSubScreen';
import { FormFields, lockWhile } from '@/ui/inputs/formLock';
import { TextField } from '@/ui/inputs/TextField';
import { withPlainDigits } from '@/ui/inputs/typedNumber';
import { useFormFailure } from '@/ui/inputs/useFormFailure';
import { Box, Text } from '@/ui/primitives';

/** The account is linked, replaced or removed, one at a time. */
const CHANGE = 'linkedBank';

/**
 * The linked variant of the union, so that `LinkedAccount` can read the account's fields without
 * testing `linked` again.
 */
type Linked = Extract<LinkedBank, { linked: true }>;

/** The bank account to which withdrawals go. */
export const LinkedBankScreen = () => (useIsAuthenticated() ? <Bank /> : <Redirect href={SIGN_IN_HREF} />);

function Bank() {
  const { t } = useTranslation();
  const bank = useLinkedBank();
  const [hasFailed, setFailed] = useState(false);
  const [isReplacing, setReplacing] = useState(false);

  // Serves both as the focus effect and as the retry button's action. The empty dependency list
  // keeps it the same function on every render; a new one each time would make `useFocusEffect`
  // load again after each render.
  const load = useCallback(() => {
    let isCurrent = true;
    setFailed(false);
    // The snapshot is read when the failure arrives, because this callback was made on the first
    // render and a captured `bank` would be out of date.
    void loadLinkedBank().catch(() => {
      // What was known before stays.
      if (isCurrent && getLinkedBankSnapshot() === null) setFailed(true);
    });
    // Runs when the screen loses focus or unmounts, so that a failure arriving later does not set
    // the state for a load that no longer counts.
    return () => {
      isCurrent = false;
    };
  }, []);
  useFocusEffect(load);

  /** A change may leave the account unknown; what is then read is shown, whatever the user was about to do. */
  function checkKnown() {
    // Reads the store directly: the `bank` of this closure belongs to the render in which the
    // change was started, and the change may have emptied the store since.
    if (getLinkedBankSnapshot() !== null) return;
    // Leaves replace mode, so that if the next load finds a linked account, its details come up
    // instead of the form. `setFailed` then turns the unknown account into the retry box rather
    // than an endless spinner.
    setReplacing(false);
    setFailed(true);
  }
  function body() {
    // Null is "not known", which differs from a known answer with `linked: false`; that one leads
    // to the form below.
    if (bank === null) {
      return hasFailed ? (
        <Box gap="space3" paddingHorizontal="pageGutter">
          <Text variant="body">{t('settings.bankLoadFailed')}</Text>
          <Button title={t('common.retry')} variant="secondary" onPress={load} />
        </Box>
      ) : (
        <ScreenState loading />
      );
    }
    // `isReplacing` matters only while an account is linked. Without one the form shows in either
    // case.
    return bank.linked && !isReplacing ? (
      <LinkedAccount bank={bank} onReplace={() => setReplacing(true)} onFailed={checkKnown} />
    ) : (
      <BankForm onSaved={() => setReplacing(false)} onFailed={checkKnown} />
    );
  }
  return (
    <StackSubScreen title={t('settings.linkedBank')} avoidKeyboard>
      <Box paddingTop="space4">{body()}</Box>
    </StackSubScreen>
  );
}

/**
 * Null draws nothing. A text is announced politely by screen readers when it appears, without
 * cutting off what is being read.
 */
const ErrorLine = ({ children }: { children: string | null }) =>
  children !== null && (
    <Text variant="caption" color="no500" aria-live="polite">
      {children}
    </Text>
  );

interface LinkedAccountProps {
  bank: Linked;
  onReplace: () => void;
  onFailed: () => void;
}

function LinkedAccount({ bank, onReplace, onFailed }: LinkedAccountProps) {
  const { t } = useTranslation();
  const [isAsking, setAsking] = useState(false);
  // The busy state is looked up by the shared key, not kept in this component, so it also covers a
  // change started from the form.
  const isBusy = useIsUnderWay(CHANGE);
  const { failure, setFailure, tellFailure } = useFormFailure(t('settings.linkedBank'));
  useLayoutEffect(tellChange, []); // "Remove" comes up where "Save bank" was pressed

  async function remove() {
    setAsking(false);
    // A falsy result means that no removal was started by this press, so the method stops before
    // it clears an earlier failure text.
    const removing = holdOnce(CHANGE, removeLinkedBank);
    if (!removing) return;
    setFailure(null);
    try {
      // Nothing is set here on success: `Bank` follows the store through `useLinkedBank` and
      // chooses the view from what it holds.
      await removing;
    } catch {
      // The failure is told first, because `onFailed` may make `Bank` swap this card for the retry
      // box.
      tellFailure(t('settings.bankRemoveFailed'));
      onFailed();
    }
  }
  return (
    <Box gap="space4">
      <SettingsCard>
        <Detail label={t('settings.accountName')} value={bank.accountName} />
        <Detail label={t('settings.ifsc')} value={bank.ifsc} />
        <Detail
          label={t('settings.accountNumber')}
          value={maskedAccountLast4(bank.accountLast4)}
          spoken={t('settings.accountEnding', { last4: bank.accountLast4 })}
        />
      </SettingsCard>
      <Box gap="space3" paddingHorizontal="pageGutter">
        <ErrorLine>{failure}</ErrorLine>
        <Button
          title={t('settings.replaceBank')}
          variant="secondary"
          size="lg"
          disabled={isBusy}
          onPress={onReplace}
        />
        <Button
          title={t('settings.removeBank')}
          variant="danger"
          size="lg"
          loading={isBusy}
          onPress={() => setAsking(true)}
        />
      </Box>
      <ConfirmDialog
        visible={isAsking}
        title={t('settings.removeBankTitle')}
        message={t('settings.removeBankBody')}
        confirmLabel={t('settings.removeBank')}
        cancelLabel={t('common.cancel')}
        onConfirm={() => void remove()}
        onCancel={() => setAsking(false)}
      />
    </Box>
  );
}

/**
 * `spoken` replaces the visible value for screen readers, which is used for the masked account
 * number. Left out, the value itself is read.
 */
const Detail = ({ label, value, spoken }: { label: string; value: string; spoken?: string }) => (
  <Box paddingVertical="space2">
    <Text variant="caption">{label}</Text>
    <Text variant="bodyStrong" fontVariant={['tabular-nums']} accessibilityLabel={spoken}>
      {value}
    </Text>
  </Box>
);

const EMPTY: BankDraft = { accountName: '', ifsc: '', account: '' };

/**
 * Keeps the draft and its errors locally until a save succeeds. A failed save leaves the typed
 * text in place as long as the form stays mounted.
 */
function BankForm({ onSaved, onFailed }: { onSaved: () => void; onFailed: () => void }) {
  const { t } = useTranslation();
  const [draft, setDraft] = useState(EMPTY);
  const [errors, setErrors] = useState<BankDraftErrors>({});
  const { failure, setFailure, tellFailure } = useFormFailure(t('settings.linkedBank'));
  const isBusy = useIsUnderWay(CHANGE);

  function edit(field: keyof BankDraft, text: string) {
    setDraft((held) => ({ ...held, [field]: text }));
    // Drops the error of the edited field alone. With errors on `ifsc` and `account`, typing in
    // `ifsc` leaves the one on `account` until the next save checks everything again.
    setErrors(({ [field]: _mended, ...others }) => others);
    setFailure(null);
  }
  async function save() {
    // A falsy result means that the draft is good. Otherwise the errors go to their fields and
    // nothing is sent.
    const found = bankDraftErrors(draft);
    setErrors(found ?? {});
    setFailure(null);
    if (found) return;
    const send = () =>
      saveLinkedBank(draft, () => {
        setDraft(EMPTY);
        onSaved();
      });
    try {
      await holdOnce(CHANGE, send);
    } catch (error) {
      // The message carried by a `LinkedBankError` is preferred, as it fits this refusal; any
      // other failure, or an error without a message, gets the general text.
      const refusal = error instanceof LinkedBankError ? error.formMessage : null;
      tellFailure(refusal ?? t('settings.bankSaveFailed'));
      onFailed();
    }
  }
  const nameError =
    errors.accountName &&
    t(errors.accountName === 'max' ? 'settings.accountNameTooLong' : 'settings.accountNameRequired');
  const change = lockWhile(isBusy)(edit);
  // Both number fields are tidied as they are typed, and the cut comes last so that dropped
  // characters use up no room. "abcd 0123456" becomes "ABCD0123456", exactly the 11 characters
  // allowed. The account number keeps digits and spaces, so "1234-5678 90" becomes "12345678 90",
  // and its limit of 23 counts the spaces too.
  return (
    <Box gap="space4">
      <SettingsCard>
        <FormFields isSending={isBusy} gap="space4">
          <TextField
            autoComplete="off"
            label={t('settings.accountName')}
            value={draft.accountName}
            error={nameError}
            autoCapitalize="words"
            maxLength={ACCOUNT_NAME_MAX}
            onChangeText={(text) => change('accountName', text)}
          />
          <TextField
            autoComplete="off"
            label={t('settings.ifsc')}
            value={draft.ifsc}
            error={errors.ifsc && t('settings.ifscInvalid')}
            autoCapitalize="characters"
            autoCorrect={false}
            onChangeText={(text) =>
              change('ifsc', withPlainDigits(text).toUpperCase().replace(/\s/g, '').slice(0, 11))
            }
          />
          <TextField
            autoComplete="off"
            label={t('settings.accountNumber')}
            value={draft.account}
            error={errors.account && t('settings.accountInvalid')}
            keyboardType="number-pad"
            autoCorrect={false}
            importantForAutofill="no"
            onChangeText={(text) =>
              change(
                'account',
                withPlainDigits(text)
                  .replace(/[^\d\s]/g, '')
                  .slice(0, 23),
              )
            }
          />
        </FormFields>
      </SettingsCard>
      <Box gap="space3" paddingHorizontal="pageGutter">
        <ErrorLine>{failure}</ErrorLine>
        <Button title={t('settings.saveBank')} size="lg" loading={isBusy} onPress={() => void save()} />
      </Box>
    </Box>
  );
}
