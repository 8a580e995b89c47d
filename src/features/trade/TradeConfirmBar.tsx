import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import Animated, { FadeInUp, FadeOutDown, ReduceMotion } from 'react-native-reanimated';

import { motionEasing } from '@/theme/motion';
import { useRs } from '@/theme/theme';
import { RaisedButton } from '@/ui/buttons/RaisedButton';
import { sheetSectionEnter } from '@/ui/controls/sheetSectionEnter';
import { AlertMessage } from '@/ui/feedback/AlertMessage';
import { Text } from '@/ui/primitives';

interface Props {
  tradable: boolean;
  enough: boolean;
  sized: boolean;
  /** An order is on its way, or placed while the sheet slides away. */
  submitting: boolean;
  disclaimer: string;
  confirmLabel: string;
  insufficientHint: string;
  /** Why nothing can be ordered, where more is known than that the market is not open. */
  blockedReason?: string;
  tradeError: string | null;
  clearTradeError: () => void;
  onConfirm: () => void;
  enterDuration: number;
  reduceMotion: boolean;
}

/** The one button that places the order, with what speaks against it. */
export function TradeConfirmBar({
  tradable,
  enough,
  sized,
  submitting,
  disclaimer,
  confirmLabel,
  insufficientHint,
  blockedReason,
  tradeError,
  clearTradeError,
  onConfirm,
  enterDuration,
  reduceMotion,
}: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  // What the order has taken already is missing from the purse by now, and that is no obstacle to it.
  const isBlocked = !submitting && (!tradable || !enough || !sized);
  const obstacle = !tradable
    ? (blockedReason ?? t('trading.notTradableBody'))
    : sized && !enough
      ? insufficientHint
      : null;
  return (
    <Animated.View entering={sheetSectionEnter(6, enterDuration, reduceMotion)} style={{ gap: rs(8) }}>
      {isBlocked && obstacle && !tradeError && (
        <Text variant="caption" color="no700" textAlign="center" accessibilityLiveRegion="polite">
          {obstacle}
        </Text>
      )}
      {tradeError && (
        // Over the content above, so that the button stays under the finger.
        <View style={{ position: 'absolute', bottom: '100%', left: 0, right: 0, paddingBottom: rs(8) }}>
          <Animated.View
            role="alert"
            entering={FadeInUp.duration(enterDuration).easing(motionEasing).reduceMotion(ReduceMotion.Never)}
            exiting={FadeOutDown.duration(enterDuration)
              .easing(motionEasing)
              .reduceMotion(ReduceMotion.Never)}
          >
            <AlertMessage kind="error" numberOfLines={2} onDismiss={clearTradeError}>
              {tradeError}
            </AlertMessage>
          </Animated.View>
        </View>
      )}
      <RaisedButton
        title={confirmLabel}
        size="lg"
        disabled={isBlocked}
        loading={submitting}
        onPress={onConfirm}
      />
      <Text variant="note" textAlign="center">
        {disclaimer}
      </Text>
    </Animated.View>
  );
}
