/*
 * Shows a saved plan with its chapters and lets the person export it to Google Drive. The plan and
 * the descriptions are turned into sections once, and the same chapter list and export button then
 * serve two layouts: side by side on big landscape screens, under a collapsing header elsewhere.
 * Pressing the button only opens a question; confirming it calls the parent, which reports
 * progress through `exporting`. The question closes when that flag falls back to false.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useCallback, useContext, useMemo, useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BottomChipButton } from '@/kit/buttons/BottomChipButton';
import { OrientationContext, useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { CollapsingHeader } from '@/kit/headers/CollapsingHeader';
import type { ScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { useIsOnline } from '@/store/hooks';
import { ExportQuestion } from '@/ui/drive/ExportQuestion';
import { ReceiptChapters } from './ReceiptChapters';
import { BasicHeader, ExpandedHeader, type ReceiptPlan } from './receiptHeaders';
import { type DescriptionsById, getReceiptSections } from './receiptSections';

interface PlanningReceiptProps {
  syllabus: ReceiptPlan;
  yearName: string;
  chapterDescriptionsById: DescriptionsById;
  /**
   * Drives the question below: it has to turn true and then false again for the question to close
   * by itself.
   */
  exporting: boolean;
  onBack(): void;
  onClose(): void;
  onExportPress(): void;
}

/**
 * The rest object gathers what the headers need, so it can be spread into `ExpandedHeader` in
 * either layout.
 */
export function PlanningReceipt({ chapterDescriptionsById, exporting, onExportPress, ...plan }: PlanningReceiptProps) {
  const { onBack, onClose, syllabus, yearName } = plan;
  const isOnline = useIsOnline();
  const isBig = useIsBigScreen();
  const { orientation } = useContext(OrientationContext);
  const [isAsking, setAsking] = useState(false);
  // Remembers the flag from the previous render, so that a change can be noticed.
  const [wasExporting, setWasExporting] = useState(exporting);
  // Setting state during render makes React render again at once, before the children, so the
  // question isn't drawn open after the export has ended. From true to false it closes, whether
  // the export worked or not; from false to true it stays open to show progress.
  if (exporting !== wasExporting) {
    // Must happen on every change: otherwise the condition would hold on each new render and React
    // would stop with an error for too many of them.
    setWasExporting(exporting);
    if (!exporting) setAsking(false);
  }

  // Recomputed only for a new plan or new descriptions, so opening the question or a change of
  // connection reuses the sections.
  const sections = useMemo(
    () => getReceiptSections(syllabus, chapterDescriptionsById),
    [syllabus, chapterDescriptionsById],
  );
  // Passed as a function to the collapsing header, which can supply the scroll props; the side by
  // side layout calls it without any. Its identity changes only with `sections`.
  const renderChapters = useCallback(
    (scrollableViewProps?: ScrollableViewProps) => (
      <ReceiptChapters scrollableViewProps={scrollableViewProps} sections={sections} />
    ),
    [sections],
  );
  const color = getSyllabusColor(syllabus);
  // Built once for both layouts: it sits below the chapters in their column, or below the
  // collapsing header. The component takes a pair of colours, and giving the same one twice yields
  // an even fill.
  const button = (
    <BottomChipButton
      colors={[color, color]}
      disabled={!isOnline}
      onPress={() => setAsking(true)}
      testID="planning-export-button"
      transitionIn={false}
    >
      <MaterialCommunityIcons color={colors.NEUTRAL_LIGHTEST} name="google-drive" size={18} />
      <Text maxFontSizeMultiplier={1.3} style={styles.label}>
        EXPORTAR PARA O DRIVE
      </Text>
    </BottomChipButton>
  );
  // Both conditions are needed: a big screen in portrait and a small one in landscape get the
  // collapsing header. The question stands outside the choice, so turning the device doesn't
  // unmount it.
  return (
    <View style={styles.screen}>
      {isBig && orientation === 'LANDSCAPE' ? (
        <View style={styles.columns}>
          <ExpandedHeader {...plan} isColumn />
          <View style={styles.chapters}>
            {renderChapters()}
            {button}
          </View>
        </View>
      ) : (
        <>
          <CollapsingHeader
            collapsedHeader={
              <BasicHeader
                color={color}
                onBack={onBack}
                onClose={onClose}
                text={`${syllabus.title} - ${yearName} - ${syllabus.year}`}
              />
            }
            expandedHeader={<ExpandedHeader {...plan} isColumn={false} />}
          >
            {renderChapters}
          </CollapsingHeader>
          {button}
        </>
      )}
      <ExportQuestion
        isExporting={exporting}
        isOnline={isOnline}
        onClose={() => setAsking(false)}
        onConfirm={onExportPress}
        picture={<MaterialCommunityIcons color={colors.BLUE_TWO} name="google-drive" size={40} />}
        text="Ao exportar, você também terá um documento do seu planejamento no Google Drive"
        title="Exportar Planejamento"
        visible={isAsking}
      />
    </View>
  );
}

/**
 * The columns share the row, and `flex: 1` on the chapters gives them the width that the header
 * column leaves.
 */
const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  columns: { flex: 1, flexDirection: 'row' },
  chapters: { flex: 1 },
  label: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 14, marginLeft: 8 },
});
