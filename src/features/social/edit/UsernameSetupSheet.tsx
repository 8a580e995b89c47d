/*
 * Shows a bottom sheet that asks for a username and goes on once it is stored. The parent opens it
 * through the ref; the sheet notes whether it is open, and the form inside keeps the text and
 * sends it. After a successful save the form calls back, and the sheet closes and tells the parent
 * only if it is still open. A failed save leaves the form standing with its text and a message.
 */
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
import { lockWhile } from '@/ui/inputs/formLock';
import { TextField } from '@/ui/inputs/TextField';
import { withPlainDigits } from '@/ui/inputs/typedNumber';
import { useFormFailure } from '@/ui/inputs/useFormFailure';
import { Box, Text } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

interface Props {
  onSaved: () => void;
  ref?: Ref<SheetHandle>;
}

/** Asks for the username without which nobody enters a contest. */
export function UsernameSetupSheet({ onSaved, ref }: Props) {
  const { t } = useTranslation();
  const sheet = useRef<SheetHandle>(null);
  // A ref and not state: the save callback must read the value of the moment the answer arrives,
  // not the one from the render in which the button was pressed.
  const isOpen = useRef(false);
  const close = () => sheet.current?.dismiss();
  // The parent gets this wrapper and not the inner handle, as present has to set isOpen too.
  // Opened past it, a finished save would be ignored.
  useImperativeHandle(ref, () => ({
    present() {
      isOpen.current = true;
      sheet.current?.present();
    },
    dismiss: close,
  }));
  return (
    <VelunBottomSheetModal ref={sheet} enableDynamicSizing onDismiss={() => void (isOpen.current = false)}>
      <SheetHeader
        title={t('fantasy.usernameSheetTitle')}
        onClose={close}
        closeAccessibilityLabel={t('trading.close')}
      />
      {/* Made anew, and so empty, each time the sheet opens. */}
      <UsernameForm
        onSaved={() => {
          // Closed meanwhile, and not opened again: the user no longer wants to go on.
          if (!isOpen.current) return;
          // Closes first, so that whatever onSaved opens or navigates to doesn't start beneath
          // this sheet.
          close();
          onSaved();
        }}
      />
    </VelunBottomSheetModal>
  );
}

/**
 * Keeps the raw text and derives the rest from it on each render: the cleaned name is shown and
 * sent, while the issue is found in the raw text, where a forbidden character can still be seen.
 */
function UsernameForm({ onSaved }: Pick<Props, 'onSaved'>) {
  const { t } = useTranslation();
  const { mutateOnce, isPending: saving } = usePatchMeProfile();
  const [typed, setTyped] = useState('');
  const username = sanitizeUsernameInput(typed);
  const { failure, setFailure, tellFailure } = useFormFailure(t('fantasy.usernameSheetTitle'));
  const issue = typedUsernameIssueKey(typed);

  const save = async () => {
    // The keyboard's done key gets here without the button and its disabled state, so completeness
    // is checked again. No promise means that nothing was sent, and then an earlier failure stays
    // in sight.
    const sent = isUsernameComplete(username) ? mutateOnce({ username }) : null;
    if (!sent) return;
    setFailure(null);
    try {
      await sent;
      onSaved();
    } catch (error) {
      // Errors known from the username rules get their own text, such as that of a name already
      // taken; others get the general one.
      const known = usernameApiErrorKey(error);
      tellFailure(known ? t(known) : getErrorMessage(error));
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
        error={failure ?? (issue && t(issue, { max: USERNAME_MAX_LENGTH }))}
        value={username}
        onChangeText={lockWhile(saving)((text: string) => {
          setTyped(withPlainDigits(text));
          setFailure(null);
        })}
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
