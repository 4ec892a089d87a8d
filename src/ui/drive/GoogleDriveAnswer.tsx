import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useState } from 'react';
import { Text, View } from 'react-native';
import type { DriveFile } from '@/actions/googleDrive/driveFiles';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { GhostButton } from '@/kit/buttons/GhostButton';
import { openLink } from '@/kit/openLink';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { getAttachmentUri } from '@/model/attachments/attachmentUtils';
import type { User } from '@/model/models/User';
import type { Attachment } from '@/model/records/attachment';
import { AttachmentBox } from '../attachments/AttachmentBox';
import { ChosenFilesSharing } from '../attachments/ChosenFilesSharing';
import { GDriveFilePickerContainer } from './GDriveFilePickerContainer';
import { useDriveAttachments } from './useDriveAttachments';

interface GoogleDriveAnswerProps {
  /** The files of the stored answer. */
  initialAttachments: readonly Attachment[];
  isReadOnly?: boolean;
  /** Students are asked who may read the files: at the hand-in of an assignment, otherwise as they choose the files. */
  isAssignment?: boolean;
  /** Stores the files. Called only after the student has added or removed something. */
  onAttachmentsChange(attachments: Attachment[]): void;
  /** The signed-in one, while the answer can be changed. */
  student?: Pick<User, 'token'>;
}

/** An answer that consists of files in Google Drive. */
export function GoogleDriveAnswer(props: GoogleDriveAnswerProps) {
  const { initialAttachments: attachments, isReadOnly = false, isAssignment, onAttachmentsChange, student } = props;
  const onChange = isReadOnly ? undefined : onAttachmentsChange;
  const { add, remove } = useDriveAttachments({ attachments, onChange, user: student });
  const [isPicking, setPicking] = useState(false);
  const pick = () => setPicking(true);
  const [chosen, setChosen] = useState<readonly DriveFile[]>([]);
  return (
    <View>
      {attachments.map((attachment, index) => (
        <AttachmentBox
          // biome-ignore lint/suspicious/noArrayIndexKey: the same file may be there twice
          key={index}
          attachment={attachment}
          onPress={() => openLink(getAttachmentUri(attachment) ?? '')}
          onRemove={isReadOnly ? undefined : remove}
          last={index === attachments.length - 1}
        />
      ))}
      {!attachments.length && isReadOnly && <Text style={styles.text}>Sem resposta</Text>}
      {!attachments.length && !isReadOnly && <EmptyDriveAnswerBox onPress={pick} />}
      {!!attachments.length && !isReadOnly && (
        <View style={styles.more}>
          <GhostButton
            label="Adicionar mais arquivos"
            accessibilityLabel="Adicionar mais arquivos do drive"
            icon={<MaterialIcons name="add" />}
            onPress={pick}
          />
        </View>
      )}
      {isPicking && !isReadOnly && (
        <GDriveFilePickerContainer
          onPickFiles={(files) => {
            // Added at once: an exam may end while the student is asked who may read the files.
            add(files);
            setChosen(files);
          }}
          onClose={() => setPicking(false)}
        />
      )}
      {!isReadOnly && !isAssignment && (
        <ChosenFilesSharing
          files={chosen}
          onDecided={(files) => setChosen((latest) => (latest === files ? [] : latest))}
        />
      )}
    </View>
  );
}
GoogleDriveAnswer.displayName = 'GoogleDriveAnswer';

const EmptyDriveAnswerBox = ({ onPress }: { onPress(): void }) => (
  <NativeTouchable accessibilityRole="button" onPress={onPress}>
    <View style={styles.empty}>
      <MaterialCommunityIcons name="google-drive" size={18} color={colors.DARK_BLUE} />
      <Text style={[styles.text, styles.invitation]}>Responda com arquivos do Drive</Text>
    </View>
  </NativeTouchable>
);

const styles = styleSheet.create({
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16 },
  more: { alignItems: 'flex-end', marginTop: 8 },
  empty: {
    alignItems: 'center',
    borderColor: colors.DARK_BLUE,
    borderRadius: 4,
    borderWidth: 1,
    flexDirection: 'row',
    gap: 12,
    minHeight: 56,
    paddingHorizontal: 16,
  },
  invitation: { color: colors.DARK_BLUE, flexShrink: 1 },
});
