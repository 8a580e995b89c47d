/*
 * Shows a bottom sheet with one text field and hands the tidied name to the caller's onSubmit. The
 * answer travels back through two layers: the sheet closes itself on true, then the form remembers
 * the name so that it is not sent twice. On false the sheet stays open and the same name may be
 * sent again.
 */
import { type RefObject, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { holdOnce, useIsUnderWay } from '@/api/changesUnderWay';
import { MARKET_FILTER_NAME_MAX } from '@/api/filters';
import { Button } from '@/ui/buttons/Button';
import { TextField } from '@/ui/inputs/TextField';
import { Box, Text } from '@/ui/primitives';
import { SheetHeader } from '@/ui/sheets/SheetHeader';
import { type SheetHandle, VelunBottomSheetModal } from '@/ui/sheets/VelunBottomSheetModal';

interface Props {
  mode: 'create' | 'rename';
  initialName?: string;
  title?: string;
  /** Whether the name was taken; the sheet then closes. */
  onSubmit: (name: string) => Promise<boolean>;
  onClosed?: () => void;
  ref: RefObject<SheetHandle | null>;
}

/**
 * One key for holding the request and for showing it as under way; the two calls must use the same
 * one or the button would not show its spinner.
 */
const NAMING = 'nameFilter';

const TEXTS = {
  create: { title: 'filters.createTitle', submit: 'filters.create' },
  rename: { title: 'filters.renameTitle', submit: 'filters.save' },
} as const;

/**
 * Runs of white space, line breaks included, become one space: ' Rainy  days ' gives 'Rainy days',
 * and a name of spaces alone gives an empty text.
 */
export const normalizeFilterName = (typed: string) => typed.trim().replace(/\s+/g, ' ');

/** Asks for the name of a saved filter. */
export function FilterNameSheet({ mode, initialName = '', title, onSubmit, onClosed, ref }: Props) {
  const { t } = useTranslation();
  const close = () => ref.current?.dismiss();
  return (
    <VelunBottomSheetModal ref={ref} enableDynamicSizing onDismiss={onClosed}>
      <SheetHeader
        title={title ?? t(TEXTS[mode].title)}
        onClose={close}
        closeAccessibilityLabel={t('trading.close')}
      />
      {/* The content is made anew each time the sheet opens, and so begins with the present name. */}
      <NameForm
        initialName={initialName}
        submitLabel={t(TEXTS[mode].submit)}
        onSubmit={async (name) => {
          // A rejection from onSubmit skips the closing and goes on to the form.
          const isTaken = await onSubmit(name);
          if (isTaken) close();
          return isTaken;
        }}
      />
    </VelunBottomSheetModal>
  );
}

interface FormProps {
  initialName: string;
  submitLabel: string;
  onSubmit: (name: string) => Promise<boolean>;
}

function NameForm({ initialName, submitLabel, onSubmit }: FormProps) {
  const { t } = useTranslation();
  // Read at mounting only; a later change of initialName does not replace what was typed.
  const [typed, setTyped] = useState(initialName);
  const sending = useIsUnderWay(NAMING);
  const taken = useRef<string>(undefined); // a tap on the sheet as it slides away would make a second filter
  const name = normalizeFilterName(typed);
  // Measured on the tidied name, while the field's maxLength limits the raw text, so spaces at the
  // ends use up room there.
  const valid = name.length > 0 && name.length <= MARKET_FILTER_NAME_MAX;

  const submit = async () => {
    // The keyboard's done key gets here even while the button is disabled, so validity is checked
    // again.
    if (!valid || name === taken.current) return;
    // Set only after a true answer. Being a ref, it is seen by the very next tap without waiting
    // for a new drawing.
    if (await holdOnce(NAMING, () => onSubmit(name))) taken.current = name;
  };
  return (
    <Box gap="space3" paddingTop="space4">
      <TextField
        inSheet
        autoFocus
        label={t('filters.nameLabel')}
        placeholder={t('filters.namePlaceholder')}
        defaultValue={initialName}
        maxLength={MARKET_FILTER_NAME_MAX}
        returnKeyType="done"
        onChangeText={setTyped}
        onSubmitEditing={() => void submit()}
      />
      <Text variant="caption">{t('filters.nameHint', { max: MARKET_FILTER_NAME_MAX })}</Text>
      <Button title={submitLabel} disabled={!valid} loading={sending} onPress={() => void submit()} />
    </Box>
  );
}
