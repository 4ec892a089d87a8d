import { isEqual } from 'es-toolkit';
import { type ComponentType, useEffect, useState } from 'react';
import { warn } from '@/common/reports/log';
import * as keyValueStore from '@/platform/storage/keyValueStore';
import { useAppSelector } from '@/store/hooks';

/** By key of a tip, whether it counts as seen. */
type Flags = Record<string, boolean>;

export type OneTimeProps<Key extends string> = { [Tip in Key]: boolean } & {
  /** Whether it is known what this person has seen. Until then every tip counts as seen. */
  oneTimeReady: boolean;
  onShown: (key: string) => Promise<void>;
  wasShown: (key: string) => boolean;
};

/** Remembers, for each person who uses the device, which tips they have seen. */
export const oneTimeShow =
  <Key extends string>(...keys: Key[]) =>
  <Props extends object>(Component: ComponentType<Props & OneTimeProps<Key>>) => {
    function OneTimeShow(props: Props & { oneTimeShowExtraKeys?: string[] }) {
      const { flags, ...tips } = useTips(keys, props.oneTimeShowExtraKeys);
      const own = Object.fromEntries(keys.map((key) => [key, flags[key] ?? true])) as { [Tip in Key]: boolean };
      return <Component {...props} {...own} {...tips} />;
    }
    const displayName = `OneTimeShow.${Component.displayName ?? Component.name}`;
    return Object.assign(OneTimeShow, { ...Component, displayName });
  };

function useTips(keys: string[], extraKeys: string[] = []) {
  const userId = useAppSelector((state) => String(state.user.userId));
  const [allKeys] = useState(() => [...keys, ...extraKeys]);
  const [flags, setFlags] = useState<Flags>(() => Object.fromEntries(allKeys.map((key) => [key, true])));
  const [readyFor, setReadyFor] = useState<string | null>(null);

  const haveKeysChanged = !isEqual([...keys, ...extraKeys], allKeys);
  useEffect(() => {
    if (haveKeysChanged) {
      warn('Changing oneTimeShowExtraKeys after component has mounted is unsupported. Props change will be ignored');
    }
  }, [haveKeysChanged]);

  useEffect(() => {
    let isCurrent = true;
    setReadyFor(null);
    readFlags(allKeys, userId).then(
      (found) => {
        if (!isCurrent) return;
        setFlags(found);
        setReadyFor(userId);
      },
      // If the entries can't be read, no tip is shown, which harms nobody.
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [allKeys, userId]);

  return {
    flags,
    oneTimeReady: readyFor === userId,
    onShown(key: string) {
      setFlags((before) => ({ ...before, [key]: true }));
      return keyValueStore.merge(key, { [userId]: true });
    },
    wasShown: (key: string) => flags[key] !== false,
  };
}

/** An entry holds the ids of those who have seen its tip, each with the value true. */
async function readFlags(keys: string[], userId: string): Promise<Flags> {
  const entries = await keyValueStore.read(keys);
  return Object.fromEntries(
    keys.map((key) => {
      const seenBy: unknown = JSON.parse(entries[key] ?? '{}');
      if (typeof seenBy !== 'object' || !seenBy || Array.isArray(seenBy)) throw new Error(`Not a tip's record: ${key}`);
      return [key, Object.entries(seenBy).some(([id, wasSeen]) => id === userId && !!wasSeen)];
    }),
  );
}
