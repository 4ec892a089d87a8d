import { render, screen } from '@testing-library/react-native';
import { GreetingMessage } from './GreetingMessage';

test.each([
  [0, 0, 0, 'você não tem atividades para fazer, mas que tal revisar algumas que já se encerraram?'],
  [2, 0, 0, 'você já entregou as atividades que tinha pra fazer. Mandou bem!'],
  [1, 1, 1, 'você tem 01 atividade para fazer que está se encerrando.'],
  [3, 2, 2, 'você tem 02 atividades para fazer que estão se encerrando.'],
  [3, 3, 0, 'você tem 03 atividades para fazer.'],
  [5, 5, 1, 'você tem 05 atividades para fazer e, dessas,\n01 está perto do prazo final.'],
])('of %d open activities %d are to do and %d closing', (open, toDo, closing, message) => {
  render(<GreetingMessage open={open} toDo={toDo} closing={closing} />);
  expect(screen.getByText(message)).toBeTruthy();
});
