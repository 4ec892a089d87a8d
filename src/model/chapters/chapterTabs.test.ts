import type { ChapterSummary } from '@/model/records/studentGroup';
import { User } from '../models/User';
import { getPlainTabLabels, getTabsCount } from './chapterTabs';

it('names the last tab by who reads', () => {
  const last = (role: 'student' | 'coordinator') => getPlainTabLabels(new User({ roles: [role] }))[3].label;
  expect([last('student'), last('coordinator')]).toEqual(['MEU ESTUDO', 'DESTAQUES']);
});

it('counts what the class has of a chapter', () => {
  const summary = {
    homeworkSummaries: [
      { id: '1', studentGroupId: 'a', tagIds: ['7B'] },
      { id: '2', studentGroupId: 'b', tagIds: ['7A'] },
      { id: '3', tagIds: ['7A'] },
    ],
    assignmentSummaries: [],
    assignmentIds: ['x', 'y'],
    extraContentSummaries: [],
    extraContentIds: ['z'],
  } as unknown as ChapterSummary;
  expect(getTabsCount(summary, 4, ['7A'], 'a')).toEqual({ attachments: 1, homework: 4, highlights: 4 });
  expect(getTabsCount(undefined, null, ['7A'], 'a')).toEqual({ attachments: 0, homework: 0, highlights: 0 });
});
