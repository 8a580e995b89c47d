/*
 * Lays out the roulette rules as headings, bullet lists and two paragraphs that carry an
 * emphasised phrase inside the sentence. The wording is fixed English text and is not passed
 * through translation. The stake is the one value from outside, and it feeds the worked money
 * example between the sections.
 */
import { Text } from '@/ui/primitives';

import { RuleHeading, RuleList, RuleText } from '../table/rules';
import { TableStakeMath } from '../table/TableStakeMath';

/**
 * The stake goes on to TableStakeMath as it came, next to a fixed example price of 5 and the trade
 * "Red". The limits of ₹10 and ₹500 are plain text, so a change of the limits elsewhere doesn't
 * reach them.
 */
export const RouletteRules = ({ stake }: { stake: number }) => (
  <>
    <RuleHeading>The Basics</RuleHeading>
    <RuleList
      lines={[
        'A standard European roulette wheel (0-36) is spun each round.',
        'Predict the winning number or its characteristics. Minimum stake is ₹10 and maximum is ₹500.',
      ]}
    />
    <TableStakeMath stake={stake} examplePrice={5} exampleTrade="Red" />
    <RuleHeading icon="swap">Grouped Markets</RuleHeading>
    <RuleList
      lines={[
        'Grouped markets display two separate but related options side-by-side for convenience (Red vs Black, Even vs Odd, Low vs High).',
        'Tapping an option (e.g., "Red" or "Even") places a bet specifically on that outcome.',
      ]}
    />
    <RuleText>
      {'• '}
      <Text variant="bodyStrong" color="textPrimary">
        Crucial Rule (The Zero):
      </Text>
      {' 0 is a unique outcome. It is neither Red nor Black, neither Even nor Odd, neither Low nor High.'}
    </RuleText>
    <RuleText>
      {'• If a 0 rolls, '}
      <Text variant="bodyStrong" color="no700">
        both sides of ALL grouped markets lose.
      </Text>
      {
        ' For example, betting on Red (or Even/Low) does not mean you win if Black (or Odd/High) loses due to a 0. Both sides will be graded as a loss, ensuring fairness and house edge.'
      }
    </RuleText>
    <RuleHeading icon="target">Single Markets (Dozens)</RuleHeading>
    <RuleList
      lines={[
        'Single markets are straightforward "Yes or No" predictions on a specific condition (e.g., will it be the 1st Dozen?).',
      ]}
    />
  </>
);
