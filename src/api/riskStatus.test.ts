/*
 * Checks that a restriction counts as active only when it names at least one reason, and that a
 * reason with missing or unknown fields gets fallbacks.
 */
import { coerceRiskStatus } from './riskStatus';

test.each<[string, object, object]>([
  ['no reason is none', { active: true, severity: 'hard_block', items: [] }, { active: false }],
  [
    'a reason without a name',
    { active: true, items: [{ id: 'a' }, { category: 'weather', affectsTrading: true }] },
    { active: true, severity: 'none', items: [{ id: 'a' }, { id: 'item-1', category: 'trading_safety' }] },
  ],
])('restriction with %s', (_case, data, status) => {
  expect(coerceRiskStatus({ data })).toMatchObject(status);
});
