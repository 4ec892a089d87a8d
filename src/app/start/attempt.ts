import { within } from '@/common/promiseUtils';
import { captureException } from '@/common/reports/captureException';
import { log } from '@/common/reports/log';

const longestStepMs = 15_000;

/** A step that fails, or never ends, is reported under its name, and the start goes on. */
export async function attempt<Result>(
  context: string,
  run: () => Result | Promise<Result>,
): Promise<Result | undefined> {
  try {
    return await within(longestStepMs, run());
  } catch (error) {
    log(context, error);
    captureException(error, { tags: { location: 'app/componentDidMount' }, extra: { context } });
    return undefined;
  }
}
