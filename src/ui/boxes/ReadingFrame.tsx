import { useContext, useRef, useState } from 'react';
import { View, type ViewInstance } from 'react-native';
import { eventBus } from '@/common/eventBus';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { getBoxName } from '@/model/chapters/contentBoxTypes';
import { getHighlightables } from '@/model/highlights/getHighlightables';
import { PageContext } from '../cells/PageContext';
import { AsideHeader } from './AsideFrame';
import type { BoxFrameProps } from './BoxRow';
import { CollapsableContent, type ToggleStatus } from './CollapsableContent';

/** A long text that adds to the main one: folded at first, but open once something in it is highlighted. */
export function ReadingFrame(props: BoxFrameProps) {
  const { type, box, look, children } = props;
  const { scrollTo } = useContext(PageContext);
  const frame = useRef<ViewInstance>(null);
  const isMarked = getHighlightables(box).some(({ highlights }) => highlights.length > 0);
  const [wasMarked, setWasMarked] = useState(isMarked);
  if (isMarked && !wasMarked) setWasMarked(true);

  function tell(toggleStatus: ToggleStatus) {
    eventBus.emit('collapsable.content', { toggleStatus, boxName: getBoxName(type, 'smallBoxes') });
    if (toggleStatus.closing) scrollTo?.(frame.current);
  }
  return (
    <View ref={frame} collapsable={false} style={sheet.get(look.scale).frame}>
      <AsideHeader {...props} />
      <CollapsableContent isCollapsable={!wasMarked} color={look.secondaryColor} onToggle={tell} scale={look.scale}>
        {children}
      </CollapsableContent>
    </View>
  );
}

const sheet = ScalableStyleSheet.create({ frame: { marginHorizontal: 14 } });
