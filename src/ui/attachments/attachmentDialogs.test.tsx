import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { SegmentContext } from '@/kit/contexts/SegmentContext';
import { seeDialog } from '@/kit/testing/seeDialog';
import { AddLinkModal } from './AddLinkModal';
import { DrivePermissionRequestModal } from './DrivePermissionRequestModal';

test.each([
  ['escola.example.br/aula?pagina=2', 'http://escola.example.br/aula?pagina=2'],
  ['https://escola.example.br', 'https://escola.example.br'],
  ['HTTP://escola.example.br', null],
  [' escola.example.br', null],
  ['escola:8080', null],
  ['', null],
])('the link "%s" is attached as %s', (typed, attached) => {
  const [onAddLink, onHideModal] = [jest.fn(), jest.fn()];
  render(<AddLinkModal visible onAddLink={onAddLink} onHideModal={onHideModal} />);
  const input = screen.getByTestId('add-link-input');
  fireEvent.changeText(input, typed);
  fireEvent(input, 'submitEditing');
  const complaint = () => screen.queryByText('Link inválido. Revise e tente novamente.');
  expect(onAddLink.mock.calls).toEqual(attached ? [[attached]] : []);
  expect(onHideModal).toHaveBeenCalledTimes(attached ? 1 : 0);
  expect(complaint() === null).toBe(!!attached);
  fireEvent.changeText(input, `${typed}a`);
  expect(complaint()).toBeNull();
});

test('whoever sends files of Google Drive is asked in the early years too, and can always refuse', async () => {
  const [onAccept, onReject] = [jest.fn(), jest.fn()];
  const dialog = (isOnline: boolean, isLoading = false) => (
    <SegmentContext value="initial">
      <DrivePermissionRequestModal visible {...{ isOnline, isLoading, onAccept, onReject }} />
    </SegmentContext>
  );
  render(dialog(false));
  expect(screen.getByText('Permitir')).toBeDisabled();
  screen.rerender(dialog(true, true));
  expect(screen.queryByText('Permitir')).toBeNull();
  expect(screen.getByLabelText('Carregando')).toBeTruthy();
  await seeDialog();
  fireEvent.press(screen.getByText('Não alterar as permissões'));
  await waitFor(() => expect(onReject).toHaveBeenCalledTimes(1));
});
