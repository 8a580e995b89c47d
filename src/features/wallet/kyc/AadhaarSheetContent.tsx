/*
 * Draws the sheet in which the user types a twelve-digit number. The state holds the digits alone:
 * spaces are put in for display and go out again with each change, so `onSubmit` gets none. The
 * sheet hands the number over and leaves it to the parent to close.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { useRs } from '@/theme/theme';
import { IconTile } from '@/ui/badges/IconTile';
import { Button } from '@/ui/buttons/Button';
import { Reach } from '@/ui/buttons/Reach';
import { TextField } from '@/ui/inputs/TextField';
import { digitsOf } from '@/ui/inputs/typedNumber';
import { Box, Icon, LETTER_ROOM, Text } from '@/ui/primitives';

interface Props {
  /**
   * Called by the header's close button alone; a submit doesn't call it.
   */
  onClose: () => void;
  onSubmit: (digits: string) => void;
}

/**
 * The cut in `readDigits` and the check on the button share this, so a longer number is never held
 * and a shorter one can't be submitted.
 */
const LENGTH = 12;

/** Also of a number that is pasted with dashes, or with more behind it. */
const readDigits = (text: string) => digitsOf(text).slice(0, LENGTH);
/**
 * A space needs one more digit behind the four, so none is left at the end: 1234 stays as it is,
 * and 12345 becomes 1234 5.
 */
const inFours = (digits: string) => digits.replace(/(\d{4})(?=\d)/g, '$1 ');

export function AadhaarSheetContent({ onClose, onSubmit }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const [digits, setDigits] = useState('');
  return (
    <Box gap="space4" paddingTop="space2">
      <Header onClose={onClose} />
      <TextField
        inSheet
        label={t('kyc.aadhaarNumber')}
        value={inFours(digits)}
        onChangeText={(text) => setDigits(readDigits(text))}
        keyboardType="number-pad"
        autoComplete="off"
        placeholder="0000 0000 0000"
        borderColor={digits ? 'secondary600' : undefined}
      />
      <Box flexDirection="row" gap="space3" padding="space3" borderRadius="md" backgroundColor="warning50">
        <Icon name="info" size={rs(18)} color="warning700" />
        <Text variant="caption" flex={1} color="warning700">
          {t('kyc.aadhaarNotice')}
        </Text>
      </Box>
      <Button
        title={t('common.continue')}
        size="lg"
        disabled={digits.length < LENGTH}
        onPress={() => onSubmit(digits)}
      />
    </Box>
  );
}

/**
 * The 2 of 3 is written out here and doesn't follow the list in `getKycSteps`, so a change of the
 * steps there needs one here too.
 */
function Header({ onClose }: Pick<Props, 'onClose'>) {
  const { t } = useTranslation();
  return (
    <Box flexDirection="row" alignItems="center" gap="space3">
      <IconTile
        icon="profile"
        color="secondary600"
        ground="secondary50"
        size={40}
        iconSize={20}
        radius="md"
      />
      <Box flex={1} minWidth={0}>
        <Text variant="caption" color="textSecondary">
          {t('kyc.stepProgress', { current: 2, total: 3 })}
        </Text>
        <Text variant="cardTitle" role="heading" {...LETTER_ROOM}>
          {t('kyc.aadhaarVerification')}
        </Text>
      </Box>
      <Pressable role="button" aria-label={t('common.closeSheet')} hitSlop={8} onPress={onClose}>
        <Reach />
        <IconTile icon="close" color="textBody" ground="neutral100" size={32} iconSize={16} />
      </Pressable>
    </Box>
  );
}
