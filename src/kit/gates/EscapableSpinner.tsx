import type { ComponentProps } from 'react';
import { Spinner } from '../feedback/Spinner';
import { EscapableView, type EscapableViewProps } from '../headers/EscapableView';

type Props = ComponentProps<typeof Spinner> & Pick<EscapableViewProps, 'buttonType' | 'onEscape'>;

export const EscapableSpinner = ({ buttonType, onEscape, ...spinner }: Props) => (
  <EscapableView buttonType={buttonType} onEscape={onEscape}>
    <Spinner {...spinner} />
  </EscapableView>
);
