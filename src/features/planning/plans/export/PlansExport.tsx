/*
 * Runs the bulk export from choice to outcome. The raw choice is kept in state and resolved on
 * each render against the plans at hand; the sheet, the selectors and the export all work from
 * that resolved result. At most one of the sheet and the two selectors is visible at a time, and a
 * finished export is reported by a modal or a notification. The parent owns whether the export is
 * open, while the selector and the success modal are governed here.
 */
import { useState } from 'react';
import { exportSyllabiToDrive } from '@/actions/syllabi';
import { captureMessage } from '@/common/reports/captureException';
import { logError } from '@/common/reports/log';
import { useIsOpen } from '@/kit/useIsOpen';
import { useSending } from '@/kit/useSending';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { Syllabus } from '@/model/records/syllabus';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { useGoogleDriveIntegration } from '@/ui/drive/useGoogleDriveIntegration';
import { ExportModalOptionsSelector } from './ExportModalOptionsSelector';
import { ExportSyllabusBottomModal } from './ExportSyllabusBottomModal';
import { type ExportChoice, getExportChoices } from './exportChoices';
import { exportAsked, SyllabiExportSuccessModal } from './SyllabiExportSuccessModal';

interface PlansExportProps {
  /** All of the interval. */
  syllabi: readonly Syllabus[];
  groupsById: Readonly<Record<string, StudentGroup>>;
  calendarYear: number;
  isOpen: boolean;
  onOpenChange(isOpen: boolean): void;
}

/** Brings the plans of a school unit to Google Drive in one go. */
export function PlansExport({ syllabi, groupsById, calendarYear, isOpen, onOpenChange }: PlansExportProps) {
  const dispatch = useAppDispatch();
  const userEmail = useAppSelector((state) => state.user.email);
  const { getDriveAccessToken } = useGoogleDriveIntegration();
  // Nothing chosen yet stands for the first unit with all of its years, so an export can start
  // without opening a selector.
  const [choice, setChoice] = useState<ExportChoice>({ unitId: null, yearIds: [] });
  // While this is set the sheet is hidden, though `isOpen` stays true, so it comes back once the
  // selector closes.
  const [chooser, setChooser] = useState<'unit' | 'years' | null>(null);
  const [hasSucceeded, setSucceeded] = useState(false);
  const [isExporting, send] = useSending();
  // A ref rather than a value, so that the running export reads the state at the time of failure
  // and not that of the render in which it began.
  const isStillOpen = useIsOpen();
  const choices = getExportChoices(syllabi, groupsById, choice);
  const { units, unit, years, chosenYears } = choices;

  const run = () =>
    send(async ({ isOnTop }) => {
      // Narrows the type for the code below; the button is disabled in this case as well.
      if (!unit) return;
      onOpenChange(false);
      try {
        // Taken from the resolved years, because `choice.yearIds` may be empty, which means all
        // years, or may hold ids that the unit doesn't have.
        const yearIds = chosenYears.map(({ id }) => id);
        // Arguments are evaluated first, so access to Google Drive is obtained before the export
        // action is created. If that is refused, the error lands in the same `catch`.
        await dispatch(exportSyllabiToDrive(unit.id, yearIds, calendarYear, await getDriveAccessToken()));
      } catch (error) {
        // Comes before the check below, so the error is logged even if the person has left.
        logError(error);
        // Leaving the plans breaks off the wait for access to Google Drive: that is no failure to tell of.
        if (!isStillOpen.current) return;
        captureMessage('Could not export syllabi to drive', {
          level: 'error',
          tags: { location: 'PlanningIndexScene' },
        });
        dispatch(triggerNotification('Falha ao exportar, tente novamente', 'error'));
        // Without this the code after the `catch` would go on to announce a success.
        return;
      }
      // The modal belongs to this screen, so it is used only while the screen is on top; otherwise
      // a notification carries the same words.
      if (isOnTop()) setSucceeded(true);
      else dispatch(triggerNotification(exportAsked, 'success'));
    });

  return (
    <>
      <ExportSyllabusBottomModal
        choices={choices}
        isExporting={isExporting}
        isVisible={isOpen && chooser === null}
        onChooseUnit={() => setChooser('unit')}
        onChooseYears={() => setChooser('years')}
        onClose={() => onOpenChange(false)}
        onExportSyllabi={run}
      />
      {chooser === 'unit' && (
        <ExportModalOptionsSelector
          onBack={() => setChooser(null)}
          onSave={([unitId = null]) => {
            // Years are reset along with the unit, since those picked for one unit need not exist
            // in another. Saving unit b after choosing two years of unit a gives b with all its
            // years. An empty selection becomes null, which means the first unit.
            setChoice({ unitId, yearIds: [] });
            setChooser(null);
          }}
          options={units}
          optionsChecked={unit ? [unit.id] : []}
          title="Escolher unidades"
        />
      )}
      {chooser === 'years' && (
        <ExportModalOptionsSelector
          allLabel="TODOS OS  ANOS/SÉRIES"
          onBack={() => setChooser(null)}
          onSave={(yearIds) => {
            // Keeps the unit. Saving with no box ticked stores an empty list, which resolves to
            // all years again.
            setChoice({ ...choice, yearIds });
            setChooser(null);
          }}
          options={years}
          optionsChecked={chosenYears.map(({ id }) => id)}
          title="Escolher anos/séries"
        />
      )}
      <SyllabiExportSuccessModal isVisible={hasSucceeded} onClose={() => setSucceeded(false)} userEmail={userEmail} />
    </>
  );
}
