import { View } from 'react-native';

import { useRs, useTheme } from '@/theme/theme';

/** Where the first rows of the order form will stand. Plain, since it is drawn while the sheet starts to rise. */
export function TradeFormPlaces() {
  const rs = useRs();
  const { colors, spacing } = useTheme();
  const place = { borderRadius: rs(12), backgroundColor: colors.neutral100 };
  const row = { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.space2 } as const;
  const choice = { ...place, width: rs(126), height: rs(38) };
  const side = { ...place, flex: 1, height: rs(44) };
  return (
    <View style={{ gap: rs(12), paddingHorizontal: rs(16) }}>
      <View style={row}>
        <View style={choice} />
        <View style={choice} />
      </View>
      <View style={row}>
        <View style={side} />
        <View style={side} />
      </View>
      <View style={{ ...place, height: rs(88) }} />
    </View>
  );
}
