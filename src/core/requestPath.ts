/** The path that a request goes to, also of a relative address; null for a text that is no address. */
export function requestPath(input: RequestInfo | URL): string | null {
  try {
    const url = typeof input === 'string' || input instanceof URL ? input : input.url;
    return new URL(url, 'http://localhost').pathname;
  } catch {
    return null;
  }
}
