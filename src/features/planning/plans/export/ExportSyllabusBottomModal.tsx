/*
 * Draws the bottom sheet in which a bulk export is looked over and started. It holds no state: the
 * choices come in already resolved, and each press is passed up to the owner, which opens the
 * matching selector or runs the export. Two rows of the same kind show the unit and the school
 * years, and the button below them starts the export.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { BottomModal } from '@/kit/modals/BottomModal';
import type { ExportChoices } from './exportChoices';

interface ExportSyllabusBottomModalProps {
  /**
   * Already has the defaults filled in: `unit` is the first unit unless another was chosen, and is
   * undefined only if there are no units. `chosenYears` is never empty while `years` has entries.
   */
  choices: ExportChoices;
  /**
   * Puts the button in its loading state; the rows don't depend on it.
   */
  isExporting: boolean;
  /**
   * Kept apart from the export's open state, since the owner also hides the sheet while a selector
   * covers the screen.
   */
  isVisible: boolean;
  onChooseUnit(): void;
  onChooseYears(): void;
  onClose(): void;
  onExportSyllabi(): void;
}

/** Shows the school unit and the school years whose plans will go to Google Drive together. */
export const ExportSyllabusBottomModal = ({ choices, ...props }: ExportSyllabusBottomModalProps) => {
  const { chosenYears, unit, years } = choices;
  // Comparing lengths will do because `chosenYears` is a subset of `years`. With three years of
  // which two are chosen, A and B, the text is "A,B", as `join` without an argument puts a bare
  // comma between names. Without a unit both lists are empty, so the lengths match and the text
  // for all years is shown.
  const names =
    chosenYears.length === years.length ? 'Todos os anos/séries' : chosenYears.map(({ name }) => name).join();
  return (
    <BottomModal onDismissRequest={props.onClose} visible={props.isVisible}>
      <View style={styles.content}>
        <Text accessibilityRole="header" style={styles.title}>
          Exportar planejamentos em massa
        </Text>
        <Text style={styles.subtitle}>Escolha quais anos/séries terão os planejamentos exportados.</Text>
        <View style={styles.rows} testID="plans-to-export">
          <ExportModalSegmentSelector
            icon="domain"
            name="unidade"
            onPress={props.onChooseUnit}
            text={unit?.name ?? ''}
          />
          <ExportModalSegmentSelector
            icon="account-group"
            name="anos/séries"
            onPress={props.onChooseYears}
            text={names}
          />
        </View>
        <ChipButton
          allowFontScaling={false}
          disabled={!unit}
          label="EXPORTAR PARA O DRIVE"
          loading={props.isExporting}
          onPress={props.onExportSyllabi}
          size="LARGE"
        />
      </View>
    </BottomModal>
  );
};

/**
 * Shared by the unit row and the years row.
 */
interface SelectorProps {
  icon: GlyphName<'MaterialCommunityIcons'>;
  /** What is chosen here, for screen readers. */
  name: string;
  text: string;
  onPress(): void;
}

/**
 * Both rows have a button reading EDITAR, so the accessibility label adds `name` to tell them
 * apart when they are read aloud.
 */
const ExportModalSegmentSelector = ({ icon, name, text, onPress }: SelectorProps) => (
  <View style={styles.row}>
    <MaterialCommunityIcons color={colors.NEUTRAL_DARK} name={icon} size={25} />
    <Text style={styles.text}>{text}</Text>
    <ChipButton accessibilityLabel={`Editar ${name}`} label="EDITAR" onPress={onPress} type="TEXT_ONLY" />
  </View>
);

/**
 * `flex: 1` on the text lets it take the space between icon and button, so that long lists of
 * years wrap instead of pushing the button out of the row.
 */
const styles = styleSheet.create({
  content: { alignItems: 'center', gap: 16, padding: 24 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18, textAlign: 'center' },
  subtitle: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14, textAlign: 'center' },
  rows: { gap: 8, width: '100%' },
  row: { alignItems: 'center', flexDirection: 'row', gap: 12, minHeight: 48 },
  text: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Lato-Bold', fontSize: 14 },
});
