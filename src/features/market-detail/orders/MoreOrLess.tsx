import { useTranslation } from 'react-i18next';

import { Button } from '@/ui/buttons/Button';
import { Box } from '@/ui/primitives';

/** How many orders a list shows at first, and how many more at each press. */
export const ORDERS_AT_ONCE = 5;

interface Props {
  /** How many there are, and how many of them may show. */
  count: number;
  most: number;
  onChange: (most: number) => void;
}

export function MoreOrLess({ count, most, onChange }: Props) {
  const { t } = useTranslation();
  return (
    <Box flexDirection="row" justifyContent="center" gap="space3">
      {count > most && (
        <Button
          title={t('common.loadMore')}
          size="sm"
          variant="ghost"
          onPress={() => onChange(most + ORDERS_AT_ONCE)}
        />
      )}
      {Math.min(count, most) > ORDERS_AT_ONCE && (
        <Button
          title={t('common.showLess')}
          size="sm"
          variant="ghost"
          onPress={() => onChange(ORDERS_AT_ONCE)}
        />
      )}
    </Box>
  );
}
