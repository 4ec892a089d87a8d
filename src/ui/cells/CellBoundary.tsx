import { Component, type ErrorInfo, type ReactNode } from 'react';
import { captureException } from '@/common/reports/captureException';
import type { Cell } from '@/model/records/chapter';

/** The cells whose failure was reported. Each is reported once, even if a reader opens its page many times. */
const reported = new WeakSet<Cell>();

interface Props {
  cell: Cell;
  children: ReactNode;
}

/** A cell that fails while it is drawn draws nothing, and is reported once. */
export class CellBoundary extends Component<Props, { isBroken: boolean }> {
  override state = { isBroken: false };

  static getDerivedStateFromError = () => ({ isBroken: true });

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    const { cell } = this.props;
    if (reported.has(cell)) return;
    reported.add(cell);
    captureException(error, {
      level: 'error',
      tags: { location: 'CellRenderer' },
      extra: { context: 'Failed to draw a cell', cellId: cell.id, cellType: cell.type, componentStack },
    });
  }

  override render() {
    return this.state.isBroken ? null : this.props.children;
  }
}
