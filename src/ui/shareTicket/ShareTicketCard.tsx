import { type Ref, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Image, type View } from 'react-native';

import { formatInrAmount, formatSignedRupee } from '@/market/money';
import { outcomeLabelOrGeneric } from '@/market/outcomes';
import { quoteSide } from '@/market/quoteSide';
import { colorWithAlpha } from '@/theme/colorWithAlpha';
import type { ColorToken } from '@/theme/palette';
import { useRs, useTheme } from '@/theme/theme';
import { tradeActionColorKey } from '@/theme/variants';

import { Box, LETTER_ROOM, Text } from '../primitives';
import { formatBoughtAt, type ShareTicket } from './shareTicket';

interface Props {
  ticket: ShareTicket;
  /** The view to make a picture of. */
  ref?: Ref<View>;
}

/** A position as a paper ticket. */
export function ShareTicketCard({ ticket, ref }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const rs = useRs();
  const { title, side, sideLabel, invested, returns, handle } = ticket;
  const name = side === 'mixed' ? sideLabel : outcomeLabelOrGeneric(sideLabel, t(`common.${side}`));
  const picture = ticket.imageUrl?.trim() || null;
  const [failed, setFailed] = useState<string | null>(null);
  const boughtAt = formatBoughtAt(ticket.boughtAt);
  const gutter = { paddingHorizontal: rs(16) };
  return (
    // Android leaves out views that only lay out others, and there would be nothing to capture.
    <Box ref={ref} collapsable={false} borderRadius="xl" backgroundColor="secondary600" padding="space3">
      <Box borderRadius="lg" backgroundColor="surfaceCard" style={{ paddingVertical: rs(16) }}>
        <Box flexDirection="row" alignItems="center" gap="space3" style={gutter}>
          {picture && picture !== failed && (
            // Not the app's usual picture kit: on Android its pictures can't be drawn into another one.
            <Image
              source={{ uri: picture }}
              onError={() => setFailed(picture)}
              resizeMode="cover"
              style={{ width: rs(40), height: rs(40), borderRadius: rs(8) }}
            />
          )}
          <Text variant="bodyStrong" color="textPrimary" flex={1} {...LETTER_ROOM} numberOfLines={3}>
            {title}
          </Text>
        </Box>
        <Perforation />
        <Text
          variant="h2"
          color={tradeActionColorKey(side === 'no' ? 'no' : 'yes', 'label700')}
          textAlign="center"
          {...LETTER_ROOM}
          numberOfLines={1}
          marginHorizontal="space4"
        >
          {t('portfolio.shareBought', { side: quoteSide(name) })}
        </Text>
        <Box gap="space1" marginTop="space3" style={gutter}>
          <MoneyRow label={t('portfolio.shareCost')} value={formatInrAmount(invested)} color="textPrimary" />
          {returns !== null && (
            <MoneyRow
              label={t('portfolio.shareReturns')}
              value={formatSignedRupee(returns).text}
              color={tradeActionColorKey('yes', 'label700')}
              isLarge
            />
          )}
        </Box>
        {boughtAt !== '' && (
          <Text variant="footnote" textAlign="center" marginTop="space3" style={gutter}>
            {t('portfolio.shareBoughtAt', { when: boughtAt })}
          </Text>
        )}
      </Box>
      {handle && (
        <Box
          alignSelf="center"
          maxWidth="100%"
          marginTop="space3"
          paddingHorizontal="space3"
          paddingVertical="space1"
          borderRadius="full"
          style={{ backgroundColor: colorWithAlpha(colors.shadowBase, 0.85) }}
        >
          <Text variant="labelStrong" style={{ color: '#FFFFFF' }} numberOfLines={1}>
            {handle}
          </Text>
        </Box>
      )}
    </Box>
  );
}

const DASHES = Array.from({ length: 26 }, (_, index) => index);

/** Where the ticket would be torn, with half a hole at each end. */
function Perforation() {
  const rs = useRs();
  const radius = rs(9);
  const hole = { position: 'absolute', width: radius * 2, height: radius * 2, borderRadius: radius } as const;
  return (
    <Box flexDirection="row" alignItems="center" height={radius * 2} style={{ marginVertical: rs(10) }}>
      <Box flex={1} flexDirection="row" style={{ gap: 4, marginHorizontal: radius + 4 }}>
        {DASHES.map((dash) => (
          <Box key={dash} flex={1} height={2} backgroundColor="borderDefault" />
        ))}
      </Box>
      <Box backgroundColor="secondary600" style={[hole, { left: -radius }]} />
      <Box backgroundColor="secondary600" style={[hole, { right: -radius }]} />
    </Box>
  );
}

interface MoneyRowProps {
  label: string;
  value: string;
  color: ColorToken;
  isLarge?: boolean;
}

function MoneyRow({ label, value, color, isLarge = false }: MoneyRowProps) {
  return (
    <Box flexDirection="row" alignItems="center" justifyContent="space-between" gap="space3">
      <Text variant="caption">{label}</Text>
      <Text variant={isLarge ? 'h3' : 'labelStrong'} color={color} fontVariant={['tabular-nums']}>
        {value}
      </Text>
    </Box>
  );
}
