import { keep } from '@/actions/activities/activities';
import { sync } from '@/actions/activities/activitySync';
import { completeActivity } from '@/model/activities/completeActivity';
import { createEmptyHomework } from '@/model/activities/newActivity';
import type { Activity } from '@/model/records/activity';
import { uuid } from '@/platform/random';
import { isWaiting } from '@/store/activities/homeworks';
import type { Line } from '../openLine';
import type { TestDevice } from '../TestDevice';
import { isAccepted, isSending, type Notebook } from './Notebook';
import { syllabusInterval } from './questions';

/** Lets `testAnswers` cover drafts of homework, too: each answer becomes the instructions of a draft. */
export function createDrafts({ school }: Line): Notebook {
  const getWaiting = ({ store }: TestDevice) => Object.values(store.getState().homeworks).filter(isWaiting);
  const fetch = ({ store }: TestDevice) => store.dispatch(sync()).catch(() => undefined);
  /** For each teacher and question, the draft as the teacher saw it last. */
  const lists = new Map<string, Activity>();
  return {
    id: 'drafts',
    name: 'drafts',
    open: fetch,
    write({ store }, { questionId }, { textAnswer }) {
      const authorId = store.getState().user.membershipId;
      const key = `${authorId} ${questionId}`;
      const replaced = lists.get(key);
      const id = replaced?.id ?? uuid();
      const draft = createEmptyHomework({ authorId, syllabusId: 's', chapterId: 'c', title: questionId });
      const activity = completeActivity({ ...draft, id, isDraft: true, instructions: textAnswer });
      lists.set(key, activity);
      store.dispatch(keep({ activity, replaced, params: { syllabusInterval } }));
    },
    read: ({ store }, { questionId }) =>
      Object.values(store.getState().homeworks).find(({ title }) => title === questionId)?.instructions,
    sync: fetch,
    refresh: fetch,
    isWaiting: (device) => isSending(device) || getWaiting(device).length > 0,
    isAccepted: (device) => !isSending(device) && getWaiting(device).every(isAccepted),
    getHeld: () =>
      school.state.activities.map(({ title, instructions, author_id }) => ({
        ...{ exercise_id: '', question_id: title ?? '', member_id: author_id ?? '', text_answer: instructions ?? null },
        ...{ choice_id: null, photo_uris: [], attachments: [], is_final: false, recorded_at: '' },
      })),
  };
}
