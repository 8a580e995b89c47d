/** The addresses of screens that several areas lead to. A game's market opens by `marketOrGameHref` of `market/identity`. */

/** With the value "1" the order's screen gives way to its market once that can no longer be traded. */
export const MARKET_WHEN_INACTIVE_PARAM = 'marketWhenInactive';

const encode = (id: string) => encodeURIComponent(id.trim());

export const marketDetailHref = (marketNo: string) => `/market/${encode(marketNo)}` as const;

export function orderDetailHref(
  orderId: string,
  marketNo: string,
  { marketWhenInactive = false }: { marketWhenInactive?: boolean } = {},
) {
  const more = marketWhenInactive ? (`&${MARKET_WHEN_INACTIVE_PARAM}=1` as const) : '';
  return `/order/${encode(orderId)}?marketNo=${encode(marketNo)}${more}` as const;
}

export const eventHref = (eventNo: string) => `/event/${encodeURIComponent(eventNo)}` as const;

/** The name stands in the header until the channel itself is there. */
export function youtubeChannelHref(channelId: string, name?: string | null) {
  const more = name ? (`?name=${encodeURIComponent(name)}` as const) : '';
  return `/youtube/${encodeURIComponent(channelId)}${more}` as const;
}
