import { useEffect, useEffectEvent } from 'react';
import type { EventProperties } from '@/common/reports/EventLogger';
import { type NameConfig, track } from '@/common/reports/track';

/** Sends an analytics event when a screen opens, and again each time that `shownId` changes. */
export function useOpeningEvent(names: NameConfig, properties: EventProperties, shownId = '') {
  const tell = useEffectEvent(() => track(names, properties));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each is told of once
  useEffect(() => tell(), [shownId]);
}
