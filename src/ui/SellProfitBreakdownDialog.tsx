/*
 * Draws a side panel that splits the money of sales into principal, fee and one profit figure. The
 * dialog passes everything but its visibility and closing to Breakdown, which asks one of two
 * endpoints, by orders or by market, and gives the answer to ProfitRows. There the status of the
 * profit picks the label, the amount and the note from STATES. The total at the top comes from the
 * caller in rupees, while the rows come from the answer in minor units and are divided by 100
 * before they are formatted.
 */
import { skipToken } from '@reduxjs/toolkit/query';
import { useTranslation } from 'react-i18next';
import { ScrollView } from 'react-native';

import { type SellProfit, tradingApi } from '@/api/trading';
import { useSignedInRead } from '@/api/useSignedInRead';
import type { TextKey } from '@/i18n/types';
import { formatInrAmount, formatPnlRupee } from '@/market/money';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';

import { Box, Text } from './primitives';
import { SidePanelBody } from './sheets/SidePanelBody';
import { SideSlidePanel } from './sheets/SideSlidePanel';

interface Props {
  visible: boolean;
  onClose: () => void;
  /** Rupees, as the screen behind shows them. */
  totalReturns: number;
  totalReturnsColor?: ColorToken;
  /** The sales to explain; without them, all of the market's. */
  orderIds?: string[] | null;
  marketNo?: string | null;
}

/** Where the money of a sale is: what came back at once, and the profit that waits for the market's end. */
export function SellProfitBreakdownDialog({ visible, onClose, ...sale }: Props) {
  const { t } = useTranslation();
  return (
    <SideSlidePanel visible={visible} title={t('trading.sellProfitInfoTitle')} onClose={onClose}>
      <Breakdown {...sale} />
    </SideSlidePanel>
  );
}

/** The panel draws this anew at each opening, and the figures may have moved since the last one. */
const ASK_AGAIN = { refetchOnMountOrArgChange: true };

function Breakdown({
  totalReturns,
  totalReturnsColor = 'textPrimary',
  orderIds = null,
  marketNo = null,
}: Omit<Props, 'visible' | 'onClose'>) {
  const { t } = useTranslation();
  const { getSellProfitForOrders, getSellProfitForMarket } = tradingApi.endpoints;
  // Both reads are called on every render, since hooks may not be called conditionally, and
  // skipToken keeps the one that isn't wanted from asking. An empty list of orders is skipped
  // here, and as it isn't null, the market isn't asked either.
  const ofOrders = useSignedInRead(
    getSellProfitForOrders,
    orderIds && orderIds.length > 0 ? orderIds : skipToken,
    ASK_AGAIN,
  );
  // Runs only where no list was given at all: an undefined orderIds has become null through the
  // default above. A missing or blank market number skips this read as well.
  const ofMarket = useSignedInRead(
    getSellProfitForMarket,
    orderIds === null && marketNo ? marketNo : skipToken,
    ASK_AGAIN,
  );
  // An empty list is truthy and so picks the skipped read of the orders. The figures of the whole
  // market never stand in for a sale without orders.
  const { data, fetching, error } = orderIds ? ofOrders : ofMarket;
  const profit = data?.sellProfit;

  return (
    <SidePanelBody fetching={fetching} error={error} emptyText={t('trading.sellProfitUnavailable')}>
      {profit && (
        <ScrollView style={{ flexShrink: 1 }} contentContainerStyle={{ padding: 16 }}>
          <Box testID="sell-profit-total-returns" alignItems="center">
            <Text variant="caption">{t('trading.sellProfitTotalReturns')}</Text>
            <Text variant="h2" color={totalReturnsColor} fontVariant={['tabular-nums']}>
              {formatPnlRupee(totalReturns)}
            </Text>
          </Box>
          <Box height={1} marginVertical="space3" backgroundColor="surfaceDivider" />
          <ProfitRows profit={profit} />
        </ScrollView>
      )}
    </SidePanelBody>
  );
}

