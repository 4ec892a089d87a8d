import { mean } from 'es-toolkit';
import type { ActivityType } from '@/model/records/activity';
import { useAppSelector } from '@/store/hooks';
import { SendingActivityIndicator } from './SendingActivityIndicator';

interface SendingProgressProps {
  activityType?: ActivityType;
  color: string;
  /** Their addresses on the device. */
  pendingPhotos: readonly string[];
}

/** The photos are nine tenths of the way; the answers follow them. */
export function SendingProgress({ pendingPhotos, ...indicator }: SendingProgressProps) {
  const progress = useAppSelector(({ photoUploads }) =>
    pendingPhotos.length === 0
      ? undefined
      : 0.9 *
        mean(
          pendingPhotos.map((uri) => {
            const upload = photoUploads[uri];
            return upload?.success ? 1 : (upload?.progress ?? 0);
          }),
        ),
  );
  return <SendingActivityIndicator {...indicator} progress={progress} />;
}
