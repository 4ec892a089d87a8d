import { styleSheet } from '@/common/styles/styleSheet';
import { ImageWithPlaceholder } from '@/kit/media/ImageWithPlaceholder';

/** A whole photo in the box that it is given, decoded in the size in which it is drawn. */
export const PortfolioPostImage = ({ imgUrl }: { imgUrl: string }) => (
  <ImageWithPlaceholder resizeMethod="resize" resizeMode="contain" source={{ uri: imgUrl }} style={styles.filled} />
);

const styles = styleSheet.create({ filled: { height: '100%', width: '100%' } });
