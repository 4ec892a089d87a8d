import { useState } from 'react';
import { Image, View } from 'react-native';
import { chapterPlaceholderImage } from '@/common/constants';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { ThumbImage } from '@/kit/media/ThumbImage';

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
