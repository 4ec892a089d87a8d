import { useState } from 'react';
import { Image, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { ThumbImage } from '@/kit/media/ThumbImage';

/** For chapters without a thumbnail. */
const chapterPlaceholderImage =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAADAAAAAwCAYAAABXAvmHAAAA0ElEQVR4nO3PoQ0CQRCF4SUhCBQJCoFFUwIN0AZF0QYV0AEWjcCeQmCOHTEBNW8vE/LukveJzZpJ3j97dn1fJkwBbApgUwCbAtgUwKYAtuaA86Wrb5vddlEO+2X9fd0f73K9veqvzem4qi/2lwDzGzF0vKEHGIvYrOeDx5tRBPiIzC2igIiPyNwiCoj4iMwtooCIj8jcIgqI+IjMLaKAiI/I3CIKiPiIzC2igIiPyNwiCoj4iMwtooCIj8jcIs0BY6UANgWwKYBNAWwKYFMA2wdPDEIwZd3KcAAAAABJRU5ErkJggg==';

/** As wide as the card, or beside its texts. */
export function ChapterCardThumbnail({ uri, isWide }: { uri?: string | null; isWide: boolean }) {
  const isBig = useIsBigScreen();
  const [cardWidth, setCardWidth] = useState(0);
  const height = isWide ? 90 : 100;
  const width = isWide ? cardWidth : isBig ? (height * 16) / 11 : height;
  return (
    <View
      key={String(isWide)} // in a browser, only a new view begins to tell its width
      onLayout={isWide ? ({ nativeEvent }) => setCardWidth(nativeEvent.layout.width) : undefined}
      style={[styles.box, { height }, isWide ? styles.above : [styles.beside, { width }]]}
    >
      {!uri && <Image resizeMode="cover" source={{ uri: chapterPlaceholderImage }} style={styles.placeholder} />}
      {!!uri && width > 0 && <ThumbImage height={height} uri={uri} width={Math.round(width)} />}
    </View>
  );
}

const styles = styleSheet.create({
  box: { backgroundColor: colors.NEUTRAL_XLIGHT, borderRadius: 4, overflow: 'hidden' },
  above: { marginBottom: 10 },
  beside: { marginRight: 16 },
  placeholder: { height: '100%', width: '100%' },
});
