import assert from 'node:assert/strict';
import { samplePassword } from '../school/state/people';

interface Answer {
  exercise_id: string;
  text_answer: string | null;
  choice_id: string | null;
  photo_uris: string[];
  is_final: boolean;
}
interface Activity {
  id: string;
  syllabus_id: string;
  title: string;
  exercise_ids: string[];
  chapter_ids: string[];
  assigned_students: string[];
  is_draft: boolean;
  start_date: string | null;
  end_date: string | null;
}

/** Speaks with the school as one of its people, without the app. */
export async function asPerson(address: string, username: string) {
  const form = new FormData();
  const login = { username, password: samplePassword, client_id: 'vantel-learn', grant_type: 'password' };
  for (const [key, value] of Object.entries(login)) form.append(key, value);
  const reply = await fetch(`${address}/identity/public/auth/access-tokens/multi`, { method: 'POST', body: form });
  const { results } = (await reply.json()) as { results: { access_token: string }[] };
  const headers = { Authorization: `Bearer ${results[0]?.access_token}` };
  const ask = async <Reply>(method: string, path: string, body?: object): Promise<Reply> => {
    const sent = await fetch(`${address}/platform${path}`, { method, headers, body: body && JSON.stringify(body) });
    assert.equal(sent.status, 200, `${method} ${path}`);
    return sent.json() as Reply;
  };
  const readGiven = async () => (await ask<{ results: Activity[] }>('GET', '/activities/all-i-have-access')).results;
  const find = async (title: string) => {
    const activity = (await readGiven()).find((one) => one.title === title);
    assert.ok(activity, title);
    return activity;
  };
  const give = async (title: string, count: number, changes: object = {}) => {
    const activity = await find(title);
    const copies = Array.from({ length: count }, () => ({ ...activity, id: crypto.randomUUID(), ...changes }));
    await ask('PUT', '/activities/bulk-upsert', copies);
    return copies;
  };
  return {
    find,
    /** All that a teacher has given, drafts included. */
    readGiven,
    /** What a student has got. */
    readReceived: async () => (await ask<{ results: Activity[] }>('GET', '/activities/for-me')).results,
    /** The texts that a teacher gets to read. */
    async readReport(title: string) {
      const { id } = await find(title);
      const { _embedded } = await ask<{ _embedded: { answers: Answer[] } }>('GET', `/activities/${id}/report`);
      return _embedded.answers.flatMap(({ text_answer }) => text_answer || []);
    },
    /** A teacher gives an activity once more, changed, or changes the one with the given id. Returns its id. */
    async giveAnew(title: string, changes: object) {
      const [copy] = await give(title, 1, changes);
      return copy?.id ?? '';
    },
    /** A teacher gives an activity again, so many times. */
    repeat: (title: string, count: number) => give(title, count),
    /** What the school has of a student's own work. */
    async readWork(title: string) {
      const { results, _embedded } = await ask<{
        results: Activity[];
        _embedded: {
          answers: Record<string, Answer[]>;
          activity_status: Record<string, { finished_at: string | null }>;
        };
      }>('GET', '/activities/for-me');
      const id = results.find((one) => one.title === title)?.id ?? '';
      const answers = _embedded.answers[id] ?? [];
      return {
        texts: answers.flatMap(({ text_answer }) => text_answer || []),
        photos: answers.flatMap(({ photo_uris }) => photo_uris),
        choices: answers.flatMap(({ choice_id }) => choice_id ?? []).length,
        areFinal: answers.length > 0 && answers.every(({ is_final }) => is_final),
        isFinished: Boolean(_embedded.activity_status[id]?.finished_at),
      };
    },
  };
}
