/*
 * Offers one term of copying, the share or the cap, as chips with ready values and a field for
 * another. It keeps no state: a press or a typed text becomes a new `Choice` that goes to
 * `onChange` and comes back as `choice`. `LOOKS` gives each kind its presets, labels and way of
 * writing a value.
 */
import { useTranslation } from 'react-i18next';

import { formatMinorToRupees } from '@/market/money';
import { QuickPickChip } from '@/ui/controls/QuickPickChip';
import { TextField } from '@/ui/inputs/TextField';
import { Box, Text } from '@/ui/primitives';

import { percentFromBps } from './copyRules';
import { CAP, type Choice, MIRROR, pickReady, typeOwn } from './termChoice';

const LOOKS = {
  mirror: {
    term: MIRROR,
    label: 'copy.mirrorLabel',
    own: 'copy.mirrorCustom',
    write: (bps: number) => `${percentFromBps(bps)}%`,
  },
  cap: {
    term: CAP,
    label: 'copy.maxLabel',
    own: 'copy.maxCustom',
    write: (minor: number) => `₹${formatMinorToRupees(minor)}`,
  },
} as const;

interface Props {
  kind: keyof typeof LOOKS;
  /**
   * A `text` that isn't empty means an own value: no chip is then selected, even if the number
   * typed equals a preset.
   */
  choice: Choice;
  onChange: (choice: Choice) => void;
}

/** A few ready values, and a field for one's own. */
export function TermChoice({ kind, choice, onChange }: Props) {
  const { t } = useTranslation();
  const { term, label, own, write } = LOOKS[kind];
  return (
    <Box gap="space3">
      <Text variant="labelStrong">{t(label)}</Text>
      <Box flexDirection="row" flexWrap="wrap" gap="space2">
        {term.presets.map((value) => (
          <QuickPickChip
            key={value}
            label={write(value)}
            selected={choice.text === '' && choice.value === value}
            onPress={() => onChange(pickReady(value))}
          />
        ))}
      </Box>
      <TextField
        inSheet
        label={t(own)}
        value={choice.text}
        onChangeText={(text) => onChange(typeOwn(term, choice, text))}
        keyboardType="decimal-pad"
        inputMode="decimal"
        returnKeyType="done"
        autoComplete="off"
        maxLength={12}
        aria-invalid={!choice.isGood}
        borderColor={choice.isGood ? undefined : 'no500'}
      />
    </Box>
  );
}
