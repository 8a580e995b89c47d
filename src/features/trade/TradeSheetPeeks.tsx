import { StyleSheet, View } from 'react-native';

import { useLayoutDimensions, useRs } from '@/theme/theme';
import { PeekStart } from '@/ui/FloatingPeek';

import { MarketPeeks } from './MarketPeeks';
import { useTradeSheetData } from './tradeSheetContexts';
import { TRADE_SHEET_SHARES } from './TradeSheetFrame';

const [SHARE_AT_REST, LARGEST_SHARE] = TRADE_SHEET_SHARES;

/** Below the top of the fields, beside the quick steps: only there a small phone has neither a button nor a text. */
const START = { limit: 208, market: 154 };

/** What floats over the order form, within the part of the sheet that is in sight at rest. */
export function TradeSheetPeeks({ fieldsTop }: { fieldsTop: number }) {
  const { market, intent, sellMode, orderKind } = useTradeSheetData();
  const rs = useRs();
  const { height } = useLayoutDimensions();
  const bottom = (LARGEST_SHARE - SHARE_AT_REST) * height;
  const hasSteps = intent === 'buy' || sellMode !== 'sell-all'; // a form without is short, and has room at its end
  return (
    <View style={[StyleSheet.absoluteFill, styles.layer, { bottom }]}>
      <PeekStart value={hasSteps ? fieldsTop + rs(START[orderKind]) : height}>
        <MarketPeeks market={market} />
      </PeekStart>
    </View>
  );
}

const styles = StyleSheet.create({ layer: { pointerEvents: 'box-none' } });
