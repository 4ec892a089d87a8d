import { logError } from '@/common/reports/log';
import { getSchoolTime } from '@/common/schoolClock';
import { readRefusal } from '@/data/network/readRefusal';
import { fetchResources } from '@/data/resources/fetchResources';
import { getSyllabusExtraContentsResourceSelector } from '@/data/selectors/materials/chapterExtraContents';
import type { ExtraContentData, ExtraContentDraft } from '@/model/records/materials';
import { printOf } from '@/model/writes/trace';
import type { Deferred } from '@/store/deferredActions';
import type { UnansweredMaterial } from '@/store/materials/openMaterials';
import { removeExtraContent, saveExtraContent, updateExtraContent } from './materials';
import { requireInterval } from './selectedInterval';
import { underWayMs } from './writes/writeInOrder';

/** Of all forms: whoever hears that a post is not saved may leave its form, and write the same anew. */
const givenUp = new Set<UnansweredMaterial>();

/** In ms. Replies tell the school's time in whole seconds. */
const tolerance = 2000;

/** What the school has said to have: a later post may have the very same words. */
const confirmed = new Set<string>();

/**
 * The saves of one form. The same post never lies there twice: one whose answer was lost is found by its words, and
 * changed. Gives what the school has, or null. `unanswered` tells at any time what the school may have got.
 */
export function createMaterialSaving(unanswered: Set<UnansweredMaterial>) {
  const findArrived =
    (syllabusId: string): Deferred<Promise<ExtraContentData[]>> =>
    async (dispatch, getState) => {
      const select = getSyllabusExtraContentsResourceSelector(syllabusId);
      await fetchResources([select(getState())], dispatch, getState().user, { force: true });
      const { data = [], lastFetchError } = select(getState());
      if (lastFetchError) throw lastFetchError;
      return data.filter((held) => [...unanswered].some((sent) => isOf(held, sent)));
    };

  /** A request that was given up may have brought the post once more. */
  const removeLate =
    (syllabusId: string): Deferred<Promise<void>> =>
    async (dispatch) => {
      const late = (await dispatch(findArrived(syllabusId))).filter(({ id }) => !confirmed.has(id));
      await Promise.all(late.map((one) => dispatch(removeExtraContent(one))));
    };

  const send =
    (content: ExtraContentDraft): Deferred<Promise<ExtraContentData | null>> =>
    async (dispatch, getState) => {
      const attempt = { from: getSchoolTime() ?? Date.now(), content };
      for (const earlier of givenUp) if (isSamePost(earlier.content, content)) unanswered.add(earlier);
      const [arrived] = unanswered.size > 0 ? await dispatch(findArrived(content.syllabusId)) : [];
      const id = content.id || arrived?.id;
      unanswered.add(attempt);
      const outcome = await dispatch(id ? updateExtraContent({ ...content, id }) : saveExtraContent(content));
      const isAnswered = !('error' in outcome) || hasAnswered(outcome.error);
      if (isAnswered) unanswered.delete(attempt);
      if (outcome.type === 'CREATE_EXTRA_CONTENT_SUCCESS' || outcome.type === 'UPDATE_EXTRA_CONTENT_SUCCESS') {
        return outcome.data;
      }
      if (isAnswered) return null;
      givenUp.add(attempt);
      if (!getState().connectionStatus.isOnline) return null;
      const [found] = await dispatch(findArrived(content.syllabusId));
      return found ?? null;
    };

  return (content: ExtraContentDraft): Deferred<Promise<ExtraContentData | null>> =>
    async (dispatch, getState) => {
      const saved = await dispatch(send(content)).catch(logError);
      if (!saved) return null;
      confirmed.add(saved.id);
      for (const attempt of unanswered) givenUp.delete(attempt);
      if (unanswered.size > 0) {
        // The lists of the app know nothing yet of one that was found at the school.
        dispatch({ type: 'CREATE_EXTRA_CONTENT_SUCCESS', data: saved, params: requireInterval(getState()) });
        setTimeout(() => dispatch(removeLate(content.syllabusId)).catch(logError), underWayMs);
      }
      return saved;
    };
}

const printOfPost = (post: ExtraContentDraft) =>
  printOf([
    ...[post.teachersMembershipId, post.syllabusId, post.chapterId, post.title, post.text],
    post.studentGroupIds && [...post.studentGroupIds].sort(),
  ]);

const isSamePost = (one: ExtraContentDraft, other: ExtraContentDraft) =>
  one.id === other.id && printOfPost(one) === printOfPost(other);

const isOf = (held: ExtraContentData, { from, content }: UnansweredMaterial) =>
  (!content.id || content.id === held.id) &&
  printOfPost(held) === printOfPost(content) &&
  Number(held.updatedAt) >= from - tolerance;

/** A gateway that gives up on the school knows no more than the app. */
function hasAnswered(error: unknown) {
  const { status = 0 } = readRefusal(error);
  return status > 0 && status < 502;
}
