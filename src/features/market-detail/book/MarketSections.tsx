/*
 * Chooses what stands in the lower part of a market's page. While trading is active it draws the
 * order book with a tab bar under it, and one panel for the chosen tab. Once trading is inactive
 * it shows a single notice, the user's orders or nothing. Most values come down as props, but the
 * orders panel reads its data, refetch and refresh state from the page's contexts, so it has to be
 * rendered inside them. The chosen tab is the one piece of state, and it is corrected on each
 * render against whether orders may be shown.
 */
import { type ComponentProps, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import type { Pair } from '@/market/shortNames';
import type { DisplayTrade } from '@/market/types';
import { voidReasonForDisplay } from '@/orders/orderFilters';
import { useRs } from '@/theme/theme';
import { ScreenState } from '@/ui/feedback/ScreenState';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import {
  useMarketDetailActions,
  useMarketDetailDataContext,
  useMarketDetailShell,
} from '../marketDetailContexts';
import { SettledOrders } from '../orders/SettledOrders';
import { YourOrdersPanel } from '../orders/YourOrdersPanel';
import { MarketAbout } from './MarketAbout';
import { MarketTradesPanel } from './MarketTradesPanel';
import { OrderBookContent } from './OrderBookContent';

/**
 * Takes in the props of the book and of the about panel, so a required prop added to either
 * becomes required here as well.
 */
interface Props extends ComponentProps<typeof OrderBookContent>, ComponentProps<typeof MarketAbout> {
  marketNo: string;
  /** As the trade keys have them: a column of the trades holds six letters. */
  shortLabels: Pair;
  showOrders: boolean;
  /**
   * This flag and the next two are looked at only when tradingInactive is true, in the order
   * suspended, closed, voided.
   */
  isClosed: boolean;
  isSuspended: boolean;
  isVoided: boolean;
  voidReason?: string | null;
  isLive?: boolean;
  trades?: readonly DisplayTrade[];
  tradeTotal?: number;
  onSellOrder?: ComponentProps<typeof YourOrdersPanel>['onSellOrder'];
}

/**
 * The order here is the order in the bar. The `as const` keeps ids and labels as literals, from
 * which TabId and the type of a tab's label are derived.
 */
const TABS = [
  { id: 'orders', label: 'market.tabOrders' },
  { id: 'trades', label: 'market.tabTrades' },
  { id: 'about', label: 'market.tabAbout' },
] as const;

type TabId = (typeof TABS)[number]['id'];

/**
 * One shared array as the default, so that missing trades keep the same reference from render to
 * render.
 */
const NO_TRADES: readonly DisplayTrade[] = [];

/** Book and tabs of a market that trades; of any other what there is to say. */
export function MarketSections(props: Props) {
  const { t } = useTranslation();
  // An active market goes this way whatever the other flags say. Below, the first flag that holds
  // wins: a market both suspended and closed reads as suspended.
  if (!props.tradingInactive) return <TradingSections {...props} />;
  if (props.isSuspended) {
    return <Notice>{t('market.marketSuspended', { defaultValue: 'The market is suspended' })}</Notice>;
  }
  // This one and the next read the same in every language.
  if (props.isClosed) return <Notice>The market is closed</Notice>;
  // The reason is passed through voidReasonForDisplay first and may come back null, in which case
  // the notice leaves that sentence out.
  if (props.isVoided) return <VoidedNotice reason={voidReasonForDisplay(props.voidReason)} />;
  // Inactive with none of the three flags: the orders stand alone, without book or tabs, and
  // without a sell handler.
  return props.showOrders ? <Orders /> : null;
}

const Notice = ({ children }: { children: string }) => (
  <Text variant="body" color="textSecondary">
    {children}
  </Text>
);

/**
 * Joins the sentences that exist with single spaces. A reason "Rain." loses its one final stop and
 * gets it back as "Reason: Rain.", while a null or empty reason is filtered out and leaves two
 * sentences.
 */
const VoidedNotice = ({ reason }: { reason: string | null }) => (
  <Box gap="space4">
    <Box height={1} backgroundColor="surfaceDivider" />
    <Notice>
      {[
        'The market is voided.',
        reason && `Reason: ${reason.replace(/\.$/, '')}.`, // some bring their own full stop
        'Your invested amount has been transferred back to your wallet.',
      ]
        .filter(Boolean)
        .join(' ')}
    </Notice>
  </Box>
);

/**
 * Serves both the orders tab and the inactive market. Only the sell handler comes from the props.
 */
function Orders({ onSellOrder }: Pick<Props, 'onSellOrder'>) {
  const data = useMarketDetailDataContext();
  const { refetch } = useMarketDetailActions();
  const { isRefreshing } = useMarketDetailShell();
  // Checked before either list, so that a failed read offers a retry instead of looking like a
  // user without orders.
  if (data.ordersError) {
    return <ScreenState loading={isRefreshing} error={data.ordersError} onRetry={refetch} />;
  }
  // The flag is read from the same context object that the list is drawn from, not from the props.
  if (data.isTradingInactive) return <SettledOrders data={data} />;
  return <YourOrdersPanel data={data} hideTitle onSellOrder={onSellOrder} />;
}

function TradingSections(props: Props) {
  const rs = useRs();
  const { showOrders, trades = NO_TRADES, tradeTotal = 0, isLive = false } = props;
  // showOrders counts here only on the first render, as the initial state is not read again. If
  // orders become available later, the user stays on the trades tab until they tap.
  const [selected, setSelected] = useState<TabId>(showOrders ? 'orders' : 'trades');
  // If orders go away while their tab is selected, trades take its place. The selection itself is
  // left alone, so the orders tab comes back when showOrders is true again.
  const shown = selected === 'orders' && !showOrders ? 'trades' : selected;
  return (
    <Box>
      <OrderBookContent
        retailBook={props.retailBook}
        yesLabel={props.yesLabel}
        noLabel={props.noLabel}
        useLiveData={props.useLiveData}
        depthLoaded={props.depthLoaded}
        tradingInactive={props.tradingInactive}
        orders={props.orders}
        outcomes={props.outcomes}
        onSelectPrice={props.onSelectPrice}
      />
      <TabBar showOrders={showOrders} shown={shown} onSelect={setSelected} />
      <Box style={{ marginTop: rs(14) }}>
        {shown === 'orders' && <Orders onSellOrder={props.onSellOrder} />}
        {shown === 'trades' && (
          <MarketTradesPanel
            marketNo={props.marketNo}
            trades={trades}
            tradeTotal={tradeTotal}
            yesLabel={props.shortLabels[0]}
            noLabel={props.shortLabels[1]}
            useLiveData={props.useLiveData}
            isLive={isLive}
            depthLoaded={props.depthLoaded}
            tradingInactive={props.tradingInactive}
          />
        )}
        {shown === 'about' && (
          <MarketAbout
            name={props.name}
            description={props.description}
            source={props.source}
            closesAt={props.closesAt}
            opensAt={props.opensAt}
          />
        )}
      </Box>
    </Box>
  );
}

interface BarProps {
  showOrders: boolean;
  /**
   * The corrected tab, not the raw selection; otherwise no tab would be marked once the orders tab
   * is hidden.
   */
  shown: TabId;
  onSelect: (tab: TabId) => void;
}

/**
 * Leaves out the orders tab under the same condition by which TradingSections falls back to
 * trades, so the two must change together.
 */
function TabBar({ showOrders, shown, onSelect }: BarProps) {
  const rs = useRs();
  return (
    <Box
      role="tablist"
      flexDirection="row"
      borderBottomWidth={1}
      borderColor="surfaceDivider"
      style={{ marginTop: rs(14) }}
    >
      {TABS.filter(({ id }) => id !== 'orders' || showOrders).map(({ id, label }) => (
        <Tab key={id} label={label} selected={id === shown} onPress={() => onSelect(id)} />
      ))}
    </Box>
  );
}

interface TabProps {
  label: (typeof TABS)[number]['label'];
  selected: boolean;
  onPress: () => void;
}

/**
 * The underline is positioned absolutely, so selecting a tab does not change the height of the
 * bar.
 */
function Tab({ label, selected, onPress }: TabProps) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Pressable
      role="tab"
      aria-selected={selected}
      hitSlop={8}
      onPress={onPress}
      style={{ flex: 1, paddingVertical: rs(8) }}
    >
      <Text
        variant="tabLabel"
        color={selected ? 'brand500' : 'textSecondary'}
        textAlign="center"
        {...LETTER_ROOM}
        numberOfLines={1}
      >
        {t(label)}
      </Text>
      {selected && (
        <Box
          position="absolute"
          left={0}
          right={0}
          bottom={-1} // over the row's own line
          borderRadius="full"
          backgroundColor="brand500"
          style={{ height: rs(2.5) }}
        />
      )}
    </Pressable>
  );
}
