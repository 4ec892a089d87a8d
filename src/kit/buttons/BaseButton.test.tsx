import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { colors } from '@/common/styles/colors';
import { SegmentContext } from '../contexts/SegmentContext';
import { BaseButtonWithoutPublicConstants as BaseButton, type BaseButtonProps } from './BaseButton';
import { type ButtonSize, type ButtonState, type ButtonType, getColorsForStateAndType } from './buttonStyles';
import { ChipButton } from './ChipButton';

const lookOf = (testID: string) => StyleSheet.flatten(screen.getByTestId(testID).props.style);

it.each<[ButtonState, ButtonType, string, string, string, string]>([
  ['HOVERED', 'FILLED', colors.NEUTRAL_LIGHTEST, 'rgb(255, 255, 255)', 'rgb(71, 106, 185)', 'rgb(71, 106, 185)'],
  ['HOVERED', 'TEXT_ONLY', colors.TRANSPARENT, 'rgb(71, 106, 185)', colors.TRANSPARENT, colors.TRANSPARENT],
  ['FOCUSED', 'BORDERED', colors.NEUTRAL_LIGHTEST, 'rgb(10, 56, 161)', 'rgb(255, 255, 255)', colors.RED],
  ['DISABLED', 'FILLED', colors.GOLD, colors.NEUTRAL_LIGHTEST, colors.NEUTRAL_DARK, colors.NEUTRAL_DARK],
  ['DISABLED', 'BORDERED', colors.GOLD, colors.NEUTRAL_DARK, colors.GOLD, colors.NEUTRAL_DARK],
])('colours a %s %s button', (state, type, mask, labelColor, backgroundColor, borderColor) => {
  expect(getColorsForStateAndType(colors.DARK_BLUE, mask, colors.RED, state, type)).toEqual({
    labelColor,
    backgroundColor,
    borderColor,
  });
});

it('is focused again after it was disabled in between', () => {
  const draw = (disabled: boolean) => <ChipButton type="BORDERED" label="Enviar" disabled={disabled} testID="chip" />;
  const { rerender } = render(draw(false));
  fireEvent(screen.getByTestId('chip'), 'focus');
  expect(lookOf('chip').borderWidth).toBe(3);
  rerender(draw(true));
  expect(lookOf('chip').borderWidth).toBe(1);
  rerender(draw(false));
  expect(lookOf('chip').borderWidth).toBe(3);
});

it('shows a spinner and takes no press while loading', () => {
  const onPress = jest.fn();
  const props: BaseButtonProps = {
    label: 'Enviar',
    loadingLabel: 'Enviando',
    onPress,
    icon: <MaterialIcons name="send" />,
  };
  const { rerender } = render(<BaseButton {...props} loading />);
  fireEvent.press(screen.getByText('Enviando'));
  expect(onPress).not.toHaveBeenCalled();
  expect(screen.getByLabelText('Carregando')).toBeTruthy();
  rerender(<BaseButton {...props} loading disabled />);
  expect(screen.queryByLabelText('Carregando')).toBeNull();
});

it('writes its label in the letters of the school years on screen', () => {
  render(
    <SegmentContext value="initial">
      <ChipButton label="Enviar" />
    </SegmentContext>,
  );
  expect(StyleSheet.flatten(screen.getByText('Enviar').props.style).fontFamily).toBe('Nunito-Bold');
});

it.each(Object.keys(BaseButton.SIZES) as ButtonSize[])(
  'at %s holds its whole label on phones with the largest letters',
  (size) => {
    render(<BaseButton label="Entregar" size={size} testID="button" />);
    const { maxFontSizeMultiplier, style } = screen.getByText('Entregar').props;
    const { borderWidth, minHeight } = lookOf('button');
    expect(StyleSheet.flatten(style).lineHeight * Math.min(3, maxFontSizeMultiplier)).toBeLessThanOrEqual(
      Number(minHeight) - 2 * Number(borderWidth),
    );
  },
);

it('builds no new style sheet when nothing changed', () => {
  const draw = () => <ChipButton label="Enviar" size="LARGE" uppercase />;
  const { rerender } = render(draw());
  const create = jest.spyOn(StyleSheet, 'create');
  for (let redraw = 0; redraw < 100; redraw++) rerender(draw());
  expect(create).not.toHaveBeenCalled();
  create.mockRestore();
});
