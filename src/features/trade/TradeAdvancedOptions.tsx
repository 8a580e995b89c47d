import { type ReactNode, useState } from 'react';
import { View } from 'react-native';

import { useRs } from '@/theme/theme';
import { QuickPickChip } from '@/ui/controls/QuickPickChip';
import { Box } from '@/ui/primitives';

export interface TradeAdvancedOption<Id extends string = string> {
  id: Id;
  label: string;
  /** Whether it is switched on, not whether its panel is open. */
  active: boolean;
}

interface Props<Id extends string> {
  options: readonly TradeAdvancedOption<Id>[];
  /** Draws the panel of an option. */
  renderOption: (id: Id) => ReactNode;
}

/** What an order may carry beside price and quantity, one panel at a time. */
export function TradeAdvancedOptions<Id extends string>({ options, renderOption }: Props<Id>) {
  const rs = useRs();
  const [open, setOpen] = useState(() => options.find(({ active }) => active)?.id ?? null);
  const shown = options.find(({ id }) => id === open);
  return (
    <View style={{ gap: rs(12) }}>
      <Box flexDirection="row" gap="space2">
        {options.map(({ id, label, active }) => (
          <Box key={id} flexGrow={1} flexShrink={1}>
            <QuickPickChip
              label={label}
              icon={active ? 'check' : undefined}
              selected={id === open}
              aria-expanded={id === open}
              onPress={() => setOpen(id === open ? null : id)}
            />
          </Box>
        ))}
      </Box>
      {shown && renderOption(shown.id)}
    </View>
  );
}
