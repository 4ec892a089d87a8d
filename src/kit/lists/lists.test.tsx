import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { FlatList, RefreshControl, ScrollView, type ScrollViewInstance, Text, TextInput } from 'react-native';
import { eventBus } from '@/common/eventBus';
import { device } from '@/platform/pretend/pretend';
import { InViewContext } from '../contexts/InViewContext';
import { ArrowKeyScrollView } from './ArrowKeyScrollView';
import { getPages } from './ButtonScrollableHorizontalFlatList';
import { CollapsibleHeaderContainer } from './CollapsibleHeaderContainer';
import { DividerListView } from './DividerListView';
import { getListRefreshProps } from './getListRefreshProps';
import { KebabMenu } from './KebabMenu';
import { TabSelector } from './TabSelector';
import { useTabMarker } from './useTabMarker';
import { type ScrollableList, ViewabilityAwareFlatList } from './ViewabilityAwareFlatList';

describe('ViewabilityAwareFlatList', () => {
  const data = Array.from({ length: 200 }, (_, index) => index);
  const show = (first: number, last: number) =>
    fireEvent(screen.UNSAFE_getByType(FlatList), 'viewableItemsChanged', {
      viewableItems: data.slice(first, last + 1).map((index) => ({ index, item: index, isViewable: true })),
      changed: [],
    });

  it('draws again only the rows whose visibility changed', () => {
    const drawn: [number, boolean][] = [];
    const renderItem = ({ index, isVisible }: { index: number; isVisible: boolean }) => {
      drawn.push([index, isVisible]);
      return <Text>{index}</Text>;
    };
    render(
      <ViewabilityAwareFlatList
        data={data}
        initialNumToRender={200}
        keyExtractor={String}
        lookahead={1}
        renderItem={renderItem}
      />,
    );
    show(3, 5);
    drawn.length = 0;
    show(4, 6);
    expect(drawn).toEqual([
      [2, false],
      [7, true],
    ]);
  });

  it('opens at a row that is not there yet, nor measured, or at the nearest', () => {
    jest.useFakeTimers();
    const to = jest.spyOn(FlatList.prototype, 'scrollToIndex');
    const list = createRef<ScrollableList>();
    const draw = (rows: number) => (
      <ViewabilityAwareFlatList
        data={data.slice(0, rows)}
        initialScrollIndex={150}
        keyExtractor={String}
        ref={list}
        renderItem={({ index }) => <Text>{index}</Text>}
      />
    );
    const { rerender } = render(draw(0));
    act(() => jest.advanceTimersByTime(100));
    expect(to).not.toHaveBeenCalled();
    rerender(draw(100));
    act(() => jest.advanceTimersByTime(2000));
    act(() => list.current?.scrollToIndex({ index: -3 }));
    expect(to.mock.calls.map(([{ index }]) => index)).toEqual([...Array(11).fill(99), 0]);
    to.mockRestore();
    jest.useRealTimers();
  });
});

it.each([
  ['from the start', 0, 760, 10, { current: 0, next: 3, previous: 0 }],
  ['near the end, to the last full page', 1440, 760, 10, { current: 6, next: 7, previous: 3 }],
  ['in a view narrower than a row', 0, 200, 10, null],
  ['when all rows are in view', 0, 760, 3, null],
])('pages a carousel %s', (_, offset, viewWidth, rowCount, pages) => {
  expect(getPages({ offset, rowWidth: 240, viewWidth, rowCount })).toEqual(pages);
});

it.each([
  ['a screen that opts out', { onRefresh: null, refreshing: true }, false, false],
  ['a screen that says nothing', {}, false, false],
  ['a list that cannot be refreshed now', { refreshing: false }, true, false],
  ['a list with a handler', { refreshing: false, onRefresh: () => {} }, true, true],
])('gives %s its pull to refresh', (_, refresh, hasProp, hasControl) => {
  const props = getListRefreshProps(refresh);
  expect('refreshControl' in props).toBe(hasProp);
  expect(!!props.refreshControl).toBe(hasControl);
});

it.each([
  ['ios', false],
  ['android', true],
] as const)('on %s a refresh that nobody pulled for shows its spinner: %s', (os, isShown) => {
  device.os = os;
  const draw = (refreshing: boolean) => <ScrollView {...getListRefreshProps({ refreshing, onRefresh: () => {} })} />;
  const { rerender } = render(draw(true));
  const control = () => screen.UNSAFE_getByType(RefreshControl).props;
  expect(control().refreshing).toBe(isShown);
  rerender(draw(false));
  act(() => control().onRefresh());
  rerender(draw(true));
  expect(control().refreshing).toBe(true);
  for (const refreshing of [false, true]) rerender(draw(refreshing));
  expect(control().refreshing).toBe(isShown);
  device.os = 'android';
});

it('counts rows without an item, and draws nothing for them', () => {
  render(
    <DividerListView
      data={[{ item: 'Ana', key: 'a' }, { key: 'b' }, { item: 'Carla', key: 'c' }]}
      renderItem={(name, index) => <Text>{`${index} ${name}`}</Text>}
    />,
  );
  expect(screen.getAllByText(/./).map(({ props }) => props.children)).toEqual(['0 Ana', '2 Carla']);
});

