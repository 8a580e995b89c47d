/*
 * Hindi texts for `notifications`, about orders, settlements, deposits and bonuses. The rupee sign
 * and the "@" belong to the texts, so callers pass bare amounts: `shares` 11 and `price` 4.3 give
 * "11 @ ₹4.3 पर पूरा हुआ". In `marketSettledWithFee` the fee comes before the amount; values are
 * matched by name, so the order is free.
 */
import type { Catalogue } from '../types';

export const notifications: Catalogue['notifications'] = {
  orderFilled: '{{shares}} @ ₹{{price}} पर पूरा हुआ',
  orderFilledWithCost: '{{shares}} @ ₹{{price}} पर पूरा हुआ · ₹{{cost}}',
  orderFilledAnnounce: '{{market}} पर ऑर्डर पूरा हुआ',
  orderCancelled: 'ऑर्डर रद्द हो गया',
  selfTradeBlocked: 'सेल्फ-ट्रेड रोका गया — ऑर्डर रद्द',
  orderExpired: 'ऑर्डर समाप्त हो गया',
  marketSettled: '{{market}} सेटल हुआ — ₹{{amount}} जमा',
  marketSettledWithFee: '{{market}} सेटल हुआ — ₹{{fee}} विन फ़ीस के बाद ₹{{amount}} जमा',
  settlementAnnounce: 'सेटलमेंट के ₹{{amount}} जमा',
  depositConfirmed: 'जमा की पुष्टि — ₹{{amount}}',
  fallbackMarket: 'मार्केट',
  fallbackYourMarket: 'आपके मार्केट',
  automationTriggered: '{{kind}} सेल लगाया गया',
  automationFailed: '{{kind}} सेल नहीं लग सका',
  bookProfitKind: 'बुक प्रॉफिट',
  stopLossKind: 'स्टॉप लॉस',
  referralBonusReferrer: 'दोस्त को बुलाने पर ₹{{amount}} बोनस — ट्रेड के लिए, निकासी नहीं',
  referralBonusReferee: 'रेफरल से ₹{{amount}} वेलकम बोनस — ट्रेड के लिए, निकासी नहीं',
};
