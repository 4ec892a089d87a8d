import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { longestExport } from '@/actions/ask';
import { googleAuthSuccess } from '@/actions/googleDrive/googleAuth';
import { giveUp } from '@/actions/googleDrive/googleSignIn';
import { seeDialog } from '@/kit/testing/seeDialog';
import { device } from '@/platform/pretend/pretend';
import { resetNotification } from '@/store/notifications/notification';
import type { Fault } from '../../../school/control';
import { PlanningIndexScene } from './plans/PlanningIndexScene';
import { PlanningReceiptScene } from './savedPlan/PlanningReceiptScene';
import { type OpenPlan, openPlan } from './testing/openPlan';

const { setTimeout: start } = globalThis;
afterEach(() => {
  globalThis.setTimeout = start;
});

const exportFailed = 'Falha ao exportar, tente novamente';
const isOpened = (name: string) => (plan: OpenPlan) => plan.opened.splice(0).some(({ screen: one }) => one === name);

interface Sender {
  draw?: Parameters<typeof openPlan>[3];
  path: string;
  /** The buttons that lead to the request; the last one sends it. */
  presses: string[];
  failed: string;
  /** Tells whether the app has shown a success, and closes it: the next attempt must not find it again. */
  takeSuccess(plan: OpenPlan): boolean | Promise<boolean>;
  /** Set where the app asks the school what became of a request whose reply was lost. */
  findsLost?: true;
}

const senders: Record<string, Sender> = {
  'saving a plan': {
    path: '/syllabi/',
    presses: ['SALVAR'],
    failed: 'Falha ao salvar. Tente novamente',
    takeSuccess: isOpened('PlanningReceipt'),
    findsLost: true,
  },
  'exporting a plan': {
    draw: (props) => <PlanningReceiptScene {...props} />,
    path: '/export',
    presses: ['EXPORTAR PARA O DRIVE', 'Exportar agora'],
    failed: exportFailed,
    takeSuccess: isOpened('PlanningExportSucceeded'),
  },
  'exporting all plans': {
    draw: ({ navigator }) => <PlanningIndexScene navigator={navigator} />,
    path: '/syllabi-export',
    presses: ['Exportar', 'EXPORTAR PARA O DRIVE'],
    failed: exportFailed,
    async takeSuccess(plan) {
      const isShown = screen.queryByText('ENTENDI') !== null;
      if (isShown) await plan.press('ENTENDI');
      await waitFor(() => expect(screen.queryByText('ENTENDI')).toBeNull());
      return isShown;
    },
  },
};

const faults: Record<string, Pick<Fault, 'kind'> & { status?: number }> = {
  'no line': { kind: 'refuse connection' },
  refused: { kind: 'fail', status: 500 },
  'never answered': { kind: 'never answer' },
  'reply lost': { kind: 'lose reply' },
};

test.each(Object.entries(senders))('%s on a bad line ends with the truth, and can be repeated', async (_, sender) => {
  const plan = await openPlan('caio', 'Ciências 6º ano', undefined, sender.draw);
  const { control, fetch } = plan.school;
  let line: Promise<void> | undefined;
  device.school(async (request) => {
    if (request.url.includes('/google/')) return Response.json({ access_token: 'short' });
    await line;
    return fetch(request);
  });
  act(() => void plan.dispatch(googleAuthSuccess('kept')));
  /** The editor sends nothing for a plan without changes. */
  const change = async (duration: string) => {
    if (!sender.draw) await plan.chooseDuration(/^\d AULAS$/, duration);
  };
  await change('9 aulas');
  let isSilent = false;
  globalThis.setTimeout = ((run: () => void, ms = 0) =>
    start(run, isSilent && (ms === 30_000 || ms === longestExport) ? 300 : ms)) as typeof setTimeout;

  async function seeOutcome() {
    const isOver = () => Boolean(plan.notice() || plan.opened.length > 0 || screen.queryByText('ENTENDI'));
    await waitFor(() => expect(isOver()).toBe(true));
    await waitFor(() => expect(screen.queryAllByLabelText('Carregando').length).toBe(0));
  }
  async function takeOutcome() {
    const notice = plan.notice() ?? null;
    act(() => void plan.dispatch(resetNotification()));
    return [await sender.takeSuccess(plan), notice];
  }
  const outcomes: Record<string, unknown> = {};
  for (const [name, fault] of Object.entries(faults)) {
    control.fault({ ...fault, path: sender.path, times: 1 } as Fault);
    isSilent = fault.kind === 'never answer';
    for (const text of sender.presses) await plan.press(text);
    await seeOutcome();
    outcomes[name] = await takeOutcome();
  }
  const told = [false, sender.failed];
  expect(outcomes).toEqual({
    'no line': told,
    refused: told,
    'never answered': told,
    'reply lost': sender.findsLost ? [true, null] : told,
  });

  isSilent = false;
  control.clear();
  await change('10 aulas');
  control.fault({ kind: 'slow', ms: 100, path: sender.path, times: 1 });
  for (const text of sender.presses.slice(0, -1)) await plan.press(text);
  const button = screen.getAllByText(sender.presses.at(-1) ?? '').at(-1) ?? screen.root;
  await seeDialog();
  fireEvent.press(button);
  fireEvent.press(button);
  await seeOutcome();
  expect([await takeOutcome(), control.received(sender.path).length]).toEqual([[true, null], 1]);

  // Whoever has gone to another screen before the reply comes stays there.
  let restore = () => {};
  line = new Promise((resolve) => {
    restore = resolve;
  });
  for (const text of sender.presses) await plan.press(text);
  plan.cover();
  restore();
  await waitFor(() => expect(screen.queryAllByLabelText('Carregando').length).toBe(0));
  await plan.settle();
  expect((await takeOutcome())[0]).toBe(false);
});

test.each(Object.entries(senders).slice(1))('%s ends when nobody lets the app into Google Drive', async (_, sender) => {
  const plan = await openPlan('caio', 'Ciências 6º ano', undefined, sender.draw);
  for (const text of sender.presses) await plan.press(text);
  act(() => void plan.dispatch(giveUp()));
  await plan.settle();
  expect(plan.notice()).toMatch(/^Erro na conexão com o Google Drive\.$|^Falha ao exportar, tente novamente$/);
  await waitFor(() => expect(screen.queryAllByLabelText('Carregando').length).toBe(0));
});
