/*
 * Shows a market's description above a short table of source, closing and opening time. Missing
 * texts are replaced here, so callers may pass null or leave a prop out.
 */
import { useTranslation } from 'react-i18next';

import { useRs } from '@/theme/theme';
import { fontFamilies } from '@/theme/typography';
import { Box, Text } from '@/ui/primitives';

interface Props {
  /**
   * The name and the opening time are left out when missing, while the other three fall back to a
   * default text. `??` replaces only null and undefined.
   */
  name?: string | null;
  description?: string | null;
  source?: string | null;
  /**
   * Both times are printed as they come and must already be formatted.
   */
  closesAt?: string | null;
  opensAt?: string | null;
}

/** What the market is about, and who decides it. */
export function MarketAbout({ name, description, source, closesAt, opensAt }: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box>
      {name && (
        <Text variant="labelStrong" fontFamily={fontFamilies.semiBold} marginBottom="space1">
          {name}
        </Text>
      )}
      <Text variant="body">{description ?? t('market.defaultDescription')}</Text>
      <Box gap="space2" style={{ marginTop: rs(14) }}>
        <InfoRow label={t('market.source')} value={source ?? t('market.officialSource')} />
        <InfoRow label={t('market.closesAt')} value={closesAt ?? 'TBD'} tabular />
        {opensAt && <InfoRow label={t('market.opensAt')} value={opensAt} tabular />}
      </Box>
    </Box>
  );
}

interface RowProps {
  label: string;
  value: string;
  tabular?: boolean;
}

/**
 * The fixed label width lines the values up in one column; a long value wraps within its own.
 */
function InfoRow({ label, value, tabular = false }: RowProps) {
  const rs = useRs();
  return (
    <Box flexDirection="row" gap="space2">
      <Text variant="caption" width={rs(90)}>
        {label}
      </Text>
      <Text variant="captionStrong" flex={1} fontVariant={tabular ? ['tabular-nums'] : undefined}>
        {value}
      </Text>
    </Box>
  );
}
