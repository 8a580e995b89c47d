/** By what the markets of a category can be narrowed further. */
import { facetDisplayName, type MarketCategory, type MarketFacet, UNCATEGORISED_SLUG } from '@/api/catalog';
import type { Locale } from '@/core/store/preferences';

import type { FacetChoices } from './searchScope';

/** Of the field for subcategories; the others bear the keys of their facets. */
export const TYPE_FIELD_KEY = 'type';

export interface FilterOption {
  value: string;
  label: string;
  /** Of open markets. */
  count?: number;
}

export interface FilterField {
  key: string;
  name: string;
  options: readonly FilterOption[];
  /** Values, in the order in which they were chosen. */
  selected: readonly string[];
}

type Subcategory = Pick<MarketCategory, 'slug' | 'shortName' | 'translations'>;

export const subcategoryLabel = ({ shortName, translations }: Subcategory, locale: Locale) =>
  (locale !== 'en' && translations[locale]?.shortName) || shortName;

interface Labels {
  locale: Locale;
  /** For the markets without a subcategory. */
  otherLabel: string;
}

export function subcategoryOptions(
  subcategories: readonly Subcategory[],
  { locale, otherLabel }: Labels,
): { slug: string; label: string }[] {
  if (subcategories.length === 0) return [];
  const known = subcategories.map((one) => ({ slug: one.slug, label: subcategoryLabel(one, locale) }));
  return [...known, { slug: UNCATEGORISED_SLUG, label: otherLabel }];
}

interface Choices extends Labels {
  subcategories: readonly Subcategory[];
  selectedSubcategories: readonly string[];
  facets: readonly MarketFacet[];
  selectedFacets: FacetChoices;
  typeName: string;
}

export function buildFilterFields({
  subcategories,
  selectedSubcategories,
  facets,
  selectedFacets,
  typeName,
  ...labels
}: Choices): FilterField[] {
  const types = subcategoryOptions(subcategories, labels).map(({ slug, label }) => ({ value: slug, label }));
  const facetFields = facets.map((facet): FilterField => {
    const selected = selectedFacets[facet.key] ?? [];
    const offered = facet.values.map(({ value, label, marketCount }) => ({
      value,
      label,
      count: marketCount,
    }));
    // What is chosen and no longer offered stays, so that it can be taken off.
    const gone = selected
      .filter((value) => !offered.some((option) => option.value === value))
      .map((value) => ({ value, label: value, count: 0 }));
    return {
      key: facet.key,
      name: facetDisplayName(facet, labels.locale),
      options: [...offered, ...gone],
      selected: [...selected],
    };
  });
  if (types.length === 0) return facetFields;
  const typeField = {
    key: TYPE_FIELD_KEY,
    name: typeName,
    options: types,
    selected: [...selectedSubcategories],
  };
  return [typeField, ...facetFields];
}

export const selectedLabels = ({ options, selected }: FilterField): string[] =>
  options.filter(({ value }) => selected.includes(value)).map(({ label }) => label);

/** Those with every word of the text in their label. */
export function matchOptions(options: readonly FilterOption[], text: string): FilterOption[] {
  const words = text.toLowerCase().split(/\s+/).filter(Boolean);
  return options.filter(({ label }) => words.every((word) => label.toLowerCase().includes(word)));
}
