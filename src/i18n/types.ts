import type { ParseKeysWithoutVariables } from 'i18next';

import type { en } from './en';

type Texts<T> = { [K in keyof T]: T[K] extends string ? string : Texts<T[K]> };

/** A translated catalogue: it has a text for every key of the English one. */
export type Catalogue = Texts<typeof en>;

/**
 * A key kept in a table, a prop or a variable: `t(key)` then needs no values. Where the last part
 * comes from data, give it its type (`t(`casino.wheelColor.${color}`)`); where it may be unknown to
 * the catalogue, pass a `defaultValue`.
 */
export type TextKey = ParseKeysWithoutVariables;

/** A text is any string, but `t()` still asks for the values that its English wording names. */
type WithValues<T> = {
  [K in keyof T]: T[K] extends string
    ? T[K] extends `${string}{{${string}`
      ? (string & {}) | T[K]
      : string
    : WithValues<T[K]>;
};

declare module 'i18next' {
  interface CustomTypeOptions {
    resources: { translation: WithValues<typeof en> };
    nsSeparator: false;
    strictInterpolationChecks: true;
  }
}
