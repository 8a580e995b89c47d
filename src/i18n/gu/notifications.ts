/*
 * Gujarati texts for notices about orders, settlements, deposits and bonuses. Values are matched
 * to placeholders by name, so their order may differ between languages: marketSettledWithFee tells
 * the fee before the amount. The rupee sign stands in the text, so amounts, prices, costs and fees
 * have to come without one.
 */
import type { Catalogue } from '../types';

export const notifications: Catalogue['notifications'] = {
  orderFilled: '{{shares}} @ ₹{{price}} પર પૂર્ણ થયું',
  orderFilledWithCost: '{{shares}} @ ₹{{price}} પર પૂર્ણ થયું · ₹{{cost}}',
  orderFilledAnnounce: '{{market}} પર ઓર્ડર પૂર્ણ થયો',
  orderCancelled: 'ઓર્ડર રદ થયો',
  selfTradeBlocked: 'સેલ્ફ-ટ્રેડ અટકાવ્યો — ઓર્ડર રદ',
  orderExpired: 'ઓર્ડરની મુદત પૂરી થઈ',
  marketSettled: '{{market}} સેટલ થયું — ₹{{amount}} જમા',
  marketSettledWithFee: '{{market}} સેટલ થયું — ₹{{fee}} વિન ફી પછી ₹{{amount}} જમા',
  settlementAnnounce: 'સેટલમેન્ટના ₹{{amount}} જમા થયા',
  depositConfirmed: 'ડિપોઝિટની પુષ્ટિ — ₹{{amount}}',
  fallbackMarket: 'માર્કેટ',
  fallbackYourMarket: 'તમારા માર્કેટ',
  automationTriggered: '{{kind}} sell placed',
  automationFailed: 'Could not place the {{kind}} sell',
  bookProfitKind: 'Book profit',
  stopLossKind: 'Stop loss',
  referralBonusReferrer: 'મિત્રને બોલાવવા બદલ ₹{{amount}} બોનસ — ટ્રેડ માટે, ઉપાડ નહીં',
  referralBonusReferee: 'રેફરલથી ₹{{amount}} વેલકમ બોનસ — ટ્રેડ માટે, ઉપાડ નહીં',
};
