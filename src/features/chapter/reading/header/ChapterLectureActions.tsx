import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { FontScaleButtonContainer } from '@/kit/buttons/FontScaleButtonContainer';
import { ReportProblemButton } from '@/kit/buttons/ReportProblemButton';
import { getHighlightables } from '@/model/highlights/getHighlightables';
import { areLettersTooLargeForSideNotes } from '@/model/highlights/sideNotes';
import type { ReadingLog } from '../createReadingLog';
import { useReading } from '../ReadingContext';
import { TimerButton } from '../timer/TimerButton';
import { HeaderButton } from './HeaderButton';
import { usePageReport } from './usePageReport';

interface ChapterLectureActionsProps {
  /** Absent unless the reader may refresh the chapter. */
  onRefresh?: () => void;
  canReport: boolean;
  showTimer: boolean;
  /** Absent where notes have no room. */
  onSideNotesPress?: () => void;
  showSideNotes: boolean;
  fontScale: number;
  onFontScaleChosen: (scale: number, name?: string) => void;
  log: ReadingLog['log'];
}

const color = colors.BUTTON_BLUE_MEDIUM;

/** What a reader can do with the page, at the end of the header. */
export function ChapterLectureActions({ showSideNotes, fontScale, ...props }: ChapterLectureActionsProps) {
  const isTooLarge = areLettersTooLargeForSideNotes(fontScale);
  const notesColor = isTooLarge ? colors.NEUTRAL_LIGHT : color;
  return (
    <View style={styles.row}>
      {props.onRefresh && (
        <HeaderButton label="Atualizar capítulo" testID="refresh-toolbar-header-btn" onPress={props.onRefresh}>
          <MaterialCommunityIcons name="refresh" size={24} color={color} />
        </HeaderButton>
      )}
      {props.onSideNotesPress && (
        <HeaderButton
          label={showSideNotes ? 'Ocultar anotações' : 'Ver anotações'}
          testID="show-side-notes-btn"
          disabled={isTooLarge}
          onPress={props.onSideNotesPress}
        >
          <HighlightCount color={notesColor} />
          <MaterialCommunityIcons
            name={showSideNotes ? 'bookmark-outline' : 'bookmark-off-outline'}
            size={24}
            color={notesColor}
          />
        </HeaderButton>
      )}
      <FontScaleButtonContainer buttonColor={color} isBordered={false} onChosen={props.onFontScaleChosen} />
      {props.showTimer && <TimerButton log={props.log} />}
      {props.canReport && <PageReportButton />}
    </View>
  );
}
ChapterLectureActions.displayName = 'ChapterLectureActions';

/** How many highlights the page in view has. Without a syllabus no number shows. */
function HighlightCount({ color: own }: { color: string }) {
  const { chapter, syllabus, pageIndex } = useReading();
  const card = chapter.cards[pageIndex];
  const count = syllabus && card && getHighlightables(card).flatMap(({ highlights }) => highlights).length;
  return <Text style={[styles.count, { color: own }]}>{count}</Text>;
}

function PageReportButton() {
  const report = usePageReport(useReading());
  return (
    <>
      <ReportProblemButton color={color} onPress={report.start} testID="report-content-btn" />
      {report.modal}
    </>
  );
}

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', justifyContent: 'flex-end', paddingRight: 8 },
  count: { fontFamily: 'Lato-Bold', fontSize: 14 },
});
