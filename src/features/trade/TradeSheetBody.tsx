/*
 * Puts the order form together: notices, fields and confirm bar in one frame, with the peeks
 * beside that frame so that they don't scroll with it. The sections take their data from the trade
 * sheet's contexts and so must be drawn under TradeSheetProvider. Only the place of the fields
 * passes through here, from their layout to the peeks.
 */
import { router } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';

import { ACCOUNT_SAFETY_HREF } from '@/navigation/links';
import { useRs } from '@/theme/theme';
import { AlertMessage } from '@/ui/feedback/AlertMessage';
import { FormFields } from '@/ui/inputs/formLock';

import { TradeConfirmBar } from './TradeConfirmBar';
import { TradeOptions } from './TradeOptions';
import { TradeOrderForm } from './TradeOrderForm';
import { useTradeSheetData, useTradeSheetShell } from './tradeSheetContexts';
import { TradeSheetFrame } from './TradeSheetFrame';
import { TradeSheetHeader } from './TradeSheetHeader';
import { TradeSheetPeeks } from './TradeSheetPeeks';

/** The order form. Each section reads what it shows, so that a price tick draws only what names the price. */
export function TradeSheetBody() {
  // Stays 0 until the first layout, and is measured within the frame's content, below any notices.
  const [fieldsTop, setFieldsTop] = useState(0);
  return (
    <>
      <TradeSheetFrame>
        <TradeNotices />
        <OrderFields onTop={setFieldsTop}>
          <TradeSheetHeader />
          <TradeOrderForm />
          <TradeOptions />
        </OrderFields>
        <TradeConfirmBar />
      </TradeSheetFrame>
      <TradeSheetPeeks fieldsTop={fieldsTop} />
    </>
  );
}

/**
 * Reads the sending state here and not in TradeSheetBody. When it changes, the children are still
 * the same elements, so React needn't draw the sections again on this account.
 */
function OrderFields({ onTop, children }: { onTop: (y: number) => void; children: ReactNode }) {
  const rs = useRs();
  return (
    <FormFields
      isSending={useTradeSheetData().submitting}
      onLayout={({ nativeEvent }) => onTop(nativeEvent.layout.y)}
      style={{ gap: rs(16) }}
    >
      {children}
    </FormFields>
  );
}

/**
 * Both notices can stand at once, and with neither flag set nothing is drawn.
 */
function TradeNotices() {
  const { t } = useTranslation();
  const { riskAffectsTrading, hardBlocked, bonusUsable } = useTradeSheetData();
  return (
    <>
      {riskAffectsTrading && <RiskNotice hardBlocked={hardBlocked} />}
      {bonusUsable && <AlertMessage kind="success">{t('trading.bonusAllowed')}</AlertMessage>}
    </>
  );
}

function RiskNotice({ hardBlocked }: { hardBlocked: boolean }) {
  const { t } = useTranslation();
  const { onClose } = useTradeSheetShell();
  // Closes the sheet before the page is pushed, so that it doesn't stay open over the details.
  const openDetails = () => {
    onClose();
    router.push(ACCOUNT_SAFETY_HREF);
  };
  return (
    <AlertMessage
      kind={hardBlocked ? 'error' : 'warning'}
      actionLabel={t('trading.riskDetailsAction')}
      onAction={openDetails}
    >
      {t(hardBlocked ? 'trading.riskHardBlockNotice' : 'trading.riskAffectsTradingNotice')}
    </AlertMessage>
  );
}
