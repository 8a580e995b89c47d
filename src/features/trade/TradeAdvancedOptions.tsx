import { memo, type ReactNode, useState } from 'react';
import { View } from 'react-native';

import { useStableCallback } from '@/core/useStableCallback';
import { useRs } from '@/theme/theme';
import { QuickPickChip } from '@/ui/controls/QuickPickChip';
import { Box } from '@/ui/primitives';

export interface TradeAdvancedOption<Id extends string = string> {
  id: Id;
  label: string;
  /** Whether this order can have it. */
  offered: boolean;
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
  const [open, setOpen] = useState(
    () => options.find(({ offered, active }) => offered && active)?.id ?? null,
  );
  const shown = options.find(({ id, offered }) => offered && id === open);
  const toggle = useStableCallback((id: string) => setOpen(id === open ? null : (id as Id)));
  return (
    <View style={{ gap: rs(12) }}>
      <Box flexDirection="row" gap="space2">
        {options.map((option) => (
          <OptionChip key={option.id} {...option} isOpen={option.id === open} onToggle={toggle} />
        ))}
      </Box>
      {shown && renderOption(shown.id)}
    </View>
  );
}

interface ChipProps extends TradeAdvancedOption {
  isOpen: boolean;
  onToggle: (id: string) => void;
}

/** One that is not offered stays drawn, so that it is back with the tap that brings it back. */
const OptionChip = memo(function OptionChip({ id, label, offered, active, isOpen, onToggle }: ChipProps) {
  return (
    <View collapsable={false} style={{ flexGrow: 1, flexShrink: 1, display: offered ? 'flex' : 'none' }}>
      <QuickPickChip
        label={label}
        icon={active ? 'check' : undefined}
        selected={isOpen}
        aria-expanded={isOpen}
        onPress={() => onToggle(id)}
      />
    </View>
  );
});
