import { sortBy } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { FlatList, Text, View } from 'react-native';
import { makeSortable } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { BottomChipButton } from '@/kit/buttons/BottomChipButton';
import { CheckRow } from '@/kit/forms/CheckRow';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { SafeModal } from '@/kit/modals/SafeModal';
import type { Member } from '@/model/records/people';

type Student = Pick<Member, 'membershipId' | 'name' | 'profilePictureURI'>;

interface StudentSelectionModalProps {
  show: boolean;
  availableStudents?: readonly Student[];
  /** Membership ids, also of students who have left the class since. */
  initiallySelectedStudentsIds?: readonly string[];
  primaryColor: string;
  onConfirm(studentIds: string[]): void;
  onClose(): void;
}

const nobody: never[] = [];

/** The students of a class, over the whole screen. Only saving keeps what is ticked. */
export function StudentSelectionModal({
  show,
  availableStudents: students = nobody,
  initiallySelectedStudentsIds = nobody,
  primaryColor,
  onConfirm,
  onClose,
}: StudentSelectionModalProps) {
  const [selectedIds, setSelectedIds] = useState<string[]>([]);
  const [wasShown, setWasShown] = useState(false);
  if (show !== wasShown) {
    setWasShown(show);
    if (show) setSelectedIds(getIds(students).filter((id) => initiallySelectedStudentsIds.includes(id)));
  }
  const sorted = useMemo(() => sortBy(students, [({ name }) => makeSortable(name)]), [students]);
  const areAllSelected = selectedIds.length === students.length;
  const toggle = (id: string) =>
    setSelectedIds(selectedIds.includes(id) ? selectedIds.filter((one) => one !== id) : [...selectedIds, id]);
  const row = { color: primaryColor, testID: 'usar-questao-checkbox' };
  return (
    <SafeModal animationType="slide" onRequestClose={onClose} visible={show}>
      <View style={styles.screen}>
        <Text accessibilityRole="header" style={styles.title}>
          Escolher estudantes
        </Text>
        <FlatList
          contentContainerStyle={styles.list}
          data={sorted}
          keyExtractor={({ membershipId }) => membershipId}
          ListHeaderComponent={
            <CheckRow
              {...row}
              isChecked={areAllSelected}
              name="SELECIONAR TURMA INTEIRA"
              onPress={() => setSelectedIds(areAllSelected ? [] : getIds(students))}
            />
          }
          renderItem={({ item: { membershipId, name, profilePictureURI } }) => (
            <CheckRow
              {...row}
              isChecked={selectedIds.includes(membershipId)}
              name={name}
              onPress={() => toggle(membershipId)}
              picture={<ProfilePicture memberName={name} pictureSize={32} pictureURI={profilePictureURI} />}
            />
          )}
        />
        <BottomChipButton
          bottomPosition={60}
          colors={[primaryColor, primaryColor]}
          disabled={selectedIds.length === 0}
          onPress={() => onConfirm(selectedIds)}
        >
          <Text maxFontSizeMultiplier={1.3} style={styles.save}>
            SALVAR
          </Text>
        </BottomChipButton>
        <BottomChipButton colors={white} extraStyle={[styles.back, { borderColor: primaryColor }]} onPress={onClose}>
          <Text maxFontSizeMultiplier={1.3} style={[styles.save, { color: primaryColor }]}>
            VOLTAR
          </Text>
        </BottomChipButton>
      </View>
    </SafeModal>
  );
}

const getIds = (students: readonly Student[]) => students.map(({ membershipId }) => membershipId);
const white = [colors.NEUTRAL_LIGHTEST, colors.NEUTRAL_LIGHTEST];

const styles = styleSheet.create({
  screen: {
    alignSelf: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    flex: 1,
    maxWidth: layoutConstants.CONTENT_WIDTH,
    width: '100%',
  },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18, padding: 16 },
  // Room for both buttons.
  list: { paddingBottom: 120, paddingHorizontal: 16 },
  back: { borderWidth: 1 },
  save: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 14 },
});
