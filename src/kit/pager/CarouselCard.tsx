import { memo, type ReactNode, useEffect, useState } from 'react';
import { View, type ViewStyle } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { InViewContext } from '../contexts/InViewContext';
import { wholePage } from './ViewPager';

interface CarouselCardProps extends Pick<ViewStyle, 'paddingLeft' | 'paddingRight' | 'width'> {
  isInView: boolean;
  shouldRender: boolean;
  renderCard(): ReactNode;
}

/** Builds a card's content, or drops it, one frame late, so that the turn of the page itself stays quick. */
export const CarouselCard = memo(function CarouselCard({
  isInView,
  shouldRender,
  renderCard,
  ...place
}: CarouselCardProps) {
  const [isShown, setShown] = useState(shouldRender);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setShown(shouldRender));
    return () => cancelAnimationFrame(frame);
  }, [shouldRender]);
  return (
    <View style={[styles.card, place]}>
      <InViewContext value={isInView}>{isShown && renderCard()}</InViewContext>
    </View>
  );
}, areBothEmpty);

/** Cards far from the one in view are empty, and need not be drawn again when the reader turns a page. */
function areBothEmpty(before: CarouselCardProps, after: CarouselCardProps) {
  return (
    !before.shouldRender &&
    !after.shouldRender &&
    before.width === after.width &&
    before.paddingLeft === after.paddingLeft &&
    before.paddingRight === after.paddingRight
  );
}

/** Only browsers know this style. With it, a change in a card makes them lay out that card alone, not all others. */
const ownWorld: object = { contain: 'size layout style' };

const styles = styleSheet.create({
  // Never higher than the pager: what is longer scrolls inside.
  card: { ...wholePage, ...ownWorld, flexGrow: 1, height: '100%' },
});
