import { dismissNoConnectionModal } from '@/actions/noConnection';
import { NoConnectionModal } from '@/kit/feedback/NoConnectionModal';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

/** One notice for all screens: any of them may ask for it. */
export function NoConnectionNotice() {
  const visible = useAppSelector((state) => state.alerts.noConnectionModal);
  const dispatch = useAppDispatch();
  return <NoConnectionModal visible={visible} onRequestClose={() => dispatch(dismissNoConnectionModal())} />;
}
