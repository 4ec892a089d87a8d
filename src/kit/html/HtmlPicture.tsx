import { useContext } from 'react';
import { type ColorValue, Image, useWindowDimensions, View } from 'react-native';
import { readDeclarations, readLength } from '@/common/html/inlineStyle';
import { colors } from '@/common/styles/colors';
import { getLettersScale } from '@/common/styles/getLettersScale';
import { styleSheet } from '@/common/styles/styleSheet';
import { PressedAsWholeContext } from '../contexts/PressedAsWholeContext';
import { Expandable } from '../media/Expandable';
import { SizedPicture } from '../media/SizedPicture';
import { useAttempts } from '../useAttempts';

interface HtmlPictureProps {
  /** Of the "img" element. */
  attributes: Record<string, string>;
  scale: number;
  tintColor?: ColorValue;
}

/** Whether the HTML holds the picture itself, as with formulas, and not only its address. */
const isInContent = (src: string) => src.includes('data:image');
const toHttps = (address?: string) => address?.trim().replace(/^(?:http:)?\/\//, 'https://');

/** Whether the picture stands in a line, between words. Without a stated width and height it takes a row. */
export const isInLine = (attributes: Record<string, string>) => !!attributes.src && !!getSize(attributes);

function getSize({ style, ...stated }: Record<string, string>) {
  const declared = readDeclarations(style);
  const width = readLength(declared.get('width') ?? stated.width);
  const height = readLength(declared.get('height') ?? stated.height);
  return width && height ? { width, height } : null;
}

/** A picture inside a text. */
export function HtmlPicture({ attributes, scale, tintColor }: HtmlPictureProps) {
  const { src, srcset, alt } = attributes;
  // Draws again when the size of the system's letters changes: the picture grows with them.
  useWindowDimensions();
  const isPressedAsWhole = useContext(PressedAsWholeContext);
  const [attempt, fail] = useAttempts();
  if (!src) return null;
  const isCarried = isInContent(src);
  const [uri, highResUri] = isCarried ? [src, srcset] : [toHttps(src), toHttps(srcset)];
  const backgroundColor = isCarried ? colors.NEUTRAL_LIGHTEST : undefined;
  const natural = getSize(attributes);
  const factor = getLettersScale(scale);
  const picture = natural ? (
    <View style={[styles.line, { width: Math.round(natural.width * factor), marginVertical: 4.45 * factor }]}>
      <Image
        key={attempt}
        onError={fail}
        source={{ uri }}
        resizeMode="contain"
        tintColor={tintColor}
        // The height follows from the width, which shrinks where the row is narrower.
        style={{ aspectRatio: natural.width / natural.height, width: '100%' }}
      />
    </View>
  ) : (
    <SizedPicture uri={uri} highResUri={isCarried ? undefined : highResUri} backgroundColor={backgroundColor} />
  );
  const isFormula = attributes['data-vantel-katex'] === 'true';
  if (isCarried && (!isFormula || isPressedAsWhole)) {
    if (!alt) return picture;
    return (
      <View role="img" aria-label={alt} style={styles.line}>
        {picture}
      </View>
    );
  }
  return (
    <Expandable
      label={alt}
      uri={highResUri || uri}
      pageUri={uri}
      backgroundColor={backgroundColor}
      canSaveImage={!isCarried}
    >
      {picture}
    </Expandable>
  );
}

const styles = styleSheet.create({
  line: { flexShrink: 1, maxWidth: '100%' },
});
