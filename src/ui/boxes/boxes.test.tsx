import { render, screen } from '@testing-library/react-native';
import { modifyCellsInPlace } from '@/model/adapters/cellPreparation';
import { getContentRestrictions } from '@/model/chapters/contentRestrictions';
import { ContentBox } from '@/model/models/ContentBox';
import { BoxRenderer } from '../pages/BoxRenderer';

const look = { scale: 1, primaryColor: '#112233', secondaryColor: '#445566' };
const cells = () =>
  modifyCellsInPlace([
    { id: '1', type: 'TextCell', content: '<p>Chove.</p>' },
    { id: '2', type: 'TeacherTipCell', content: '<p>Abra a janela.</p>' },
  ]);

test.each([
  ['watch_v2', 'Arte &amp; <em>ciência</em>', 'Assista: Arte & ciência'],
  ['suggestion_to_watch', '', 'Sugestão para assistir'],
  ['suggestion_to_read', null, 'Sugestão para ler'],
  ['basic', 'Não se lê', null],
  ['kind_of_next_year', 'Não se lê', null],
])('a box "%s" titled "%s" is called "%s", and holds what a student may read', (type, title, name) => {
  render(
    <BoxRenderer
      box={ContentBox.load({ id: 'b', type, title, cells: cells() })}
      look={look}
      shouldRestrictCell={getContentRestrictions('student').cell}
    />,
  );
  if (name) expect(screen.getByText(name)).toBeTruthy();
  else expect(screen.queryByText(/Não se lê/)).toBeNull();
  expect(screen.getByText('Chove.')).toBeTruthy();
  expect(screen.queryByText('Abra a janela.')).toBeNull();
});
