/** The colours of a football pitch and of what stands on it; they are the same in light and dark. */
export const footballPitch = {
  turf: '#1F7A3F',
  turfStripe: 'rgba(255,255,255,0.05)',
  line: 'rgba(255,255,255,0.75)',
  labelBg: 'rgba(0,0,0,0.45)',
  labelText: '#FFFFFF',
  home: { ring: '#FFFFFF', disc: '#FFFFFF', discText: '#0B0E14' },
  away: { ring: '#0B0E14', disc: '#0B0E14', discText: '#FFFFFF' },
  numberBadge: { bg: '#0B0E14', text: '#FFFFFF' },
} as const;
