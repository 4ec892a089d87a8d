import { useContext, useState } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import { type Size, useNaturalSize } from '@/kit/media/useNaturalSize';
import { divideParagraphs } from '@/model/chapters/divideParagraphs';
import type { ImageCell, TextCell } from '@/model/records/chapter';
import { CellBoundary } from './CellBoundary';
import type { CellLook } from './CellLook';
import { getCellComponent } from './cellTable';

interface TextBesidePictureProps {
  picture: ImageCell;
  text: TextCell;
  look: CellLook;
}

/** How many paragraphs have room beside a picture. Kept, or the text would jump each time its page comes back. */
const divisions = new Map<string, number>();

/** Puts what has no room beside a picture below it. Turning the tablet doesn't divide the text anew. */
export function TextBesidePicture({ picture, text, look }: TextBesidePictureProps) {
  const [natural] = useNaturalSize(picture.uri);
  const [column, setColumn] = useState<Size | null>(null);
  const { windowWidth } = useContext(OrientationContext);
  const place = [picture.id, picture.uri, windowWidth, look.scale].join();
  const [known, setKnown] = useState(divisions.get(place));
  const { paragraphs } = text;
  if (known === undefined && natural && column) {
    const division = divideParagraphs(paragraphs, picture, natural, column);
    divisions.set(place, division);
    setKnown(division);
  }
  const count = known ?? paragraphs.length;

  const Text = getCellComponent('TextCell', look);
  const Picture = getCellComponent('ImageCell', look);
  if (!Text || !Picture) return null;
  return (
    <>
      <View style={styles.row}>
        <View style={styles.text} onLayout={({ nativeEvent: { layout } }) => layout.width && setColumn(layout)}>
          <Text cell={{ ...text, paragraphs: paragraphs.slice(0, count) }} look={look} />
        </View>
        <View style={styles.picture}>
          <CellBoundary cell={picture}>
            <Picture cell={picture} look={look} />
          </CellBoundary>
        </View>
      </View>
      {count < paragraphs.length && <Text cell={{ ...text, paragraphs: paragraphs.slice(count) }} look={look} />}
    </>
  );
}

const styles = styleSheet.create({
  row: { alignItems: 'flex-start', flexDirection: 'row' },
  text: { flex: 1, marginRight: 8 },
  picture: { flex: 1, marginRight: 14 },
});
