import { addSubject } from './chapterSubject';
import { defaultSubjectColors } from './knownSubjects';

const history = { id: 'h', name: 'História', color: '#111111' };

it.each([
  [{ topics: ['t1'], subjects: ['gone', 'h'] }, history],
  [{ subjects: { main: 'h' } }, history],
  [{ subjects: ['gone'] }, { ...defaultSubjectColors, id: '' }],
  [null, { ...defaultSubjectColors, id: '' }],
])('finds the subject among %j', (classifications, subject) => {
  expect(addSubject({ h: history }, { classifications })).toEqual({ classifications, subject });
});
