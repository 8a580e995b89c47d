/** The phone's engine has no plural rules, and i18next then counts in English. */
import 'intl-pluralrules';
