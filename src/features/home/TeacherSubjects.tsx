import { useEffect } from 'react';
import { updateUserSubjects } from '@/actions/userIdentification';
import { getRoleSyllabiWithSubjectsResource } from '@/data/selectors/syllabi';
import { useResources } from '@/kit/gates/useResources';
import { getSyllabiSubjectNamesForLogging } from '@/model/syllabi/presentation';
import { useAppSelector } from '@/store/hooks';

/** Keeps customer messaging told of what a teacher teaches. Draws nothing. */
export function TeacherSubjects() {
  const syllabi = useAppSelector(getRoleSyllabiWithSubjectsResource);
  const outcome = useResources({ syllabi });
  const subjects = 'fetchedData' in outcome ? getSyllabiSubjectNamesForLogging(outcome.fetchedData.syllabi) : null;
  useEffect(() => {
    if (subjects !== null) updateUserSubjects(subjects);
  }, [subjects]);
  return null;
}
