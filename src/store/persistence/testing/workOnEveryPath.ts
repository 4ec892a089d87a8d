import type { ResourceAction } from '@/data/resources/state/resourceReducer';
import type { DataOf, ParamsOf, ResourceName } from '@/data/resources/state/resourceTable';
import { makeActivity } from '@/model/activities/fixtures';
import { makeMember } from '@/model/students/fixtures';
import { makeInterval, makeStudentGroup, makeSyllabus } from '@/model/syllabi/fixtures';
import type { AppAction } from '../../actionTable';

// The browser tests (`journeys`) load this file in plain Node: it must not import React Native, even indirectly.

/** A student's and a teacher's work at once, in each saved path of the state. The values for "old" and "new" differ. */
export function workOnEveryPath(word: string): AppAction[] {
  const isNew = word !== 'old';
  const syllabusInterval = makeInterval({ schoolYearId: word });
  const params = { syllabusInterval };
  const tag = { id: 'unit', name: word, kindId: 'units' };
  const kind = { id: 'units', name: word };
  const subject = { id: 'math', name: word, color: '#fff' };
  const member = makeMember('rui', { name: word, roles: ['teacher'], token: 'code-of-rui' });
  const syllabus = makeSyllabus({ id: word, title: word, teachers: [member] });
  const homework = { ...makeActivity({ title: word, endDate: new Date(2024, 5, 1) }), status: 'NEEDS_SYNC' as const };
  const answer = { activityId: 'activity', exerciseId: 'one', questionId: null, memberId: 'ana', textAnswer: word };
  const handedIn = Object.assign([makeActivity({ id: word })], {
    embedded: { handedInActivityIds: [word] },
  });
  const comment = { id: 'comment', commentThreadsResourceId: 'extra', syllabusId: 's1', text: word };
  const localURI = `file:///${word}.jpg`;
  const extraContent = {
    ...{ id: 'extra', title: word, organizationId: 'o', syllabusId: 's1', chapterId: 'c', isAnnouncement: false },
    ...{ attachments: [], teacherName: 'Rui', teachersMembershipId: 'rui', teachersPictureUri: null },
    ...{ createdAt: new Date(2024, 1, 1), updatedAt: new Date(2024, 1, 1) },
  };
  return [
    ...(isNew ? [{ type: 'SAVE_ACTIVE_SESSION_ID' } as const] : []),
    isNew ? { type: 'GOOGLE_AUTH_SUCCESS', refreshToken: `google-token ${word}` } : { type: 'GOOGLE_AUTH_FAIL' },
    { type: 'CHANGE_FONT_SCALE', newScale: isNew ? 2 : 1.5 },
    { type: 'FEATURES_RECEIVED', featuresByMembershipId: { ana: [{ name: word }] } },
    { type: 'MARK_ONBOARDING_AS_VIEWED', onboardingId: word },
    { type: 'SELECTED_SYLLABUS_CHANGED', syllabus },
    { type: 'SUBJECTS_RECEIVED', subjects: [subject] },
    { type: 'FETCH_TAGS_SUCCESS', data: [tag] },
    { type: 'FETCH_TAG_KINDS_SUCCESS', data: [kind] },
    { type: 'FETCH_TAG_COMBINATIONS_SUCCESS', data: [[word]] },
    ...fetched('studentActivitiesResource', params, handedIn),
    ...fetched('activitiesResource', params, { activity: makeActivity({ title: word }) }),
    ...fetched('allExtraContentsResource', params, [extraContent]),
    ...fetched('chapterExtraContents', { syllabusId: 's1', chapterId: 'c' }, [extraContent]),
    ...fetched('chapterSummariesResource', params, { [word]: {} }),
    ...fetched('bnccSkillsResource', { chapterId: 'c', bnccSkillIds: [] }, [{ id: '1', code: 'a', text: word }]),
    ...fetched('syllabusSuggestionsResource', {}, [
      { id: '1', displayName: word, collectionId: 'k1', chapterDurationsBySchoolYearId: {} },
    ]),
    ...fetched('subjectsResource', {}, { math: subject }),
    ...fetched('syllabiResource', {}, [syllabus]),
    ...fetched('syllabusIntervalsResource', {}, [syllabusInterval]),
    ...fetched('students', {}, [member]),
    ...fetched('allTeachersAndCoordinatorsResource', {}, { [member.membershipId]: member }),
    ...fetched('tagsResource', {}, { unit: tag }),
    ...fetched('tagKindsResource', {}, { units: kind }),
    ...fetched('joinedStudentGroupsResource', {}, [makeStudentGroup({ name: word })]),
    ...fetched('organizationStudentGroupsResource', {}, [makeStudentGroup({ name: word })]),
    ...fetched('ratingsResource', {}, { videoRating: {} }),
    {
      type: 'VIDEO_RATING_UPSERT_REQUESTED',
      newRatingObject: { type: 'videoRating', syllabusId: 's1', chapterId: 'c', videoId: word, rating: true },
    },
    { type: 'NEW_ANSWER_FOR_ACTIVITY', answer, isCleared: false },
    { type: 'WRITE_CHANGED', place: word, write: { lost: word } },
    { type: 'COMMENT_KEPT', comment },
    { type: 'NEW_CHAPTER_ANSWER', answer: { ...answer, activityId: 'c' } },
    {
      type: 'CREATE_CHAPTER_HIGHLIGHT',
      highlightId: 'highlight',
      ...{
        chapterId: 'c',
        color: 'yellow',
        content: word,
        highlightedPart: null,
        initialIndex: null,
        finalIndex: null,
      },
      ...{ shared: false, syllabusId: 's1', syllabusInterval },
    },
    {
      type: 'NEW_HOMEWORK_FEEDBACK',
      feedbackCore: { homeworkId: 'activity', exerciseId: 'one', questionId: 'q', studentId: 'bia', comment: word },
    },
    { type: 'ACTIVITY_SAVED', homework, params },
    { type: 'PARTIAL_SIGNUP_SUCCEEDED', membershipId: 'rui', openSignup: { fullName: word } },
    { type: 'FORM_KEPT', place: word, form: { draft: extraContent } },
    { type: 'SCHEDULE_CHANGED', templateId: word, schedule: { idsByClass: { '7A': word } } },
    { type: 'PHOTO_SUBMISSION_SUCCEEDED', localURI, remoteURI: 'https://school/a.jpg' },
    { type: 'PHOTO_ROTATION_CHANGE', photoURI: localURI, degrees: 90 },
  ];
}

