/*
 * Lays out the rules of the game as translated headings and paragraphs, and closes with a sample
 * calculation for the given stake.
 */
import { useTranslation } from 'react-i18next';

import { RuleHeading, RuleText } from '../table/rules';
import { TableStakeMath } from '../table/TableStakeMath';

/**
 * Both screens pass the stake now chosen, so the sample follows it; its price of 3.57 is fixed and
 * not taken from a market.
 */
export function ZbRules({ stake }: { stake: number }) {
  const { t } = useTranslation();
  return (
    <>
      <RuleText>{t('casino.zbRulesIntro')}</RuleText>
      <RuleHeading>{t('casino.zbRulesQuestionsTitle')}</RuleHeading>
      <RuleText>{t('casino.zbRulesQuestions')}</RuleText>
      <RuleHeading>{t('casino.zbRulesRefundTitle')}</RuleHeading>
      <RuleText>{t('casino.zbRulesRefund')}</RuleText>
      <RuleHeading>{t('casino.zbRulesSourceTitle')}</RuleHeading>
      <RuleText>{t('casino.zbRulesSource')}</RuleText>
      <TableStakeMath
        stake={stake}
        examplePrice={3.57}
        exampleTrade={`${t('casino.zbRowTitle.zb_six')} · ${t('common.yes')}`}
      />
    </>
  );
}
