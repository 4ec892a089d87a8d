import { type ColorValue, Image, useWindowDimensions, View } from 'react-native';
import { readDeclarations, readLength } from '@/common/html/inlineStyle';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Expandable } from '../media/Expandable';
import { SizedPicture } from '../media/SizedPicture';

interface HtmlPictureProps {
  /** Of the "img" element. */
  attributes: Record<string, string>;
  scale: number;
  tintColor?: ColorValue;
}

/** Carried inside the content, as formulas are. */
const isInContent = (src: string) => src.includes('data:image');
const toHttps = (address?: string) => address?.trim().replace(/^(?:http:)?\/\//, 'https://');

/** Whether the picture stands in the line, between words. All others take a row. */
export const isInLine = ({ src = '', style }: Record<string, string>) => isInContent(src) && !!getSize(style);

function getSize(css?: string) {
  const declared = readDeclarations(css);
  const width = readLength(declared.get('width'));
  const height = readLength(declared.get('height'));
  return width && height ? { width, height } : null;
}

/** A picture inside a text. */
export function HtmlPicture({ attributes, scale, tintColor }: HtmlPictureProps) {
  const { src, srcset, style } = attributes;
  // The size of the system's letters may change while the picture is shown.
  const { fontScale } = useWindowDimensions();
  if (!src) return null;
  if (!isInContent(src)) {
    const [uri, highResUri] = [toHttps(src), toHttps(srcset)];
    return (
      <Expandable uri={highResUri || uri} pageUri={uri}>
        <SizedPicture uri={uri} highResUri={highResUri} />
      </Expandable>
    );
  }
  const isFormula = attributes['data-vantel-katex'] === 'true';
  const natural = getSize(style);
  const factor = scale * fontScale;
  const picture = natural ? (
    <View style={[styles.line, { width: Math.round(natural.width * factor), marginVertical: 4.45 * factor }]}>
      <Image
        source={{ uri: src }}
        resizeMode="contain"
        tintColor={tintColor}
        // The width may have to shrink to the row's.
        style={{ aspectRatio: natural.width / natural.height, width: '100%' }}
      />
    </View>
  ) : (
    <SizedPicture uri={src} backgroundColor={colors.NEUTRAL_LIGHTEST} />
  );
  if (!isFormula) return picture;
  return (
    <Expandable uri={srcset || src} pageUri={src} backgroundColor={colors.NEUTRAL_LIGHTEST} canSaveImage={false}>
      {picture}
    </Expandable>
  );
}

const styles = styleSheet.create({
  line: { flexShrink: 1, maxWidth: '100%' },
});
