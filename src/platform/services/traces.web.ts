import { tell } from '@/platform/pretend/pretend';
import type { Trace } from './traces';

export async function start(name: string): Promise<Trace> {
  const attributes = new Set<string>();
  tell('traces', 'start', name);
  return {
    putAttribute(attribute, text) {
      attributes.add(attribute);
      if (attribute.length > 40 || text.length > 100 || attributes.size > 5) {
        throw new Error(`The trace "${name}" cannot take "${attribute}"`);
      }
      tell('traces', 'putAttribute', attribute, text);
    },
    putMetric: (metric, value) => tell('traces', 'putMetric', metric, value),
    stop: () => tell('traces', 'stop', name),
  };
}
