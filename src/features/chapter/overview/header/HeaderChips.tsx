import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { TransparentChipButton } from '@/kit/buttons/TransparentChipButton';
import type { CoverHeaderProps } from './CoverHeaderProps';

type Chip = {
  icon: GlyphName<'MaterialCommunityIcons'>;
  text: string;
  bigText?: string;
  label?: string;
  onPress?: () => void;
};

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
    ? {
        icon: 'cloud-off-outline',
        text: 'Remover',
        bigText: 'Capítulo baixado',
        label: 'Remover do aparelho',
        onPress: actions.onUnPinChapter,
      }
    : { icon: 'cloud-download', text: 'Baixar', bigText: 'Baixar capítulo', onPress: actions.onPinChapter },
  { icon: 'printer', text: 'Imprimir', bigText: 'Imprimir capítulo', onPress: actions.onPrintChapterButtonPress },
];

/** The buttons that rate a chapter, keep it on the device, and print it. */
export const HeaderChips = ({ isBig = false, ...props }: HeaderChipsProps & { isBig?: boolean }) => (
  <View pointerEvents="box-none" style={[styles.chips, isBig && styles.bigChips]}>
    {getChips(props)
      .filter(({ onPress }) => onPress)
      .map(({ icon, text, bigText = text, label = bigText, onPress }) => (
        <TransparentChipButton
          key={text}
          accessibilityLabel={label}
          height={27}
          icon={<MaterialCommunityIcons color={colors.NEUTRAL_LIGHTEST} name={icon} size={16} />}
          onPress={onPress}
          opacity={isBig ? 1 : 0.8}
          text={isBig ? bigText : text}
          withBorder={false}
        />
      ))}
  </View>
);

const styles = styleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-evenly', rowGap: 18, width: '100%' },
  bigChips: { columnGap: 16, width: 'auto' },
});
