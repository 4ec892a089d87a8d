import '@/actions/testing/pretendAll';
import { inspect } from 'node:util';
import { answer, photo } from '@/actions/testing/notebooks/content';
import { createExam } from '@/actions/testing/notebooks/exam';
import { openDevices } from '@/actions/testing/notebooks/openDevices';
import { firstQuestion } from '@/actions/testing/notebooks/questions';
import { openLine } from '@/actions/testing/openLine';
import { RequestError } from '@/common/RequestError';
import { pathOf, writeText } from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';

test('a refusal that nobody expects is reported without a word of the student', async () => {
  const line = openLine();
  const exam = createExam(line);
  const [phone] = await openDevices(line);
  await exam.open(phone);
  const uri = photo('Laudo do Davi.jpg');
  await writeText(pathOf(uri), 'photo');

  device.told.length = 0;
  for (const path of ['/homework-photos', '/answers', '/answers']) {
    line.fault({ kind: 'refusal', status: 403, body: { error: 'another' } }, path);
    exam.write(phone, firstQuestion, answer({ textAnswer: `Tenho medo do meu pai ${path}`, photoURIs: [uri] }));
    await exam.submit(phone);
  }
  const reports = device.told.flatMap(({ call, args }) => {
    const [error] = args;
    return call === 'exception' && error instanceof RequestError ? inspect(error.sentryExtraData()) : [];
  });
  expect(reports).toEqual([
    expect.stringMatching(/homework-photos/),
    ...Array(2).fill(expect.stringMatching(/exam\/answers.*"text_answer":"<\d+ letters>"/s)),
  ]);
  expect(inspect([reports, device.told], { depth: 9 })).not.toMatch(/medo|Laudo|Davi/);
});
