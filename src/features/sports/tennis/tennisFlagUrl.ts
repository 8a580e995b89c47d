/*
 * Builds the address of a country's flag, or null if the code has the wrong shape.
 */
import { getFlagImagesBaseUrl } from '@/core/settings';

/** Of the pictures that the flag service has. */
const WIDTHS = [20, 40, 80, 160];

export function tennisFlagUrl(countryCode: string | null | undefined, width = 40): string | null {
  const code = countryCode?.trim().toLowerCase() ?? '';
  if (!/^[a-z]{2}(-[a-z]{2,3})?$/.test(code)) return null;
  // Takes the first width that suffices, so the widths must ascend.
  return `${getFlagImagesBaseUrl()}/w${WIDTHS.find((offered) => offered >= width) ?? 160}/${code}.png`;
}
