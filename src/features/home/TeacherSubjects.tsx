import { useEffect } from 'react';
import { updateUserSubjects } from '@/actions/userIdentification';
import { getRoleSyllabiWithSubjectsResource } from '@/data/selectors/syllabi';
import { useResources } from '@/kit/gates/useResources';
import { getSyllabiSubjectNamesForLogging } from '@/model/syllabi/presentation';
import { useAppSelector } from '@/store/hooks';

/** Tells the customer messaging service which subjects a teacher has. Draws nothing. */
export function TeacherSubjects() {
  const syllabi = useAppSelector(getRoleSyllabiWithSubjectsResource);
  const outcome = useResources({ syllabi });
  const subjects = 'fetchedData' in outcome ? getSyllabiSubjectNamesForLogging(outcome.fetchedData.syllabi) : null;
  useEffect(() => {
    if (subjects !== null) updateUserSubjects(subjects);
  }, [subjects]);
  return null;
}
