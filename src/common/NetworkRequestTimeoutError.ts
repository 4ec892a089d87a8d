import { guessUrlPattern } from '@/common/reports/guessUrlPattern';
import { maskAddresses } from '@/platform/services/maskAddresses';

export class NetworkRequestTimeoutError extends Error {
  override name = 'NetworkRequestTimeoutError';
  /** Method and address of the request, as analytics may get them: without ids. */
  readonly endpoint: string;

  constructor(message: string, endpoint: string) {
    super(maskAddresses(message));
    this.endpoint = guessUrlPattern(endpoint);
  }
}
