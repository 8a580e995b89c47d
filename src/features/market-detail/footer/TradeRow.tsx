import { useTranslation } from 'react-i18next';

import { outcomeLabelOrGeneric, shortenOutcomeLabel } from '@/market/outcomes';
import type { DisplayMarket, TradeSide } from '@/market/types';
import { useRs } from '@/theme/theme';
import { TradeButton } from '@/ui/controls/TradeButton';
import { Box, Text } from '@/ui/primitives';

interface Props {
  market: DisplayMarket;
  disabled: boolean;
  onTrade: (side: TradeSide) => void;
  onHowItWorks: () => void;
}

/** Buys either side at the price it shows. */
export function TradeRow({ market, disabled, onTrade, onHowItWorks }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  const yes = shortLabel(market.yesOutcomeLabel ?? market.teamA?.name, t('common.yes'));
  const no = shortLabel(market.noOutcomeLabel ?? market.teamB?.name, t('common.no'));
  return (
    <Box style={{ gap: rs(8) }}>
      <Box flexDirection="row" style={{ gap: rs(10) }}>
        <TradeButton
          side="yes"
          size="lg"
          price={market.yesPrice}
          outcomeLabel={yes}
          disabled={disabled}
          onPress={() => onTrade('yes')}
        />
        <TradeButton
          side="no"
          size="lg"
          price={market.noPrice}
          outcomeLabel={no}
          disabled={disabled}
          onPress={() => onTrade('no')}
        />
      </Box>
      <Text variant="note" textAlign="center">
        {`${t('market.howItWorksTeaser', { yes, no })} `}
        <Text role="link" variant="noteStrong" color="textLink" onPress={onHowItWorks} style={REACH}>
          {t('market.howItWorksLink')}
        </Text>
      </Text>
    </Box>
  );
}

const REACH = { paddingVertical: 8 }; // for a finger; within a line it takes no room

const shortLabel = (label: string | null | undefined, generic: string) =>
  outcomeLabelOrGeneric(shortenOutcomeLabel(label ?? ''), generic);
