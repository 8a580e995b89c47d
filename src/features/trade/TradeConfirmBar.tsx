import { use, useEffect, useLayoutEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import Animated, { FadeInUp, FadeOutDown, ReduceMotion } from 'react-native-reanimated';

import { useStableCallback } from '@/core/useStableCallback';
import { quoteSide } from '@/market/quoteSide';
import { motionEasing } from '@/theme/motion';
import { useRs } from '@/theme/theme';
import { RaisedButton } from '@/ui/buttons/RaisedButton';
import { sheetSectionEnter } from '@/ui/controls/sheetSectionEnter';
import { DOUBLE_TAP_MS, tellForm } from '@/ui/doubleTap';
import { AlertMessage } from '@/ui/feedback/AlertMessage';
import { Text } from '@/ui/primitives';
import { SheetLiftContext } from '@/ui/sheets/useSheetLift';
import { useDoubleTapPast } from '@/ui/useDoubleTapPast';

import { useTradeSheetData, useTradeSheetFigures, useTradeSheetShell } from './tradeSheetContexts';
import { useConfirmOrder } from './useConfirmOrder';

/** From being drawn. The button slides in after all else: for the first 300 ms nothing of it is in sight. */
const SLIDE_IN_MS = 500;

/** The one button that places the order, with what speaks against it. */
export function TradeConfirmBar() {
  const { t } = useTranslation();
  const rs = useRs();
  const { enterDuration, reduceMotion } = useTradeSheetShell();
  const { intent, sideLabel, submitting, tradeError, ...data } = useTradeSheetData();
  const { tradable, enough, sized } = data;
  const confirm = useConfirmOrder();
  const { lift } = use(SheetLiftContext);
  // What the order has taken already is missing from the purse by now, and that is no obstacle to it.
  const isBlocked = !submitting && !(tradable && enough && sized);
  // The tap that put a number back into its field, or was refused at once, must order nothing with its second half.
  const isAwake = useDoubleTapPast(!submitting && !isBlocked, DOUBLE_TAP_MS);
  // Nor may a tap that was aimed at the screen, as at "No" beside the "Yes" that has opened the sheet. The time runs from
  // the layout: cheap phones come to other effects so late that practised traders would lose their first press.
  const [isIn, setIsIn] = useState(reduceMotion);
  useLayoutEffect(() => {
    tellForm();
    const timer = setTimeout(() => setIsIn(true), SLIDE_IN_MS);
    return () => clearTimeout(timer);
  }, []);
  const quoted = quoteSide(sideLabel.short);
  // Screen readers pass over the marks.
  const shares = quoted === sideLabel.short ? quoted : `${quoted} ${t('trading.shares')}`;
  const title = t(intent === 'sell' ? 'trading.sellCta' : 'trading.trade', { label: shares });
  return (
    <Animated.View
      entering={sheetSectionEnter(6, enterDuration, reduceMotion)}
      style={{ gap: rs(8), marginTop: lift }}
    >
      {isBlocked && !tradeError && <Obstacle />}
      {tradeError && <TradeError onDismiss={data.clearTradeError}>{tradeError}</TradeError>}
      <RaisedButton
        title={title}
        size="lg"
        disabled={isBlocked}
        readOnly={!isBlocked && !(isAwake && isIn)}
        loading={submitting}
        onPress={confirm}
      />
      <Disclaimer />
    </Animated.View>
  );
}

/** Over the end of the content, which moves up from below it: the button stays under the finger, the fields in sight. */
function TradeError({ children, onDismiss }: { children: string; onDismiss: () => void }) {
  const rs = useRs();
  const { enterDuration } = useTradeSheetShell();
  const { tradeErrorKind = 'error' } = useTradeSheetData();
  const { setLift } = use(SheetLiftContext);
  const settle = useStableCallback(() => setLift(0));
  useEffect(() => settle, [settle]);
  return (
    <View
      onLayout={({ nativeEvent }) => setLift(nativeEvent.layout.height)}
      style={{ position: 'absolute', bottom: '100%', left: 0, right: 0, paddingBottom: rs(8) }}
    >
      <Animated.View
        role="alert"
        entering={FadeInUp.duration(enterDuration).easing(motionEasing).reduceMotion(ReduceMotion.Never)}
        exiting={FadeOutDown.duration(enterDuration).easing(motionEasing).reduceMotion(ReduceMotion.Never)}
      >
        <AlertMessage kind={tradeErrorKind} numberOfLines={2} onDismiss={onDismiss}>
          {children}
        </AlertMessage>
      </Animated.View>
    </View>
  );
}

const Disclaimer = () => (
  <Text variant="note" textAlign="center">
    {useTradeSheetFigures().disclaimer}
  </Text>
);

/** Why nothing can be ordered. An order without a size speaks for itself. */
function Obstacle() {
  const { t } = useTranslation();
  const { tradable, whyNoOrder, enough, sized, intent, hardBlocked } = useTradeSheetData();
  const closed = hardBlocked
    ? t('trading.riskHardBlockNotice')
    : t(whyNoOrder === 'unknown' ? 'trading.marketInfoUnavailable' : 'trading.notTradableBody');
  const short = t(intent === 'sell' ? 'trading.insufficientSharesHint' : 'trading.insufficientBalanceHint');
  const reason = !tradable ? closed : sized && !enough ? short : null;
  return (
    reason && (
      <Text variant="caption" color="no700" textAlign="center" accessibilityLiveRegion="polite">
        {reason}
      </Text>
    )
  );
}
