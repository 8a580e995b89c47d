/** A browser gets no push messages. */
export {};
