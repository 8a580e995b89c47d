/*
 * Shows a sheet with the affiliate's present code ready to edit and sends a changed one to the
 * server. The text passes two local checks, different from the present code and well formed,
 * before a request starts. Success shows a toast and then closes the sheet through the handle the
 * parent passed in. A failure leaves the sheet open with the typed text, so the user can try
 * another code.
 */
import { type RefObject, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { useChangeAffiliateCode } from '@/api/useAffiliate';
import { isValidAffiliateCode } from '@/auth/referralCodes';
import { ApiError, getErrorMessage } from '@/core/errors';
import { useToast } from '@/core/show';
import { Button } from '@/ui/buttons/Button';
import { lockWhile } from '@/ui/inputs/formLock';
import { TextField } from '@/ui/inputs/TextField';
import { useFormFailure } from '@/ui/inputs/useFormFailure';
import { Box, Text } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

/**
 * Caps what can be typed into the field; isValidAffiliateCode still judges the trimmed text on
 * save.
 */
const LONGEST_CODE = 24;

interface Props {
  currentCode: string;
  /**
   * Must be a ref object and not a callback ref, since close reads ref.current from the same ref
   * the modal fills.
   */
  ref: RefObject<SheetHandle | null>;
}

/** Changes the affiliate's code, which can be done once. */
export function AffiliateCodeSheet({ currentCode, ref }: Props) {
  const { t } = useTranslation();
  const close = () => ref.current?.dismiss();
  return (
    <VelunBottomSheetModal
      ref={ref}
      enableDynamicSizing
      header={
        <SheetHeader
          title={t('profile.affiliateEditCode')}
          closeAccessibilityLabel={t('trading.close')}
          onClose={close}
        />
      }
    >
      <CodeForm currentCode={currentCode} onDone={close} />
    </VelunBottomSheetModal>
  );
}

function CodeForm({ currentCode, onDone }: { currentCode: string; onDone: () => void }) {
  const { t } = useTranslation();
  const toast = useToast();
  const { mutateOnce, isPending } = useChangeAffiliateCode();
  // The present code is only the starting text: a later change of currentCode doesn't replace what
  // stands in the field, though the comparison in save uses the new one.
  const [code, setCode] = useState(currentCode);
  const form = useFormFailure(t('profile.affiliateEditCode'));
  const { failure: error, setFailure: setError, tellFailure } = form;

  // Status 409 means the code is taken, 403 that the one change has been used. Anything else,
  // including a failure that is no ApiError and so counts as 0, gets the general message.
  const refusal = (failure: unknown) => {
    const status = failure instanceof ApiError ? failure.status : 0;
    if (status === 409) return t('profile.referSlugTaken');
    return status === 403 ? t('profile.affiliateCodeChangedInfo') : getErrorMessage(failure);
  };
  async function save() {
    const wanted = code.trim();
    // Case is ignored, so with "asha24" in use, " Asha24 " is trimmed and refused here without
    // spending a request.
    if (wanted.toLowerCase() === currentCode.toLowerCase()) {
      setError(t('profile.affiliateCodeSame'));
      return;
    }
    if (!isValidAffiliateCode(wanted)) {
      setError(t('profile.affiliateCodeInvalid'));
      return;
    }
    // A falsy result leaves nothing to await, so save ends without toast, error or closing.
    const changing = mutateOnce(wanted);
    if (!changing) return;
    try {
      await changing;
      toast.show(t('profile.affiliateCodeSaved'), 'success');
      onDone();
    } catch (failure) {
      tellFailure(refusal(failure));
    }
  }
  return (
    <Box gap="space3" paddingTop="space3">
      <Box padding="space3" borderRadius="md" backgroundColor="warning50">
        <Text variant="caption" color="warning700">
          {t('profile.affiliateCodeOnceInfo')}
        </Text>
      </Box>
      <TextField
        inSheet
        autoFocus
        label={t('profile.affiliateCode')}
        value={code}
        error={error}
        maxLength={LONGEST_CODE}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="done"
        onChangeText={lockWhile(isPending)((text: string) => {
          // Clearing the error on each accepted edit also brings back the hint, which is drawn
          // only while error is null.
          setCode(text);
          setError(null);
        })}
        onSubmitEditing={() => void save()}
      />
      {error === null && <Text variant="caption">{t('profile.affiliateCodeHint')}</Text>}
      <Text variant="caption">{t('profile.affiliateCodeOldLink', { code: currentCode })}</Text>
      <Button title={t('profile.affiliateCodeSave')} loading={isPending} onPress={() => void save()} />
    </Box>
  );
}
