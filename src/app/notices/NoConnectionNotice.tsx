import { dismissNoConnectionModal } from '@/actions/noConnection';
import { NoConnectionModal } from '@/kit/feedback/NoConnectionModal';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

/** One for all screens: whichever asks for it. */
export function NoConnectionNotice() {
  const visible = useAppSelector((state) => state.alerts.noConnectionModal);
  const dispatch = useAppDispatch();
  return <NoConnectionModal visible={visible} onRequestClose={() => dispatch(dismissNoConnectionModal())} />;
}
