import { Text, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import type { Attachment } from '@/model/records/attachment';
import { answerStyles } from './answerStyles';
import { GoogleDriveAnswerField } from './GoogleDriveAnswerField';
import { PhotoAnswerField } from './PhotoAnswerField';
import { StackedThumbs } from './StackedThumbs';
import type { AnsweringStudent } from './TitleRow';

interface BesideTextProps {
  photoURIs?: readonly string[];
  attachments?: readonly Attachment[];
  student?: AnsweringStudent | null;
  isTeacherView?: boolean;
  /** Given where the answer can only be read. Without it the photos open nothing. */
  onPhotoPress?: () => void;
  scale?: number;
}

/** The photos and files of an answer that also has a text. Another device has added them while the text was written. */
export function BesideText({ photoURIs = [], attachments = [], onPhotoPress, scale = 1, ...files }: BesideTextProps) {
  if (photoURIs.length + attachments.length === 0) return null;
  return (
    <View style={styles.beside}>
      {photoURIs.length > 0 && onPhotoPress && (
        <PhotoAnswerField photoURIs={photoURIs} onPhotoPress={onPhotoPress} scale={scale} />
      )}
      {photoURIs.length > 0 && !onPhotoPress && (
        <View style={styles.photos}>
          <StackedThumbs photoURIs={photoURIs} />
          <Text style={answerStyles.get(scale).text}>
            {photoURIs.length === 1 ? '1 foto' : `${photoURIs.length} fotos`}
          </Text>
        </View>
      )}
      {attachments.length > 0 && <GoogleDriveAnswerField attachments={attachments} {...files} />}
    </View>
  );
}

const styles = styleSheet.create({
  beside: { gap: 8, marginTop: 8 },
  photos: { alignItems: 'center', flexDirection: 'row', gap: 12 },
});
