import { useEffect } from 'react';
import { selectedSyllabusChanged } from '@/actions/syllabi';
import { track } from '@/common/reports/track';
import { isChromebook } from '@/common/styles/screenUtils';
import { getFirstSelectableSyllabus, getSelectedSyllabus } from '@/data/selectors/selectedSyllabus';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

/** A student who has chosen no syllabus begins with the first. */
export function useFirstSyllabus() {
  const dispatch = useAppDispatch();
  const hasSelected = useAppSelector((state) => Boolean(getSelectedSyllabus(state)));
  const first = useAppSelector((state) => (hasSelected ? null : getFirstSelectableSyllabus(state)));
  useEffect(() => {
    if (!first || isChromebook()) return;
    dispatch(selectedSyllabusChanged(first));
    track({ Intercom: 'Changed Syllabus in Syllabus Header' });
  }, [first, dispatch]);
}
