import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Image, type ImageRequireSource } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import thumbDoc from '@/img/thumbDoc.png';
import thumbGeneric from '@/img/thumbGeneric.png';
import thumbImgCloud from '@/img/thumbImgCloud.png';
import thumbPdf from '@/img/thumbPdf.png';
import { ImageWithPlaceholder } from '@/kit/media/ImageWithPlaceholder';
import { toFileTypeData } from '@/model/attachments/fileTypes';
import type { Attachment } from '@/model/records/attachment';

/** Keyed by the extension of the file. */
const documentThumbs = new Map<string | null | undefined, ImageRequireSource>([
  ['pdf', thumbPdf],
  ['doc', thumbDoc],
  ['docx', thumbDoc],
  ['png', thumbImgCloud],
  ['jpeg', thumbImgCloud],
  ['jpg', thumbImgCloud],
]);

/** The small picture before an attachment's name. */
export function AttachmentIcon({ attachment }: { attachment: Attachment }) {
  switch (attachment.type) {
    case 'uri':
      if (attachment.image) return <Image source={{ uri: attachment.image }} style={styles.square} />;
      return <MaterialIcons name="link" size={18} color={colors.NEUTRAL_XDARK} />;
    case 'image':
      if (attachment.image) return <ImageWithPlaceholder source={{ uri: attachment.image }} style={styles.square} />;
      break;
    case 'document': {
      const { filetype } = attachment;
      const thumb = documentThumbs.get(filetype) ?? thumbGeneric;
      return (
        <Image source={thumb} resizeMode="contain" style={styles.square} accessibilityLabel={filetype ?? undefined} />
      );
    }
    case 'googleDriveFile': {
      if (attachment.thumbnail) {
        return <ImageWithPlaceholder source={{ uri: attachment.thumbnail }} style={styles.square} />;
      }
      const { transforms, ...icon } = toFileTypeData(attachment.mimeType).icon;
      return <MaterialCommunityIcons {...icon} style={{ transform: transforms }} />;
    }
  }
  return <Image source={thumbGeneric} resizeMode="contain" style={styles.square} />;
}

const styles = styleSheet.create({ square: { height: 20, width: 20 } });
