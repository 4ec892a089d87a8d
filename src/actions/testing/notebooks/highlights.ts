import { createHighlight, syncChapterHighlights, updateHighlight } from '@/actions/highlights';
import { reading } from '@/data/resources/configs/reading';
import { fetchOf } from '@/store/fixtures';
import { isUnsent } from '@/store/highlights/highlightSlices';
import type { Line } from '../openLine';
import type { TestDevice } from '../TestDevice';
import { isAccepted, isSending, type Notebook } from './Notebook';
import { type Question, syllabusInterval } from './questions';

/** Lets tests of answers cover highlights, too: what they write as an answer becomes the comment of a highlight. */
export function createHighlights({ school }: Line): Notebook {
  const getAll = ({ store }: TestDevice) => {
    const intervals = Object.values(store.getState().chapterHighlightsResourceBySyllabusInterval);
    return intervals.flatMap(({ data }) => Object.values(data ?? {}));
  };
  const find = (device: TestDevice, { questionId }: Question) =>
    getAll(device).find(({ highlightedPart }) => highlightedPart === questionId);
  const open = async ({ store }: TestDevice) => {
    const { user } = store.getState();
    store.dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval: syllabusInterval });
    const fetch = fetchOf('chapterHighlightsResource', { syllabusInterval }, user);
    store.dispatch(fetch.request);
    const list = reading.chapterHighlightsResource.getter(user, { syllabusInterval });
    store.dispatch(fetch.success(await list));
  };
  return {
    id: 'highlights',
    name: 'highlights',
    open,
    write(device, question, { textAnswer }) {
      const { dispatch } = device.store;
      if (!find(device, question))
        dispatch(createHighlight('s', 'c', '<p>', question.questionId, 0, 1, false, null, 'yellow'));
      dispatch(updateHighlight(find(device, question)?.id ?? '', textAnswer, [], false, 'yellow'));
    },
    read: (device, question) => find(device, question)?.comment,
    sync: ({ store }) => store.dispatch(syncChapterHighlights()),
    refresh: (device) => open(device).catch(() => undefined),
    isWaiting: (device) => isSending(device) || getAll(device).some(isUnsent),
    isAccepted: (device) => !isSending(device) && getAll(device).filter(isUnsent).every(isAccepted),
    getHeld: () =>
      school.state.highlights.map(({ highlighted_part, comment, membership_id }) => ({
        ...{ exercise_id: '', question_id: highlighted_part, member_id: membership_id, text_answer: comment },
        ...{ choice_id: null, photo_uris: [], attachments: [], is_final: false, recorded_at: '' },
      })),
  };
}