interface ProfitState {
  label: TextKey;
  /**
   * Null means that the answer has no such amount; the row then shows zero.
   */
  amountMinor: (profit: SellProfit) => number | null;
  /**
   * Draws the amount in the secondary text colour. Left out, it falls back to the row's own
   * default, false.
   */
  isLost?: boolean;
  note: TextKey;
}

/**
 * Shared by the states held and none, which show the same label and amount and differ only in
 * their note. The const assertion keeps the label a literal, so that it still fits TextKey.
 */
const held = {
  label: 'trading.sellProfitHeld',
  amountMinor: ({ heldMinor }: SellProfit) => heldMinor,
} as const;

/**
 * Keyed by the status type, so a status added there won't compile until it has a label, an amount
 * and a note here.
 */
const STATES: Record<SellProfit['status'], ProfitState> = {
  held: { ...held, note: 'trading.sellProfitNoteHeld' },
  none: { ...held, note: 'trading.sellProfitNoteNone' },
  released: {
    label: 'trading.sellProfitReleased',
    amountMinor: ({ releasedMinor }) => releasedMinor,
    note: 'trading.sellProfitNoteReleased',
  },
  forfeited: {
    label: 'trading.sellProfitForfeited',
    amountMinor: ({ forfeitedMinor }) => forfeitedMinor,
    isLost: true,
    note: 'trading.sellProfitNoteForfeited',
  },
  reversed: {
    label: 'trading.sellProfitReversed',
    amountMinor: ({ reversedMinor }) => reversedMinor,
    isLost: true,
    note: 'trading.sellProfitNoteReversed',
  },
};

/**
 * 12345 becomes 123.45, and null becomes 0, so a row is drawn even where its amount is missing.
 */
const rupees = (minor: number | null) => (minor ?? 0) / 100;

function ProfitRows({ profit }: { profit: SellProfit }) {
  const { t } = useTranslation();
  const { label, amountMinor, isLost, note } = STATES[profit.status];
  return (
    <>
      <Box testID="sell-profit-rows">
        <ProfitRow label={t('trading.sellProfitPrincipal')} value={rupees(profit.principalMinor)} />
        <ProfitRow
          label={t('trading.sellProfitFee')}
          labelSuffix={profit.feeIsProjected ? t('trading.sellProfitFeeSuffix') : undefined}
          value={rupees(profit.feeMinor)}
          muted
        />
        <Box height={1} marginVertical="space1" backgroundColor="surfaceDivider" />
        <ProfitRow label={t(label)} value={rupees(amountMinor(profit))} muted={isLost} emphasis />
      </Box>
      <Box
        testID="sell-profit-note"
        marginTop="space3"
        padding="space3"
        borderRadius="md"
        backgroundColor="surfaceInput"
      >
        <Text variant="note">{t(note)}</Text>
      </Box>
    </>
  );
}

interface RowProps {
  label: string;
  labelSuffix?: string;
  /**
   * In rupees already: the row formats the value but doesn't divide it.
   */
  value: number;
  emphasis?: boolean;
  muted?: boolean;
}

function ProfitRow({ label, labelSuffix, value, emphasis = false, muted = false }: RowProps) {
  const rs = useRs();
  const variant = emphasis ? 'captionStrong' : 'caption';
  return (
    <Box flexDirection="row" justifyContent="space-between" gap="space3" style={{ paddingVertical: rs(7) }}>
      <Text variant={variant} color={muted ? 'textSecondary' : 'textBody'} flexShrink={1}>
        {label}
        {labelSuffix && <Text variant="footnote">{` ${labelSuffix}`}</Text>}
      </Text>
      <Text variant={variant} color={muted ? 'textSecondary' : 'textPrimary'} fontVariant={['tabular-nums']}>
        {formatInrAmount(value)}
      </Text>
    </Box>
  );
}
