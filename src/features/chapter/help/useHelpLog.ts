import { useEffect, useState } from 'react';
import { eventBus } from '@/common/eventBus';
import { useLatest } from '@/kit/useLatest';
import { createHelpLog, type Helping } from './createHelpLog';

/** Sends analytics events about the pages that are seen as help with an exercise, and what is opened on them. */
export function useHelpLog(helping: Helping) {
  const latest = useLatest(helping);
  const [log] = useState(() => createHelpLog(() => latest.current));
  useEffect(() => log.open(), [log]);
  useEffect(() => log.see(helping.pageIndex), [log, helping.pageIndex]);
  useEffect(
    () =>
      eventBus.subscribeAll({
        'collapsable.content': ({ toggleStatus, boxName }) => {
          if (toggleStatus.opening) log.openBox(boxName);
        },
        'expanded.image': ({ expanded }) => {
          if (expanded) log.openImage();
        },
      }),
    [log],
  );
  return log;
}
