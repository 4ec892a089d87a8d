import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ScreenNavigator } from '@/kit/navigation';
import { ProfilePicturesList } from './ProfilePicturesList';

test('lists the members by name, and closes', () => {
  const pop = jest.fn();
  const members = ['Zir', 'Érica', 'bia'].map((name) => ({ name }));
  render(
    <ProfilePicturesList
      members={members}
      navigator={{ pop } as Partial<ScreenNavigator> as ScreenNavigator}
      title="3 colegas"
    />,
  );
  expect(screen.getAllByText(/^(Zir|Érica|bia)$/).map(({ props }) => props.children)).toEqual(['bia', 'Érica', 'Zir']);
  fireEvent.press(screen.getByLabelText('Voltar à tela anterior'));
  expect(pop).toHaveBeenCalled();
});
