import { type ReactNode, useEffect, useState } from 'react';

type CarouselCardContentProps = { shouldRender: boolean; renderCard: () => ReactNode };

/** Builds or drops a card's content one frame after it is wanted or not, so that the move itself stays quick. */
export function CarouselCardContent({ shouldRender, renderCard }: CarouselCardContentProps) {
  const [isShown, setShown] = useState(shouldRender);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setShown(shouldRender));
    return () => cancelAnimationFrame(frame);
  }, [shouldRender]);
  return isShown && renderCard();
}