/** One record in each path that grows to megabytes over a year. */
export const writeEverywhere = (id: string, text: string): AppAction[] =>
  workOnEveryPath(text).flatMap((action) => {
    switch (action.type) {
      case 'NEW_ANSWER_FOR_ACTIVITY':
      case 'NEW_CHAPTER_ANSWER':
        return [{ ...action, answer: { ...action.answer, exerciseId: id } } as AppAction];
      case 'CREATE_CHAPTER_HIGHLIGHT':
        return [{ ...action, highlightId: id }];
      case 'NEW_HOMEWORK_FEEDBACK':
        return [{ ...action, feedbackCore: { ...action.feedbackCore, exerciseId: id } }];
      case 'ACTIVITY_SAVED': {
        const isForAll = {
          wasAssignedToWholeClass: true,
          assignedStudentsByDeliveryInfo: { delivered: [], notDelivered: [] },
        };
        const homework = { ...action.homework, ...isForAll, id };
        const params = { syllabusInterval: makeInterval() };
        return [...fetched('activitiesResource', params, { [id]: homework }), { ...action, homework, params }];
      }
      default:
        return [];
    }
  });

/** A value with this text is so long that its later changes are saved in a file of their own. */
export const essay = 'Lorem ipsum dolor. '.repeat(2000);

/** The actions of a fetch that brings `data`. */
function fetched<N extends ResourceName>(name: N, params: ParamsOf<N>, data: DataOf<N>) {
  const step = (type: string, fields = {}) => ({
    type: `${name.toUpperCase()}_${type}`,
    params,
    fetchId: name,
    ...fields,
  });
  return [step('FETCH_REQUEST'), step('FETCH_SUCCESS', { data })] as ResourceAction[];
}
