import { StyleSheet, View } from 'react-native';

import { useLayoutDimensions } from '@/theme/theme';
import { PeekStart } from '@/ui/FloatingPeek';

import { MarketPeeks } from './MarketPeeks';
import { useTradeSheetData, useTradeSheetShell } from './tradeSheetContexts';
import { TRADE_SHEET_SHARES } from './TradeSheetFrame';

const [SHARE_AT_REST, LARGEST_SHARE] = TRADE_SHEET_SHARES;

/** What floats over the order form, within the part of the sheet that is in sight at rest. */
export function TradeSheetPeeks() {
  const { market, intent, orderKind } = useTradeSheetData();
  const { parts } = useTradeSheetShell();
  const { height } = useLayoutDimensions();
  const bottom = (LARGEST_SHARE - SHARE_AT_REST) * height;
  return (
    <View style={[StyleSheet.absoluteFill, styles.layer, { bottom }]}>
      {/* Beside the quick steps: only there a small phone's form has neither a button nor a text. */}
      <PeekStart value={{ ground: parts.quantityEnd, form: `${intent} ${orderKind}` }}>
        <MarketPeeks market={market} />
      </PeekStart>
    </View>
  );
}

const styles = StyleSheet.create({ layer: { pointerEvents: 'box-none' } });
