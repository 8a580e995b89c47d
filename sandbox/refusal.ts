/** An answer that is not a success: thrown anywhere while a request is handled, sent as the servers' error body. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
    /** Further fields of the body, such as `code` or `retryAfterSec`. */
    readonly fields: Record<string, unknown> = {},
  ) {
    super(message);
    this.name = 'Refusal';
  }
}

export const notFound = (what: string) => new Refusal(404, `${what} not found`, { code: 'not_found' });
