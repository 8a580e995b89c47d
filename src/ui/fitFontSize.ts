interface Fit {
  chars: number;
  /** 0 until it has been measured. */
  width: number;
  maxSize: number;
  minSize: number;
  /** Of a usual letter, in parts of the font size. */
  charWidthEm: number;
  /** Of the width, for what stands beside the text. */
  reservedWidth?: number;
}

/** The largest font size at which so many letters fit beside each other. */
export function fitFontSize({ chars, width, maxSize, minSize, charWidthEm, reservedWidth = 0 }: Fit): number {
  if (width <= 0 || chars <= 0) return maxSize;
  return Math.max(minSize, Math.min(maxSize, (width - reservedWidth) / (chars * charWidthEm)));
}