it('opens a folded section when its own group is asked to open', () => {
  render(
    <CollapsibleHeaderContainer title="Outras unidades" groupName="ChapterCover" initiallyCollapsed collapseDisabled>
      <Text>Turma B</Text>
    </CollapsibleHeaderContainer>,
  );
  const ask = (targetGroupName: string) =>
    act(() => eventBus.emit('collapsibleHeader.expandAllOnTargetGroup', { targetGroupName }));
  ask('Other');
  expect(screen.queryByText('Turma B')).toBeNull();
  ask('ChapterCover');
  expect(screen.getByText('Turma B')).toBeTruthy();
});

it('reports a press on another tab only', () => {
  const onChange = jest.fn();
  jest.useFakeTimers();
  render(
    <TabSelector
      tabs={[
        { title: 'Capítulos', count: 0 },
        { title: 'Atividades', count: 3 },
      ]}
      selectedIndex={0}
      onChangeSelectedIndex={onChange}
    />,
  );
  for (const title of ['Capítulos', 'Atividades (3)']) fireEvent.press(screen.getByText(title));
  jest.advanceTimersByTime(50);
  jest.useRealTimers();
  expect(onChange.mock.calls).toEqual([[1]]);
});

/** A tab that stands at `x` when it is measured. */
const tabAt = (x: number, width = 80) => ({
  measure: (tell: (x: number, y: number, width: number, height: number, pageX: number, pageY: number) => void) =>
    tell(x, 0, width, 50, x, 0),
});

it('keeps the marker of tabs that are hidden for a while', () => {
  const { current } = renderHook(() => useTabMarker('Semana')).result;
  for (const size of [1, 0]) {
    current.holdTab('Semana', tabAt(0, 80 * size));
    current.barChanged(300 * size);
    current.tabChanged('Semana');
  }
  expect(JSON.stringify(current.marker.width)).toBe('80');
});

it('leaves the marker under its tab when one before it is removed, and after a turn', () => {
  const { result, rerender } = renderHook(useTabMarker, { initialProps: 'Perfil' });
  const { current } = result;
  for (const [index, name] of ['Semana', 'Turmas', 'Perfil'].entries()) current.holdTab(name, tabAt(index * 80));
  current.barChanged(300);
  expect(JSON.stringify(current.marker.left)).toBe('160');
  rerender('Perfil');
  result.current.holdTab('Perfil', tabAt(80));
  result.current.tabChanged('Perfil');
  expect(JSON.stringify(current.marker.left)).toBe('80');
  // When the device is turned, a browser reports the new width of the bar, but not the new places of the tabs.
  result.current.holdTab('Perfil', tabAt(300));
  result.current.barChanged(600);
  expect(JSON.stringify(current.marker.left)).toBe('300');
});

it('runs the chosen action of a menu, and none for "Cancelar"', () => {
  jest.useFakeTimers();
  const edit = jest.fn();
  const remove = jest.fn();
  render(
    <KebabMenu
      options={[
        { key: 'edit', text: 'Editar', iconName: 'edit', onPress: edit },
        { key: 'delete', text: 'Excluir', iconName: 'delete', onPress: remove },
      ]}
    />,
  );
  for (const choice of ['Cancelar', 'Excluir']) {
    fireEvent.press(screen.getByTestId('kebab'));
    fireEvent.press(screen.getByTestId(choice));
    act(() => jest.advanceTimersByTime(1000));
  }
  jest.useRealTimers();
  expect(edit).not.toHaveBeenCalled();
  expect(remove).toHaveBeenCalledTimes(1);
});

test('arrow keys move the page in view, and no page while somebody types', () => {
  const [scrollTo, down, up] = [jest.fn(), 40, 38];
  const ref = { current: null as ScrollViewInstance | null };
  const page = (isInView: boolean) => (
    <InViewContext value={isInView}>
      <ArrowKeyScrollView ref={ref} testID="page">
        <TextInput testID="answer" />
      </ArrowKeyScrollView>
    </InViewContext>
  );
  render(page(true));
  ref.current = { scrollTo } as unknown as ScrollViewInstance;
  fireEvent(screen.getByTestId('page'), 'layout', { nativeEvent: { layout: { height: 800 } } });
  device.key(down);
  const sizes = { contentSize: { height: 9000 }, layoutMeasurement: { height: 800 } };
  const scrolled = { ...sizes, contentOffset: { y: 1000 } };
  fireEvent.scroll(screen.getByTestId('page'), { nativeEvent: scrolled });
  device.key(up);
  expect(device.key(37)).toBe(false);
  const field = jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValue({} as never);
  expect(device.key(down)).toBe(false);
  field.mockRestore();
  screen.rerender(page(false));
  expect(device.key(down)).toBe(false);
  expect(scrollTo.mock.calls.map(([{ y }]) => y)).toEqual([400, 600]);
});
