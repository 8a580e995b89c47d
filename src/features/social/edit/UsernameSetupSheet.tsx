import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import {
  isUsernameComplete,
  sanitizeUsernameInput,
  typedUsernameIssueKey,
  USERNAME_MAX_LENGTH,
  usernameApiErrorKey,
} from '@/api/username';
import { usePatchMeProfile } from '@/api/usePatchMeProfile';
import { getErrorMessage } from '@/core/errors';
import { Button } from '@/ui/buttons/Button';
import { TextField } from '@/ui/inputs/TextField';
import { Box, Text } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

interface Props {
  onSaved: () => void;
  ref?: Ref<Pick<SheetHandle, 'present' | 'dismiss'>>;
}

/** Asks for the username without which nobody enters a contest. */
export function UsernameSetupSheet({ onSaved, ref }: Props) {
  const { t } = useTranslation();
  const sheet = useRef<SheetHandle>(null);
  const isOpen = useRef(false);
  const close = () => sheet.current?.dismiss();
  useImperativeHandle(ref, () => ({
    present: () => {
      isOpen.current = true;
      sheet.current?.present();
    },
    dismiss: close,
  }));
  return (
    <VelunBottomSheetModal
      ref={sheet}
      enableDynamicSizing
      onDismiss={() => {
        isOpen.current = false;
      }}
    >
      <SheetHeader
        title={t('fantasy.usernameSheetTitle')}
        onClose={close}
        closeAccessibilityLabel={t('trading.close')}
      />
      {/* Made anew, and so empty, each time the sheet opens. */}
      <UsernameForm
        onSaved={() => {
          if (!isOpen.current) return; // closed while it was being saved: the user no longer wants to go on
          close();
          onSaved();
        }}
      />
    </VelunBottomSheetModal>
  );
}

function UsernameForm({ onSaved }: { onSaved: () => void }) {
  const { t } = useTranslation();
  const { mutateAsync, isPending: saving, isUnderWay } = usePatchMeProfile();
  const [username, setUsername] = useState('');
  const [serverError, setServerError] = useState<string | null>(null);
  const issue = typedUsernameIssueKey(username);

  const save = async () => {
    if (!isUsernameComplete(username) || isUnderWay()) return;
    setServerError(null);
    try {
      await mutateAsync({ username });
      onSaved();
    } catch (failure) {
      const known = usernameApiErrorKey(failure);
      setServerError(known ? t(known) : getErrorMessage(failure));
    }
  };
  return (
    <Box gap="space3" paddingTop="space4">
      <Text variant="body">{t('fantasy.usernameSheetBody')}</Text>
      <TextField
        inSheet
        autoFocus
        label={t('profile.usernameLabel')}
        placeholder={t('profile.usernamePlaceholder')}
        error={serverError ?? (issue && t(issue, { max: USERNAME_MAX_LENGTH }))}
        value={username}
        onChangeText={(text) => {
          setUsername(sanitizeUsernameInput(text));
          setServerError(null);
        }}
        maxLength={USERNAME_MAX_LENGTH}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="username"
        returnKeyType="done"
        onSubmitEditing={() => void save()}
      />
      <Text variant="caption">{t('profile.usernameRules')}</Text>
      <Button
        title={t('fantasy.usernameSheetCta')}
        disabled={!isUsernameComplete(username)}
        loading={saving}
        onPress={() => void save()}
      />
    </Box>
  );
}
