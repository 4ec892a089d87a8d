import { createHelpedMe, deleteHelpedMe, fetchHelpedMes } from './helpedMes';
import { loginWithEmailAndPass } from './login';
import { failsWithin, openApp } from './testing/openApp';

const place = ['homework', 'exercise', 'card'] as const;

test('a mark that the school has already, or no more, is as good as set and removed', async () => {
  const { dispatch, state, school, settle } = await openApp();
  await dispatch(loginWithEmailAndPass('lia', 'beira-rio'));
  await settle();
  const given = { syllabus: 'Ciências 6º ano', group: '6º A', students: ['lia'], start: '-1', end: '+1' };
  school.give({ title: 'Para casa', ...given }).id = 'homework';
  const marks = () => state().helpedMes.homework?.exercise?.card ?? [];

  await dispatch(createHelpedMe(...place));
  expect([marks(), await dispatch(createHelpedMe(...place))]).toMatchObject([[{ cardId: 'card' }], undefined]);
  await dispatch(fetchHelpedMes('homework'));
  expect(marks()).toHaveLength(1);

  school.control.fault({ path: '/helped-mes/', kind: 'fail', status: 500, times: 1 });
  await expect(dispatch(deleteHelpedMe(...place))).rejects.toThrow('500');
  expect(marks()).toHaveLength(1);
  school.state.helpedMes = [];
  await dispatch(deleteHelpedMe(...place));
  expect(marks()).toEqual([]);

  const ofAnother = { id: '1', homeworkId: 'homework', exerciseId: 'exercise', cardId: 'card', memberId: 'caio' };
  dispatch({ type: 'HELPED_MES_FOR_HOMEWORK_FETCH_SUCCESS', homeworkId: 'homework', helpedMes: [ofAnother] });
  school.control.clear();
  await dispatch(deleteHelpedMe(...place));
  expect([marks(), school.control.received()]).toEqual([[ofAnother], []]);
});

test('a school that never answers keeps nobody from marking again', async () => {
  const { dispatch, school, settle } = await openApp();
  await dispatch(loginWithEmailAndPass('lia', 'beira-rio'));
  await settle();
  school.control.fault({ path: '/helped-mes', kind: 'never answer' });
  expect(await failsWithin(60_000, () => dispatch(createHelpedMe(...place)))).toBe(true);
});
