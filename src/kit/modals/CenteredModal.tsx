import { useContext } from 'react';
import { SegmentContext } from '../contexts/SegmentContext';
import {
  type CenteredModalButtonProps,
  type CenteredModalProps,
  type CenteredModalTitleProps,
  FinalSegmentsCenteredModal as Dialog,
} from './FinalSegmentsCenteredModal';

const useHasDialogs = () => useContext(SegmentContext) !== 'initial';

/**
 * The dialog of screens for later school years; those for early years have none. Where a flow waits for an answer,
 * use `FinalSegmentsCenteredModal`.
 */
export const CenteredModal = Object.assign((props: CenteredModalProps) => useHasDialogs() && <Dialog {...props} />, {
  Title: (props: CenteredModalTitleProps) => useHasDialogs() && <Dialog.Title {...props} />,
  Button: (props: CenteredModalButtonProps) => useHasDialogs() && <Dialog.Button {...props} />,
});
