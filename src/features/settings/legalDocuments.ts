/** The texts to which users agree. English in every language. */

export interface LegalSection {
  /**
   * Plain English text, not a translation key as in the other settings. Titles are unique within a
   * document but not across the two: 'Financial risk' and 'Your responsibility' stand in both, so
   * a title alone does not identify a section.
   */
  title: string;
  /**
   * In reading order, one string per paragraph. Where bullets follow, the last paragraph leads
   * into them, as 'By using the platform you acknowledge that:' does.
   */
  paragraphs: readonly string[];
  /**
   * Left undefined by sections made with `one`, so a reader of this type has to allow for its
   * absence. The bullets continue the sentence that the paragraph opens: each ends with a
   * semicolon and the last with a full stop, so adding or moving one means adjusting the
   * punctuation too.
   */
  bullets?: readonly string[];
  /** After the bullets. */
  closing?: readonly string[];
}

export interface LegalDocument {
  /** Day, month and year. */
  lastUpdated: string;
  /**
   * Belongs before the sections, since they build on it: the risk disclosure explains here what
   * “the platform” covers, and its sections then use the term without explaining it again.
   */
  intro: string;
  /**
   * The order is part of the text. General conditions come first and the way to get in touch or to
   * agree comes last, so new sections belong in between.
   */
  sections: readonly LegalSection[];
  /** Before the address of the support. */
  supportLabel: string;
}

/**
 * Both documents share this value, so changing it for one also changes the date of the other. It
 * is a plain string with the day first, and nothing here parses or checks it. The terms point to
 * it with 'The date above tells when they last changed', so it has to be updated with the wording
 * and shown above the sections.
 */
const LAST_UPDATED = '31/12/2026';
/**
 * Builds the common kind of section, a title followed by one or more paragraphs. `one('Contact',
 * 'Please write…')` gives `{ title: 'Contact', paragraphs: ['Please write…'] }`, and each further
 * argument becomes a paragraph of its own. A call with only a title is accepted and gives an empty
 * list. Bullets and closing lines cannot be passed, so a section that needs them is written as an
 * object.
 */
const one = (title: string, ...paragraphs: string[]): LegalSection => ({ title, paragraphs });

/**
 * Ten sections come from `one`, and the eleventh is a full object because it has bullets and a
 * closing line. The terms declare this disclosure to be part of themselves, so a change of meaning
 * here also changes what users accept there; the two should be read side by side when either is
 * edited. The support label ends in 'Write to' without a full stop, because the address completes
 * the sentence.
 */
export const RISK_DISCLOSURE_DOCUMENT: LegalDocument = {
  lastUpdated: LAST_UPDATED,
  intro:
    'Please read this disclosure carefully before you use this platform. In this document, “the platform” means this app, its web page and the services behind them.',
  sections: [
    one(
      'Financial risk',
      'Trading on the outcome of events involves real money. Each position can lose its whole value, and several positions can lose at the same time. Only use money that you can afford to lose.',
    ),
    one(
      'No guaranteed returns',
      'The platform does not promise a profit of any size. Past results, whether yours or those of other traders, say nothing reliable about future ones.',
    ),
    one(
      'Market risk',
      'Prices follow what other users are willing to pay. They can change within seconds when news arrives, when a match turns or when many users trade at once, and they may move against you before you can react.',
    ),
    one(
      'Loss of capital',
      'If an event does not end as you expected, your shares in that outcome are worth nothing and the amount you paid for them is lost. Fees that applied to the trade are not returned.',
    ),
    one(
      'No financial advice',
      'Nothing on the platform is financial, legal or tax advice. Charts, chances, rankings, notices and the trades of other users are information only. Copying another trader does not remove any of the risks described here.',
    ),
    one(
      'Your responsibility',
      'You alone decide what you trade, when and for how much. Read the rules of a market before you trade it, since they decide how it is settled.',
    ),
    one(
      'Liquidity and execution',
      'An order is filled only when another user takes the other side. It may be filled in part, at a later time or not at all, and you may not find a buyer for your shares at the price you want, or at any price, before the market closes.',
    ),
    one(
      'Technology and operations',
      'The platform depends on networks, devices and outside data. Delays, outages and mistakes can keep you from placing, changing or cancelling an order, or show you figures that are out of date.',
    ),
    one(
      'Regulation',
      'Laws on this kind of trading differ from place to place and can change. The platform may have to limit or end its services because of them. Check whether you may use it where you are.',
    ),
    one(
      'Responsible participation',
      'Set limits for your time and money and keep to them. Do not trade to win back what you have lost, with borrowed money or when you are upset. If trading stops being a choice, stop and ask somebody you trust for help.',
    ),
    {
      title: 'Acknowledgement',
      paragraphs: ['By using the platform you acknowledge that:'],
      bullets: [
        'you have read and understood this disclosure;',
        'you can lose all the money that you put into a trade;',
        'you make your own decisions and have received no advice from the platform;',
        'you are of legal age and may use the platform where you live.',
      ],
      closing: ['If you do not agree with any of these points, please do not trade.'],
    },
  ],
  supportLabel: 'Questions about these risks? Write to',
};

