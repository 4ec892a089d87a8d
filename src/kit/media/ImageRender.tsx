import { memo } from 'react';
import { Text, View } from 'react-native';
import { ensureParagraph, getPlainText } from '@/common/htmlUtils';
import { colors } from '@/common/styles/colors';
import { ScalableHtmlStyles, ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { HtmlRenderer } from '../html/HtmlRenderer';
import { Expandable } from './Expandable';
import { getSpokenName } from './getSpokenName';
import { SizedPicture, type SizedPictureProps } from './SizedPicture';

interface ImageRenderProps extends Omit<SizedPictureProps, 'renderBelow'> {
  /** The caption: HTML or plain text. */
  subtitle?: string | null;
  /** Who made it. */
  source?: string | null;
  /** A press opens it large. */
  expandable?: boolean;
  scale?: number;
  canSaveImage?: boolean;
  customTextColor?: string;
}

/** A picture with its caption and its credit. */
export const ImageRender = memo(function ImageRender({
  subtitle,
  source,
  expandable = false,
  scale = 1,
  canSaveImage,
  customTextColor: color = colors.NEUTRAL_XDARK,
  ...picture
}: ImageRenderProps) {
  const caption = subtitle ? ensureParagraph(subtitle) : undefined;
  const credit = source && `Fonte: ${source}`;
  const content = (
    <SizedPicture
      {...picture}
      renderBelow={
        !!(caption || credit) &&
        ((width) => (
          <View style={{ width }}>
            {!!caption && (
              <HtmlRenderer html={caption} htmlStyles={withColor(captionStyles(scale), color)} scale={scale} />
            )}
            {!!credit && <Text style={[sheet.get(scale).credit, { color }]}>{credit}</Text>}
          </View>
        ))
      }
    />
  );
  if (!expandable) return content;
  return (
    <Expandable
      label={getSpokenName([getPlainText(caption), credit])}
      uri={picture.highResUri || picture.uri}
      pageUri={picture.uri}
      subtitle={caption}
      imageOrigin={source}
      backgroundColor={picture.backgroundColor}
      canSaveImage={canSaveImage}
    >
      {content}
    </Expandable>
  );
});
ImageRender.displayName = 'ImageRender';

const withColor = ({ p }: ReturnType<typeof captionStyles>, color: string) => ({ p: { ...p, color } });

const captionStyles = ScalableHtmlStyles({
  p: {
    backgroundColor: colors.TRANSPARENT,
    fontFamily: 'Lato',
    fontSize: 13,
    letterSpacing: -0.3, // any closer, and words run into each other
    lineHeight: 20,
    marginVertical: 8,
    paddingHorizontal: 8,
    textAlign: 'center' as const,
  },
});

const sheet = ScalableStyleSheet.create({
  credit: {
    fontFamily: 'DroidSerif-BoldItalic',
    fontSize: 13,
    letterSpacing: -0.8,
    lineHeight: 20,
    textAlign: 'center',
  },
});
