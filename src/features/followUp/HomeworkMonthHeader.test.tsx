/*
 * Renders the month header with four sets of numbers and compares the month name, the details and
 * the presence of the toggle sign. The rows cover the plural, the singular, a month where nothing
 * has ended and an empty month.
 */
import { render, screen } from '@testing-library/react-native';
import { HomeworkMonthHeader } from './HomeworkMonthHeader';

test.each([
  [1, 3, 2, 0.756, 'Janeiro', '02 atividades encerradas - Média de entrega: 76%'],
  [2, 1, 1, 0, 'Fevereiro', '01 atividade encerrada - Média de entrega: 0%'],
  [3, 2, 0, 0, 'Março', '02 atividades em aberto'],
  [12, 0, 0, 0, 'Dezembro', 'Não houve atividades pelo Orvana'],
])('month %s with %s activities, of which %s have ended', (monthNumber, count, finished, average, month, details) => {
  render(
    <HomeworkMonthHeader
      deliveryAverage={average}
      finishedHomeworkCount={finished}
      homeworkCount={count}
      isCollapsed
      monthNumber={monthNumber}
    />,
  );
  expect(screen.getByText(month)).toBeTruthy();
  expect(screen.getByTestId('month-header-details')).toHaveTextContent(details);
  // The sign is hidden from accessibility, so the query has to include hidden elements. It is a
  // plus because the month is rendered collapsed.
  expect(Boolean(screen.queryByText('+', { includeHiddenElements: true }))).toBe(count > 0);
});
