import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable } from 'react-native';

import { plinkoMarketTitle } from '@/market/plinkoMarketTitle';
import type { AppPath } from '@/navigation/links';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { IconTile } from '@/ui/badges/IconTile';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, LETTER_ROOM, Text } from '@/ui/primitives';

import type { ActivityKind, ActivityTransaction } from '../activity/activityTransactions';
import { formatActivityAmount } from './activityAmount';
import { activityHref } from './activityHref';

type Look = readonly [icon: IconName, background: ColorToken, ink: ColorToken];

const LOOKS: Record<ActivityKind, Look> = {
  order_lock: ['clock', 'neutral100', 'textBody'],
  order_refund: ['markets', 'yes50', 'yes700'],
  order_unlock: ['ban', 'no50', 'no700'],
  cancel: ['ban', 'no50', 'no700'],
  deposit: ['wallet', 'yes50', 'yes700'],
  referral: ['award', 'secondary50', 'secondary600'],
  bonus_expiry: ['award', 'neutral100', 'textBody'],
  settle: ['check', 'yes50', 'yes700'],
  withdraw: ['arrowUpRt', 'neutral100', 'textBody'],
  trade_sell: ['trendingDown', 'no50', 'no700'],
  trade_buy: ['markets', 'yes50', 'yes700'],
  trade: ['markets', 'neutral100', 'textBody'],
  copy: ['users', 'yes50', 'yes700'],
  fantasy: ['trophy', 'brand50', 'brand600'],
  wallet_adjustment: ['wallet', 'neutral100', 'textBody'],
  profit_payout: ['check', 'yes50', 'yes700'],
  profit_void_reversal: ['ban', 'neutral100', 'textBody'],
  trade_void_reversal: ['ban', 'neutral100', 'textBody'],
  trade_void_refund: ['markets', 'neutral100', 'textBody'],
};

/** Money reserved for an order or released from it: the title says it all. */
const ORDER_FUNDS: ActivityKind[] = ['order_lock', 'order_refund', 'order_unlock', 'cancel'];

interface Props {
  txn: ActivityTransaction;
  onOpen: (href: AppPath) => void;
}

/** One movement of the user's money. */
export const WalletHistoryRow = memo(function WalletHistoryRow({ txn, onOpen }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const { kind, amount, neutralAmount, label, title = label, subtitle, detail, tag = '', at } = txn;
  const [icon, background, ink] = LOOKS[kind];
  const market = plinkoMarketTitle(txn.marketTitle, t);
  const secondary = market ? title : ORDER_FUNDS.includes(kind) ? '' : tag;
  const href = activityHref(txn);

  const row = (
    <Box flexDirection="row" alignItems="flex-start" gap="space3" paddingVertical="space3">
      <IconTile icon={icon} color={ink} ground={background} size={32} iconSize={15} stroke={2} />
      <Box flex={1} minWidth={0} gap="space1">
        <Text variant="labelStrong" {...LETTER_ROOM} numberOfLines={2}>
          {market ?? title}
        </Text>
        {subtitle && <Line>{subtitle}</Line>}
        <Line color="textPlaceholder">{at}</Line>
      </Box>
      <Box alignItems="flex-end" gap="space1" style={{ maxWidth: rs(150) }}>
        <Text
          variant="bodyStrong"
          color={neutralAmount ? 'textPrimary' : amount > 0 ? 'yes500' : 'no500'}
          fontVariant={['tabular-nums']}
          numberOfLines={1}
        >
          {formatActivityAmount(amount, tag, neutralAmount)}
        </Text>
        {secondary && <Line fitted>{secondary}</Line>}
        {detail && (
          <Line fitted color="textPlaceholder">
            {detail}
          </Line>
        )}
      </Box>
    </Box>
  );
  if (!href) return row;
  return (
    <Pressable role="button" onPress={() => onOpen(href)}>
      {row}
    </Pressable>
  );
});

interface LineProps {
  children: string;
  color?: ColorToken;
  /** Shrinks before it is cut. */
  fitted?: boolean;
}

const Line = ({ children, color = 'textSecondary', fitted = false }: LineProps) => (
  <Text
    variant="caption"
    color={color}
    {...LETTER_ROOM}
    numberOfLines={1}
    {...(fitted && { textAlign: 'right', adjustsFontSizeToFit: true, minimumFontScale: 0.75 })}
  >
    {children}
  </Text>
);
