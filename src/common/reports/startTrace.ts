import { start, type Trace } from '@/platform/services/traces';
import { captureException } from './captureException';

const nothing: Trace = { putAttribute: () => undefined, putMetric: () => undefined, stop: () => undefined };

/** Measures a duration. Attributes come from ids, numbers and flags only; the service takes five. */
export async function startTrace(name: string, attributes: Record<string, string | null | undefined>): Promise<Trace> {
  try {
    const trace = await start(name.slice(0, 100));
    for (const [key, value] of Object.entries(attributes).slice(0, 5)) {
      trace.putAttribute(key.slice(0, 40), (value || '').slice(0, 100));
    }
    return trace;
  } catch (error) {
    captureException(error, { level: 'info', tags: { location: 'performanceMonitoring' } });
    return nothing;
  }
}
