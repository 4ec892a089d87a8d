import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Image, TextInput } from 'react-native';
import { Provider } from 'react-redux';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import { makeExercise } from '@/model/activities/fixtures';
import { modifyCellsInPlace } from '@/model/adapters/cellPreparation';
import { ContentBoxTypes } from '@/model/chapters/contentBoxTypes';
import { ContentBox } from '@/model/models/ContentBox';
import { createTestStore } from '@/store/fixtures';
import { triggerNotification } from '@/store/notifications/notification';
import { BoxRenderer } from '../pages/BoxRenderer';

jest.mock('../exercises/ExerciseCell', () => ({ ExerciseCell: () => <MockAnswerField /> }));
function MockAnswerField() {
  const [answer, setAnswer] = useState('');
  return <TextInput value={answer} onChangeText={setAnswer} testID="answer" />;
}

const look = { scale: 1, primaryColor: '#112233', secondaryColor: '#445566' };
const cells = [
  { type: 'ImageCell', inline: true, uri: 'https://vantel.example/sol.png' },
  { type: 'TextCell', content: '<p>Chove.</p>' },
  { type: 'ExerciseCell', exercise: makeExercise('e', 'Essay') },
];
const makeBox = (type: string) =>
  ContentBox.load({
    id: 'b',
    type,
    cells: modifyCellsInPlace(cells.map((cell, index) => ({ id: `${index}`, ...cell }))),
  });
const store = createTestStore();
const draw = (box: ContentBox, windowWidth: number) => (
  <Provider store={store as never}>
    <OrientationContext value={{ orientation: 'PORTRAIT', windowWidth, windowHeight: 1024 }}>
      <BoxRenderer box={box} look={look} />
    </OrientationContext>
  </Provider>
);

beforeEach(() => void jest.spyOn(Image, 'getSize').mockReturnValue(undefined as never));

test('in no box does a turned tablet take what is typed below a picture and its text', () => {
  let answered = 0;
  const lost = Object.values(ContentBoxTypes).filter((type) => {
    const box = makeBox(type);
    render(draw(box, 768));
    const isAnswered = screen.queryByTestId('answer');
    answered += isAnswered ? 1 : 0;
    if (isAnswered) fireEvent.changeText(isAnswered, 'evapora');
    screen.rerender(draw(box, 1024));
    const isLost = isAnswered && screen.getByTestId('answer').props.value !== 'evapora';
    screen.unmount();
    return isLost;
  });
  expect(lost).toEqual([]);
  expect(answered).toBe(94); // all kinds of box but twelve, whose exercises are answered on paper
});

test('neither an answer nor a notice draws a frame again', () => {
  const drawn = Object.values(ContentBoxTypes).filter((type) => {
    const box = makeBox(type);
    let reads = 0;
    Object.defineProperty(box, 'type', {
      get() {
        reads += 1;
        return type;
      },
    });
    render(draw(box, 768));
    const before = reads;
    const answer = screen.queryByTestId('answer');
    if (answer) fireEvent.changeText(answer, 'evapora');
    act(() => void store.dispatch(triggerNotification('Sem internet', 'error')));
    screen.unmount();
    return !before || reads > before;
  });
  expect(drawn).toEqual([]);
});
