/*
 * Drives the header and the sheet of options together, through a small list that keeps the applied
 * keys in its state. The sheet is opened several times in one test, since what matters is what one
 * opening leaves behind for the next: nothing after closing, the new choice after applying.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { seeDialog } from '@/kit/testing/seeDialog';
import { availableHomeworkFilters } from '@/model/activities/homeworkFilters';
import { availableStudentOrderings } from '@/model/students/studentOrderings';
import { ListOptionsHeader } from './ListOptionsHeader';
import { ListOptionsModal } from './ListOptionsModal';

const applied = jest.fn();

function List() {
  const [isOpen, setOpen] = useState(false);
  // Starts with no ordering and with a filter in force, so that both a null and a set key are
  // tried as initial values.
  const [keys, setKeys] = useState<[ordering: string | null, filter: string | null]>([null, 'last60days']);
  return (
    <>
      <ListOptionsHeader onButtonPress={() => setOpen(true)} selectedOptionLabels={[]} />
      <ListOptionsModal
        availableFilters={availableHomeworkFilters}
        availableOrderings={availableStudentOrderings}
        initiallySelectedFilterKey={keys[1]}
        initiallySelectedOrderingKey={keys[0]}
        onHide={() => setOpen(false)}
        onOptionsSelection={(...chosen) => {
          // The spy sees the arguments as they come, ordering before filter. Feeding them back as
          // the initially selected keys is what makes an applied choice checked at the next
          // opening.
          applied(...chosen);
          setKeys(chosen);
        }}
        visible={isOpen}
      />
    </>
  );
}

/**
 * Waits until the text is there before pressing it, so it also works for options of a sheet that
 * has just been asked for.
 */
const press = async (text: string) => {
  fireEvent.press(await screen.findByText(text));
  await seeDialog();
};
/**
 * Test ids of the checked radios in the order of the screen, filters before orderings.
 */
const getChecked = () => screen.getAllByRole('radio', { checked: true }).map(({ props }) => props.testID);

test('a choice counts once it is applied, and is forgotten when the sheet is closed', async () => {
  render(<List />);
  await press('FILTRAR POR');
  expect(getChecked()).toEqual(['touchable-last60days']);
  await press('Ano inteiro');
  await press('Z-A');
  expect(getChecked()).toEqual(['touchable-wholeYear', 'touchable-zToA']);
  // Both marks are set but not applied at this point. Closing must report nothing, and the next
  // opening must show the old filter again.
  fireEvent.press(screen.getByLabelText('Fechar'));
  await seeDialog();
  expect(applied).not.toHaveBeenCalled();

  await press('FILTRAR POR');
  expect(getChecked()).toEqual(['touchable-last60days']);
  await press('APLICAR');
  // Applying without a press reports the choice that was in force, and the ordering stays null.
  expect(applied).toHaveBeenLastCalledWith(null, 'last60days');

  await press('FILTRAR POR');
  await press('Ano inteiro');
  await press('APLICAR');
  expect(applied).toHaveBeenLastCalledWith(null, 'wholeYear');
  await press('FILTRAR POR');
  // The ordering "Z-A" from the first opening has not come back either.
  expect(getChecked()).toEqual(['touchable-wholeYear']);
});
