/*
 * Shows the trader's commission as a large percentage, with a round badge before it and an
 * explanation beneath. The figure is made into text once and used in both places, so they agree.
 */
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { Box, Icon, Text } from '@/ui/primitives';

import { feeText } from './copyRules';

interface Props {
  /** Null while it is not known. */
  commissionBps: number | null;
  /**
   * Goes into the hint only, which names the trader beside the percentage.
   */
  leaderName: string;
}

/** What a copied trader takes of the copier's profit. */
export function LeaderCommissionBanner({ commissionBps, leaderName }: Props) {
  const { t } = useTranslation();
  // The caption's right margin of 22 keeps its text clear of the info icon, which is 18 wide and
  // positioned absolutely, so the layout leaves no room for it.
  const rs = useRs();
  const pct = feeText(commissionBps);
  // Scaled once for width, height and radius: half of the side makes the box a circle. The sign
  // inside doesn't grow with the system's font size, since the circle wouldn't grow with it.
  const badge = rs(42);
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      gap="space3"
      padding="space4"
      borderRadius="lg"
      backgroundColor="secondary50"
    >
      <Box
        width={badge}
        height={badge}
        flexShrink={0}
        alignItems="center"
        justifyContent="center"
        backgroundColor="secondary500"
        style={{ borderRadius: badge / 2 }}
      >
        <Text variant="subhead" color="textOnBrand" maxFontSizeMultiplier={1}>
          %
        </Text>
      </Box>
      <Box flex={1} gap="space1">
        <Text variant="caption" style={{ marginRight: rs(22) }}>
          {t('copy.leaderCommissionLabel')}
        </Text>
        <Text variant="subhead" color="textPrimary">
          <Text variant="subhead" color="secondary600" fontVariant={['tabular-nums']}>
            {`${pct}%`}
          </Text>
          {` ${t('copy.leaderCommissionValue')}`}
        </Text>
        <Text variant="caption">{t('copy.leaderCommissionHint', { pct, name: leaderName })}</Text>
      </Box>
      <Box position="absolute" top={rs(12)} right={rs(12)}>
        <Icon name="info" size={rs(18)} color="secondary600" />
      </Box>
    </Box>
  );
}
