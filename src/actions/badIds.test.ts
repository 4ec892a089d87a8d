import { flushPromises } from '@/common/promiseUtils';
import type { SyllabusInterval } from '@/model/records/syllabus';
import type { Deferred } from '@/store/deferredActions';
import { deleteHelpedMe, fetchHelpedMes } from './helpedMes';
import { checkIfEmailExists, fetchInviteInfo, isUsernameAvailable } from './invitations';
import { loginWithEmailAndPass } from './login';
import { editSchoolUnit, saveMembershipUpdate } from './memberships';
import { markOnboardingAsViewed } from './onboarding';
import { getPasswordResetLink } from './passwordReset';
import { joinStudentGroup } from './profile';
import { signinWithMembershipToken, signupWithMembershipToken, signupWithTokenEmailAndPassword } from './signup';
import { markActivityAsDone } from './studyPlan';
import { exportSyllabusToDrive } from './syllabi';
import { openApp } from './testing/openApp';

type App = Awaited<ReturnType<typeof openApp>>;

const badIds = ['', '.', '..', 'a/b', '../x', 'a?b=1', 'a#b', '%2e%2e'];
const interval = { displayName: '2026' } as SyllabusInterval;

const creators: Record<string, (id: string, app: App) => Deferred> = {
  checkIfEmailExists: (id) => checkIfEmailExists(id),
  deleteHelpedMe: (id, { dispatch, state }) => {
    const mark = { id, homeworkId: 'h', exerciseId: 'e', cardId: 'c', memberId: state().user.membershipId };
    dispatch({ type: 'HELPED_MES_FOR_HOMEWORK_FETCH_SUCCESS', homeworkId: 'h', helpedMes: [mark] });
    return deleteHelpedMe('h', 'e', 'c');
  },
  editSchoolUnit: (id) => editSchoolUnit(id, [], 2026),
  exportSyllabusToDrive: (id) => exportSyllabusToDrive(id, 'token'),
  fetchHelpedMes: (id) => fetchHelpedMes(id),
  fetchInviteInfo: (id) => fetchInviteInfo(id),
  getPasswordResetLink: (id) => getPasswordResetLink(id),
  isUsernameAvailable: (id) => () => isUsernameAvailable(id),
  joinStudentGroup: (id, { state }) => joinStudentGroup(id, state().user),
  'markActivityAsDone, plan': (id) => markActivityAsDone(id, 'activity', interval),
  'markActivityAsDone, activity': (id) => markActivityAsDone('plan', id, interval),
  markOnboardingAsViewed: (id) => markOnboardingAsViewed(id),
  saveMembershipUpdate: (id) => saveMembershipUpdate(id, { fullName: 'Ana', roles: [] }),
  signinWithMembershipToken: (id) => signinWithMembershipToken(id, 'a@x.example', 'segredo'),
  signupWithMembershipToken: (id) => signupWithMembershipToken(id, 'a@x.example', 'segredo', 'Ana'),
  signupWithTokenEmailAndPassword: (id) => signupWithTokenEmailAndPassword({ token: id, username: 'lia' }),
};

let app: App;

beforeAll(async () => {
  app = await openApp();
  await app.dispatch(loginWithEmailAndPass('lia', 'beira-rio'));
  await app.settle();
});

test.each(Object.entries(creators))('%s sends a bad id as one segment, or not at all', async (_, create) => {
  const { control } = app.school;
  const ask = async (id: string) => {
    control.clear();
    control.fault({ path: '', kind: 'fail', status: 400 });
    await Promise.resolve()
      .then(() => app.dispatch(create(id, app)))
      .catch(() => {});
    await flushPromises();
    return control.received().map(({ address }) => address);
  };
  const [address = ''] = await ask('good-id');
  expect(address).toContain('good-id');
  for (const id of badIds) {
    const allowed = address.replace('good-id', encodeURIComponent(id));
    expect((await ask(id)).filter((sent) => sent !== allowed || /^\.{0,2}$/.test(id))).toEqual([]);
  }
});
