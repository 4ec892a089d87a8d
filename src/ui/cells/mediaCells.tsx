import { useContext } from 'react';
import { View } from 'react-native';
import { DividerRender } from '@/kit/html/listRenderers';
import { GalleryImageCarousel } from '@/kit/media/GalleryImageCarousel';
import { ImageRender } from '@/kit/media/ImageRender';
import { VideoRender } from '@/kit/media/VideoRender';
import type { CellProps } from './CellLook';
import { ContentModeContext } from './ContentModeContext';
import { getSideMargin } from './sideMargin';

type ImageCellProps = CellProps<'ImageCell'> & { expandable?: boolean; customTextColor?: string };

export const ImageCell = ({ cell, look, expandable = true, customTextColor }: ImageCellProps) => (
  <ImageRender
    uri={cell.uri}
    highResUri={cell.highResUri}
    size={cell.size}
    subtitle={cell.subtitle}
    source={cell.source}
    unlimitedHeight={cell.unlimitedHeight}
    scale={look.scale}
    expandable={expandable}
    customTextColor={customTextColor}
  />
);

export function GalleryCell({ cell: { images = [] }, look }: CellProps<'GalleryCell'>) {
  const isPreview = useContext(ContentModeContext) === 'preview';
  return (
    <View style={getSideMargin(look)}>
      {isPreview ? (
        !!images[0] && <ImageRender {...images[0]} scale={look.scale} />
      ) : (
        <GalleryImageCarousel data={images} primaryColor={look.primaryColor} scale={look.scale} />
      )}
    </View>
  );
}

export const VideoCell = ({ cell: { id, type, ...video }, look }: CellProps<'VideoCell'>) => (
  <VideoRender
    {...video}
    scale={look.scale}
    primaryColor={look.primaryColor}
    secondaryColor={look.secondaryColor}
    isPreview={useContext(ContentModeContext) === 'preview'}
  />
);

export const DividerCell = ({ look }: CellProps<'DividerCell'>) => <DividerRender scale={look.scale} />;
