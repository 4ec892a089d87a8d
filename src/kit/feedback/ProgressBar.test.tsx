import { render, screen } from '@testing-library/react-native';
import { ProgressBar } from './ProgressBar';

it.each([Number.NaN, 2 / 0])('a share of nothing (%d) is an empty bar', (progress) => {
  const draw = (share: number) => {
    render(<ProgressBar progress={share} />);
    return JSON.stringify(screen.toJSON());
  };
  expect(draw(progress)).toBe(draw(0));
});
