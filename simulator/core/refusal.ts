/** Thrown by an operation to answer a failure, in the service's own form, with this message. */
export class Refusal extends Error {
  /** A few refusals carry data too. */
  constructor(
    message: string,
    readonly data: unknown = null,
  ) {
    super(message);
  }
}
