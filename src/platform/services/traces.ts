import { getPerformance, trace } from '@react-native-firebase/perf';

export type Trace = {
  /** At most 5 a trace, with a name of up to 40 characters and a text of up to 100; others throw. */
  putAttribute(name: string, text: string): void;
  putMetric(name: string, value: number): void;
  stop(): void;
};

export async function start(name: string): Promise<Trace> {
  const running = trace(getPerformance(), name);
  running.start();
  return running;
}
