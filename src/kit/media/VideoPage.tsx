import { useState } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { playerUserAgent } from '@/platform/media/playerUserAgent';
import { WebPage, type WebPageProps } from '@/platform/media/WebPage';
import { BasicPermanentErrorComponent, BasicRetryComponent } from '../feedback/errorViews';

interface VideoPageProps extends Pick<WebPageProps, 'script' | 'onMessage'> {
  /** Null if the video has no valid web address: then an error is shown. */
  page: WebPageProps['page'] | null;
}

/** A video that plays in a web page. */
export function VideoPage({ page, ...talk }: VideoPageProps) {
  const [attempt, setAttempt] = useState(0);
  return (
    <View style={styles.video}>
      {page ? (
        <WebPage
          {...talk}
          key={attempt}
          page={page}
          userAgent={playerUserAgent}
          failure={<BasicRetryComponent performRetry={() => setAttempt(attempt + 1)} />}
          style={styles.page}
        />
      ) : (
        <BasicPermanentErrorComponent />
      )}
    </View>
  );
}

const styles = styleSheet.create({ video: { aspectRatio: 16 / 9, width: '100%' }, page: { flex: 1 } });
