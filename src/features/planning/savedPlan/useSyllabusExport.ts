import { exportSyllabusToDrive, requestExportSyllabus } from '@/actions/syllabi';
import { logError } from '@/common/reports/log';
import { useIsOpen } from '@/kit/useIsOpen';
import { useSending } from '@/kit/useSending';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { useGoogleDriveIntegration } from '@/ui/drive/useGoogleDriveIntegration';
import { logExportSyllabusEvent } from '../planningEvents';

type ExportedPlan = Pick<JoinedSyllabus, 'id' | 'mainSubject' | 'periods' | 'schoolYearId' | 'subjects' | 'title'>;

/** Makes a document of the plan in the person's Drive, and opens the screen that leads to it. Never rejects. */
export function useSyllabusExport(syllabus: ExportedPlan) {
  const dispatch = useAppDispatch();
  const { getDriveAccessToken } = useGoogleDriveIntegration();
  const [isExporting, send] = useSending();
  const isOpen = useIsOpen();

  /** Shows a failure, unless the person has left the plan: leaving makes the wait for access to Google Drive fail. */
  function tell(text: string) {
    if (isOpen.current) dispatch(triggerNotification(text, 'error'));
  }
  const exportToDrive = () =>
    send(async (late) => {
      const driveToken = await getDriveAccessToken().catch(logError);
      if (!driveToken) return tell('Erro na conexão com o Google Drive.');
      dispatch(requestExportSyllabus());
      const outcome = await dispatch(exportSyllabusToDrive(syllabus.id, driveToken));
      const googleDriveUri = 'googleDriveUri' in outcome && outcome.googleDriveUri;
      if (!googleDriveUri) return tell('Falha ao exportar, tente novamente');
      logExportSyllabusEvent(syllabus);
      late.replace({
        screen: 'PlanningExportSucceeded',
        props: { googleDriveUri, primaryColor: getSyllabusColor(syllabus) },
      });
    });
  return { isExporting, exportToDrive };
}