/**
 * All seventeen sections come from `one`. 'Limitation of liability' passes two texts after its
 * title, so the sentence on liability that the law does not let anyone limit stands as a separate
 * paragraph. Some wording leans on other places: 'Financial risk' refers to the risk disclosure,
 * and 'Changes to these terms' to the date of the document. The age of 18 is spelled out here,
 * while the disclosure speaks of 'legal age', so a new limit has to be made to fit both.
 */
export const TERMS_DOCUMENT: LegalDocument = {
  lastUpdated: LAST_UPDATED,
  intro:
    'These terms apply whenever you use this platform. By opening an account or using any part of the platform you accept them.',
  sections: [
    one(
      'Eligibility',
      'You must be at least 18 years old and allowed by the law of the place where you are to use the platform. We may ask for proof of your age and identity at any time.',
    ),
    one(
      'Your account',
      'You may have one account, in your own name. Keep your phone, your PIN and your codes to yourself, and tell us at once if you believe that somebody else has used your account. What is done with your codes counts as done by you until then.',
    ),
    one(
      'Lawful use',
      'Use the platform only for purposes that the law allows, and only with money that is your own and was earned lawfully.',
    ),
    one(
      'Your responsibility',
      'You are responsible for every order that you place, for the taxes on what you win, and for the correctness of what you tell us.',
    ),
    one(
      'Financial risk',
      'Trading can cost you all the money that you put into it. The risk disclosure is part of these terms; read it before your first trade.',
    ),
    one(
      'Accuracy of information',
      'We take care that scores, prices and news are right, but much of it comes from others and may be late or wrong. Each market is settled by its own published rules and sources, not by what a screen showed in between.',
    ),
    one(
      'Transactions',
      'Deposits, withdrawals and trades are final once they are confirmed. Where an order, a payment or a settlement rests on an obvious error, we may correct it and will tell you so.',
    ),
    one(
      'Prohibited activities',
      'You may not trade with yourself or by agreement with others to mislead the market, use knowledge of an outcome that is not public, run programs that burden or attack the platform, open further accounts, or misuse bonuses and invitations.',
    ),
    one(
      'Suspension and termination',
      'We may limit, suspend or close an account that breaks these terms, that is under a safety review, or where the law requires it. You may stop using the platform and ask us to close your account at any time; money that is yours is paid out after the necessary checks.',
    ),
    one(
      'Availability',
      'We do not promise that the platform always works without interruption or error. Maintenance, failures and events outside our control can make it unavailable, also while markets are open.',
    ),
    one(
      'Intellectual property',
      'The platform, its texts, drawings and software belong to us or to those who licensed them to us. You may use them for your own trading and for nothing else without written permission.',
    ),
    one(
      'Outside services',
      'Payments, identity checks, messages and some data are provided by others, whose own terms apply to their part. We are not responsible for services that we do not run.',
    ),
    one(
      'Privacy',
      'We need data about you to run your account, to keep it safe and to follow the law. We use it for these purposes, keep it no longer than needed and do not sell it.',
    ),
    one(
      'Limitation of liability',
      'As far as the law allows, we are not liable for losses that come from your own decisions, from price movements, from outages or from the acts of others.',
      'Nothing in these terms limits liability that cannot be limited by law.',
    ),
    one(
      'Changes to these terms',
      'We may change these terms. The date above tells when they last changed, and important changes are announced in the app. If you go on using the platform after a change, you accept it.',
    ),
    one(
      'Governing law',
      'These terms are governed by the laws of India, and disputes belong before the courts that those laws name.',
    ),
    one(
      'Contact',
      'Please write to us first if something is not as it should be. Most matters can be settled quickly when we know about them.',
    ),
  ],
  supportLabel: 'You can reach us at',
};
