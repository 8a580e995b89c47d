/*
 * Draws the bottom row of the footer: a YES and a NO button with their prices, and below them a
 * line that teases how the market works. Both labels come from the market itself, and each button
 * is also told its neighbour's label. Nothing is bought here: a press hands the side to the
 * parent, and the link asks the parent to open the explanation.
 */
import { useTranslation } from 'react-i18next';

import { quoteSide } from '@/market/quoteSide';
import { sideLabels } from '@/market/sides';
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
  const { yes, no } = sideLabels(market, t);
  return (
    <Box style={{ gap: rs(8) }}>
      <Box flexDirection="row" style={{ gap: rs(10) }}>
        <TradeButton
          side="yes"
          size="lg"
          price={market.yesPrice}
          outcomeLabel={yes.short}
          beside={no.short}
          disabled={disabled}
          onPress={() => onTrade('yes')}
        />
        <TradeButton
          side="no"
          size="lg"
          price={market.noPrice}
          outcomeLabel={no.short}
          beside={yes.short}
          disabled={disabled}
          onPress={() => onTrade('no')}
        />
      </Box>
      <Text variant="note" textAlign="center">
        {`${t('market.howItWorksTeaser', { yes: quoteSide(yes.short), no: quoteSide(no.short) })} `}
        <Text role="link" variant="noteStrong" color="textLink" onPress={onHowItWorks} style={REACH}>
          {t('market.howItWorksLink')}
        </Text>
      </Text>
    </Box>
  );
}

/**
 * The component above reads this while it renders, which is after the module has run to its end,
 * so the constant may stand below it.
 */
const REACH = { paddingVertical: 8 }; // for a finger; within a line it takes no room
