import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import DragList from 'react-native-draglist';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { requireRecord } from '@/common/invariant';
import { fetchResources } from '@/data/resources/fetchResources';
import { getSyllabiResource } from '@/data/selectors/syllabusResources';
import { PlaceContext, uncovered } from '@/kit/contexts/PlaceContext';
import type { ScreenNavigator } from '@/kit/navigation';
import { seeDialog } from '@/kit/testing/seeDialog';
import { device } from '@/platform/pretend/pretend';
import { PlanningOverviewScene } from '../editor/PlanningOverviewScene';

type Prepare = Parameters<typeof openSignedIn>[1];
type Draw = (props: { navigator: ScreenNavigator; syllabusId: string }) => ReactNode;

const drawEditor: Draw = (props) => <PlanningOverviewScene {...props} />;

/** A person of the sample school in front of a plan. */
export async function openPlan(username: string, title: string, prepare?: Prepare, draw = drawEditor) {
  const app = await openSignedIn(username, prepare);
  const { school, dispatch, state } = app;
  const getHeld = () =>
    requireRecord(
      school.state.syllabi.find(({ display_name }) => display_name === title),
      `There is no "${title}"`,
    );
  let isOnTop = true;
  app.show(
    <PlaceContext value={{ ...uncovered, isOnTop: () => isOnTop }}>
      {draw({ navigator: app.navigator, syllabusId: getHeld().id })}
    </PlaceContext>,
  );
  await waitFor(() => expect(screen.queryAllByLabelText('Carregando').length).toBe(0), { timeout: 30_000 });
  await app.settle();

  /** Waits before and after: a new dialog takes no press at first, and a button acts only in the next frame. */
  async function press(text: string | RegExp) {
    await screen.findAllByText(text);
    await seeDialog();
    fireEvent.press(requireRecord(screen.getAllByText(text).at(-1), `${text}`));
    await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  }
  return {
    ...app,
    getHeld,
    press,
    notice: () => state().notification?.message,
    cover: () => {
      isOnTop = false;
    },
    refresh: () =>
      act(async () => {
        await fetchResources([getSyllabiResource(state())], dispatch, state().user, { force: true });
      }),
    /** Moves a card to another place in the list. The title of a period counts as a place, too. */
    move: (from: number, to: number) => act(async () => screen.UNSAFE_getByType(DragList).props.onReordered(from, to)),
    async chooseDuration(shown: string | RegExp, chosen: string) {
      await press(shown);
      await press(chosen);
      await waitFor(() => expect(screen.queryByText(chosen)).toBeNull());
    },
    leave: {
      'the cross': () => fireEvent.press(screen.getByTestId('planning-close')),
      'the back button': () => act(() => void device.back()),
    },
  };
}

export type OpenPlan = Awaited<ReturnType<typeof openPlan>>;
