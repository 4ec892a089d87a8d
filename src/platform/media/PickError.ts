/** The code is "permission" when the picker was refused access. */
export class PickError extends Error {
  constructor(
    readonly code: string,
    message = '',
  ) {
    super(message);
  }
}
