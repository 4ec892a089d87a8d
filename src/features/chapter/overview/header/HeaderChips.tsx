import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ComponentProps } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { TransparentChipButton } from '@/ui/buttons/TransparentChipButton';
import type { CoverHeaderProps } from './CoverHeader';

type IconName = ComponentProps<typeof MaterialCommunityIcons>['name'];
type Chip = { icon: IconName; text: string; label?: string; onPress?: () => void };

type HeaderChipsProps = Pick<
  CoverHeaderProps,
  | 'chapterDescription'
  | 'isChapterRated'
  | 'onChapterRatingPress'
  | 'onPinChapter'
  | 'onUnPinChapter'
  | 'onPrintChapterButtonPress'
>;

const getChips = ({ chapterDescription, isChapterRated, ...actions }: HeaderChipsProps): Chip[] => [
  {
    icon: isChapterRated ? 'check' : 'lightbulb-outline',
    text: isChapterRated ? 'Capítulo avaliado' : 'Avaliar capítulo',
    onPress: actions.onChapterRatingPress,
  },
  chapterDescription?.pinned
    ? { icon: 'cloud-off-outline', text: 'Remover', label: 'Remover do aparelho', onPress: actions.onUnPinChapter }
    : { icon: 'cloud-download', text: 'Baixar', label: 'Baixar capítulo', onPress: actions.onPinChapter },
  { icon: 'printer', text: 'Imprimir', label: 'Imprimir capítulo', onPress: actions.onPrintChapterButtonPress },
];

/** What can be done with the chapter as a whole. */
export const HeaderChips = (props: HeaderChipsProps) => (
  <View pointerEvents="box-none" style={styles.chips}>
    {getChips(props)
      .filter(({ onPress }) => onPress)
      .map(({ icon, text, label = text, onPress }) => (
        <TransparentChipButton
          key={text}
          accessibilityLabel={label}
          height={27}
          icon={<MaterialCommunityIcons color={colors.NEUTRAL_LIGHTEST} name={icon} size={16} />}
          onPress={onPress}
          opacity={0.8}
          text={text}
          withBorder={false}
        />
      ))}
  </View>
);

const styles = styleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-evenly', rowGap: 8, width: '100%' },
});
