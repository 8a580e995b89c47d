/*
 * Draws an affiliate's head counts and money totals as cards with a coloured icon. The two counts
 * share the first row at equal width, and each of the three sums has a row to itself. All figures
 * come straight from the account and are made into text before they reach a card, so a card knows
 * nothing of units.
 */
import { useTranslation } from 'react-i18next';

import type { AffiliateAccount } from '@/api/affiliate';
import type { ColorToken } from '@/theme/palette';
import { useRs } from '@/theme/theme';
import { IconTile } from '@/ui/badges/IconTile';
import type { IconName } from '@/ui/iconGlyphs';
import { Box, Card, Text } from '@/ui/primitives';

import { formatAffiliateMinor } from './money';

interface StatProps {
  icon: IconName;
  /**
   * Fills the ground behind the icon; the icon itself keeps one colour on all cards.
   */
  tile: ColorToken;
  label: string;
  /**
   * Finished text: counts go through String, and sums in minor units through formatAffiliateMinor.
   */
  value: string;
}

function Stat({ icon, tile, label, value }: StatProps) {
  const rs = useRs();
  // The scaled 64 is a minimum, so a label of two lines can make the card taller. The figure keeps
  // to one line and shrinks to fit, so a long sum isn't simply cut off. The zero minWidth lets the
  // text column become narrower than its content beside the fixed icon.
  return (
    <Card flex={1} flexDirection="row" alignItems="center" gap="space3" minHeight={rs(64)}>
      <IconTile icon={icon} color="textOnBrand" ground={tile} size={40} iconSize={20} radius="md" />
      {/* Beside a label of two lines the figure stands as low as its neighbour's. */}
      <Box flex={1} minWidth={0} alignSelf="stretch" justifyContent="space-between">
        <Text variant="caption" numberOfLines={2}>
          {label}
        </Text>
        <Text variant="h3" numberOfLines={1} adjustsFontSizeToFit fontVariant={['tabular-nums']}>
          {value}
        </Text>
      </Box>
    </Card>
  );
}

/** The programme in five figures. */
export function AffiliateStatCards({ mine }: { mine: AffiliateAccount }) {
  const { t } = useTranslation();
  // The inner row stretches its two cards to one height, which is why the figures inside them can
  // line up.
  return (
    <Box gap="space3">
      <Box flexDirection="row" gap="space3">
        <Stat
          icon="users"
          tile="brand500"
          label={t('profile.affiliateReferredUsers')}
          value={String(mine.referredUsers)}
        />
        <Stat
          icon="userCheck"
          tile="yes500"
          label={t('profile.affiliateActiveUsers')}
          value={String(mine.activeReferredUsers)}
        />
      </Box>
      <Stat
        icon="coins"
        tile="hype500"
        label={t('profile.affiliateTotalInvestment')}
        value={formatAffiliateMinor(mine.totalInvestmentMinor)}
      />
      <Stat
        icon="chartBars"
        tile="no500"
        label={t('profile.affiliateTotalDeposit')}
        value={formatAffiliateMinor(mine.totalDepositMinor)}
      />
      <Stat
        icon="trophy"
        tile="warning500"
        label={t('profile.affiliateTotalEarning')}
        value={formatAffiliateMinor(mine.earnedMinor)}
      />
    </Box>
  );
}
