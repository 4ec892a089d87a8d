import { getIdInClass, type HomeworkStep } from '@/model/activities/classHomework';
import { completeActivity } from '@/model/activities/completeActivity';
import { createEmptyHomework } from '@/model/activities/newActivity';
import { activitiesAdapter } from '@/model/adapters/activitiesAdapter';
import type { Part, SharedThing } from './SharedThing';

const draftId = 'draft';

/** Caio gives a draft to classes, from several devices, and each time with another title. */
export const sharedHomework: SharedThing<'homework'> = {
  kind: 'homework',
  usernames: ['caio', 'caio'],
  paths: ['/all-i-have-access', '/bulk-upsert'],
  open({ school: { state } }) {
    state.activities = [];
    const caio = state.users.find(({ username }) => username === 'caio');
    const authorId = state.memberships.find(({ user_id }) => user_id === caio?.id)?.id ?? null;
    const draft = createEmptyHomework({ authorId, syllabusId: 's', chapterId: 'c', title: '' });
    const parts = state.studentGroups.slice(0, 9).map(({ id: studentGroupId }): Part<HomeworkStep> => {
      const idInClass = getIdInClass(draftId, studentGroupId);
      const activity = completeActivity({ ...draft, id: idInClass, studentGroupId, wasAssignedToWholeClass: true });
      return {
        choose({ below }) {
          const title = `Title ${below(1000)}`;
          const homework = activitiesAdapter.serialize({ ...activity, title });
          return { value: title, steps: [{ draftId, studentGroupId, idInClass, homework }] };
        },
        read: () =>
          state.activities
            .filter(({ student_group_id }) => student_group_id === studentGroupId)
            .map(({ title }) => title)
            .join(),
      };
    });
    return { id: draftId, parts };
  },
};
