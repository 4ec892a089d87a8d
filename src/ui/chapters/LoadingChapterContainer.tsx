import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import type { ChapterDescription } from '@/model/records/chapter';
import type { ScreenNavigator } from '../navigation';
import { LoadingChapter, type LoadingChapterProps } from './LoadingChapter';

const fadeOut = (value: Animated.Value) => Animated.timing(value, { toValue: 0, duration: 500, useNativeDriver: true });

type LoadingChapterWithAnimationProps = Omit<LoadingChapterProps, 'textOpacity'> & { chapterDownloaded: boolean };

/** Fades away once the chapter is there. */
export function LoadingChapterWithAnimation({ chapterDownloaded, ...props }: LoadingChapterWithAnimationProps) {
  const [stage, setStage] = useState<'shown' | 'fading' | 'gone'>(chapterDownloaded ? 'gone' : 'shown');
  const [textOpacity] = useState(() => new Animated.Value(1));
  const [opacity] = useState(() => new Animated.Value(1));
  if (chapterDownloaded && stage === 'shown') setStage('fading');

  useEffect(() => {
    if (stage !== 'fading') return;
    const fading = Animated.sequence([fadeOut(textOpacity), fadeOut(opacity)]);
    fading.start(({ finished }) => finished && setStage('gone'));
    return () => fading.stop();
  }, [stage, textOpacity, opacity]);

  if (stage === 'gone') return null;
  return (
    <Animated.View style={[styles.screen, { opacity }]}>
      <LoadingChapter {...props} textOpacity={textOpacity} />
    </Animated.View>
  );
}

interface LoadingChapterContainerProps
  extends Pick<LoadingChapterProps, 'chapterNumber' | 'progress' | 'subjectName' | 'syllabusTitle'> {
  chapterDescription: Pick<ChapterDescription, 'thumbnail' | 'title'>;
  chapterDownloaded?: boolean;
  navigator: ScreenNavigator;
}

export const LoadingChapterContainer = ({
  chapterDescription,
  chapterDownloaded = false,
  navigator,
  ...props
}: LoadingChapterContainerProps) => (
  <LoadingChapterWithAnimation
    {...props}
    backgroundImage={chapterDescription.thumbnail}
    chapterDownloaded={chapterDownloaded}
    chapterTitle={chapterDescription.title}
    onBackPress={() => navigator.pop()}
  />
);

const styles = styleSheet.create({ screen: { height: '100%', width: '100%' } });
