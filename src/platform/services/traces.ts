import { getPerformance, trace } from '@react-native-firebase/perf';

export type Trace = {
  /** Throws at the sixth attribute of a trace, for a name above 40 characters, and for a text above 100. */
  putAttribute(name: string, text: string): void;
  putMetric(name: string, value: number): void;
  stop(): void;
};

export async function start(name: string): Promise<Trace> {
  const running = trace(getPerformance(), name);
  running.start();
  return running;
}
