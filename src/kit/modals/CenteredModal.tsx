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
 * The dialog of screens for later school years. In screens for early years it never shows. Where somebody has to answer
 * before they can go on, use `FinalSegmentsCenteredModal`: despite its name, it shows in all screens.
 */
export const CenteredModal = Object.assign((props: CenteredModalProps) => useHasDialogs() && <Dialog {...props} />, {
  Title: (props: CenteredModalTitleProps) => useHasDialogs() && <Dialog.Title {...props} />,
  Button: (props: CenteredModalButtonProps) => useHasDialogs() && <Dialog.Button {...props} />,
});
