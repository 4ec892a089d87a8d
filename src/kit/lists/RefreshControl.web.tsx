import { type ReactNode, useRef, type WheelEvent } from 'react';
import { type RefreshControlProps, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { BaseSpinner } from '../feedback/Spinner';

/** How far the wheel pulls, in points, before the list refreshes. */
const PULL = 120;
/** Turns of the wheel further apart than this are pulls of their own. In ms. */
const PAUSE = 400;

/** React Native for Web has no pull to refresh: turning the mouse wheel up at the top of a list stands for it. */
export function RefreshControl({
  refreshing,
  onRefresh,
  progressViewOffset = 0,
  children,
  style,
}: RefreshControlProps & { children?: ReactNode }) {
  const pull = useRef({ length: 0, at: 0 });
  const handleWheel = (event: WheelEvent<Element>) => {
    const isAtTop = event.target instanceof Element && !isScrolledWithin(event.currentTarget, event.target);
    const isGoingOn = event.timeStamp - pull.current.at < PAUSE;
    const length = isAtTop && event.deltaY < 0 ? (isGoingOn ? pull.current.length : 0) - event.deltaY : 0;
    pull.current = { length, at: event.timeStamp };
    if (length < PULL || refreshing) return;
    pull.current.length = 0;
    onRefresh?.();
  };
  const wheel = { onWheel: handleWheel };
  return (
    <View style={style} {...wheel}>
      {refreshing && (
        <View style={[styles.spinner, { top: progressViewOffset + 16 }]}>
          <BaseSpinner />
        </View>
      )}
      {children}
    </View>
  );
}

function isScrolledWithin(control: Element, element: Element | null): boolean {
  if (!element || element === control) return false;
  return element.scrollTop > 0 || isScrolledWithin(control, element.parentElement);
}

const styles = styleSheet.create({ spinner: { alignSelf: 'center', position: 'absolute', zIndex: 1 } });
