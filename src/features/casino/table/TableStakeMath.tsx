/*
 * Explains to the user how a stake turns into whole shares, a charge and a payout, first as
 * general rules and then with the chosen amount. TableStakeMath lays out the rules and notes, and
 * Example calculates the same rows with real figures. Its numbers come from sizeStake and
 * payoutMultipleLabel, so what is shown here follows those helpers. MathCard and MathRow only do
 * the layout.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';

import { sizeStake } from '@/market/betCodes';
import { CONTRACT_FACE_INR, rupeesToMinor } from '@/market/money';
import type { TradeSide } from '@/market/types';
import { useRs } from '@/theme/theme';
import { Box, Icon, Text } from '@/ui/primitives';

import { payoutMultipleLabel } from '../bets/houseAsk';
import { formatDiceRupees } from '../bets/tableMoney';

/**
 * Worked out once when the module loads and passed to the texts that name the face value.
 */
const FACE = { face: formatDiceRupees(CONTRACT_FACE_INR) };
/**
 * Ends of translation keys under casino.stakeMath, in the order shown. A new note needs a text of
 * that name.
 */
const NOTES = ['wholeShares', 'maxWin', 'eachTap', 'livePrice'] as const;

interface Props {
  /** Rupees. */
  stake: number;
  /**
   * In rupees for one share, as it is turned into paise the same way as the stake.
   */
  examplePrice: number;
  /** The side that the example buys. */
  exampleTrade: string;
}

/** How an amount becomes shares, a cost and a payout, worked through with what the user has chosen. */
export function TableStakeMath(example: Props) {
  const { t } = useTranslation();
  const rs = useRs();
  return (
    <Box gap="space3">
      <Box flexDirection="row" alignItems="center" gap="space2">
        <Icon name="handCoins" size={rs(16)} stroke={2} color="textPrimary" />
        <Text variant="bodyStrong" role="heading" flexShrink={1}>
          {t('casino.stakeMath.title')}
        </Text>
      </Box>
      <Text variant="bodySm">{t('casino.stakeMath.intro', FACE)}</Text>
      <MathCard>
        <MathRow label={t('casino.stakeMath.sharesLabel')} value={t('casino.stakeMath.sharesRule')} />
        <MathRow label={t('casino.stakeMath.chargedLabel')} value={t('casino.stakeMath.chargedRule')} />
        <MathRow label={t('casino.stakeMath.keptLabel')} value={t('casino.stakeMath.keptRule')} />
        <MathRow label={t('casino.stakeMath.winLabel')} value={t('casino.stakeMath.winRule', FACE)} />
        <MathRow label={t('casino.stakeMath.loseLabel')} value={t('casino.stakeMath.loseRule')} />
        <MathRow
          label={t('casino.stakeMath.multipleLabel')}
          value={t('casino.stakeMath.multipleRule', FACE)}
        />
      </MathCard>
      <Example {...example} />
      {NOTES.map((note) => (
        <Text key={note} variant="bodySm">
          {`• ${t(`casino.stakeMath.${note}`, FACE)}`}
        </Text>
      ))}
      <Text variant="caption">{t('casino.stakeMath.commission')}</Text>
    </Box>
  );
}

/**
 * Draws nothing when the stake can't be sized at that price or there is no multiple to show; the
 * general rules around it stay.
 */
function Example({ stake, examplePrice, exampleTrade }: Props) {
  const { t } = useTranslation();
  const sized = sizeStake(stake, examplePrice);
  const multiple = payoutMultipleLabel(examplePrice);
  if (!sized || !multiple) return null;
  const { shares, cost, payout } = sized;
  // Differences are taken in paise, where they are whole numbers, and not in rupees with decimals.
  // The cast is needed because map forgets that three go in and three come out.
  const [stakeMinor, priceMinor, costMinor] = [stake, examplePrice, cost].map(rupeesToMinor) as [
    number,
    number,
    number,
  ];
  // One set of values serves every row. For a stake of 100 at a price of 7, exact is floor(10000 *
  // 100 / 700) / 100 = 14.28, cut and not rounded up, so it never claims more than the stake buys.
  // With a cost of 98, left is (10000 - 9800) / 100 = 2. Profit is counted from the cost and not
  // from the stake: a payout of 140 leaves 42.
  const values = {
    ...FACE,
    shares,
    multiple,
    trade: exampleTrade,
    amount: formatDiceRupees(stake),
    price: formatDiceRupees(examplePrice),
    cost: formatDiceRupees(cost),
    payout: formatDiceRupees(payout),
    exact: (Math.floor((stakeMinor * 100) / priceMinor) / 100).toFixed(2),
    left: formatDiceRupees((stakeMinor - costMinor) / 100),
    profit: formatDiceRupees((rupeesToMinor(payout) - costMinor) / 100),
  };
  // The labels match those of the general rules, so each figure can be read against its rule. Only
  // the charge is strong without a tone.
  return (
    <>
      <Text variant="labelStrong">{t('casino.stakeMath.exampleTitle', values)}</Text>
      <MathCard>
        <MathRow
          label={t('casino.stakeMath.sharesLabel')}
          value={t('casino.stakeMath.exampleShares', values)}
        />
        <MathRow
          strong
          label={t('casino.stakeMath.chargedLabel')}
          value={t('casino.stakeMath.exampleCharged', values)}
        />
        <MathRow label={t('casino.stakeMath.keptLabel')} value={t('casino.stakeMath.exampleKept', values)} />
        <MathRow
          tone="yes"
          label={t('casino.stakeMath.winLabel')}
          value={t('casino.stakeMath.exampleWin', values)}
        />
        <MathRow
          tone="no"
          label={t('casino.stakeMath.loseLabel')}
          value={t('casino.stakeMath.exampleLose', values)}
        />
        <MathRow
          label={t('casino.stakeMath.multipleLabel')}
          value={t('casino.stakeMath.exampleMultiple', values)}
        />
      </MathCard>
    </>
  );
}

/**
 * Only a tinted box with even gaps, so it can hold other rows too.
 */
export const MathCard = ({ children }: { children: ReactNode }) => (
  <Box gap="space2" padding="space3" borderRadius="lg" backgroundColor="surfaceInput">
    {children}
  </Box>
);

interface MathRowProps {
  label: string;
  value: string;
  strong?: boolean;
  /**
   * Colours the value as a win or a loss and makes it strong, even when strong isn't set.
   */
  tone?: TradeSide;
}

/**
 * Limited to the two sides of a trade, so each tone that a row accepts has a colour.
 */
const TONE_INKS = { yes: 'yes700', no: 'no700' } as const;

/**
 * The label has a fixed width, which lines up the values of all rows; the value takes the rest and
 * can wrap.
 */
export function MathRow({ label, value, strong = false, tone }: MathRowProps) {
  const rs = useRs();
  return (
    <Box flexDirection="row" gap="space2">
      <Text variant="caption" width={rs(104)}>
        {label}
      </Text>
      <Text
        variant={strong || tone ? 'labelStrong' : 'label'}
        color={tone ? TONE_INKS[tone] : 'textPrimary'}
        flex={1}
        fontVariant={['tabular-nums']}
      >
        {value}
      </Text>
    </Box>
  );
}
