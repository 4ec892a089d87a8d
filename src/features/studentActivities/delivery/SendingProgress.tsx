import { mean } from 'es-toolkit';
import type { ActivityType } from '@/model/records/activity';
import { useAppSelector } from '@/store/hooks';
import { SendingActivityIndicator } from './SendingActivityIndicator';

interface SendingProgressProps {
  activityType?: ActivityType;
  color: string;
  /** Addresses of the photos on the device. */
  pendingPhotos: readonly string[];
}

/** Shows how much of a hand-in is sent. Photos go first, and count as nine tenths of it. */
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
