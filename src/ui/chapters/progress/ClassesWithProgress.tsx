import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { ScrollView, Text, View } from 'react-native';
import { emojis } from '@/common/emojis';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { chapterProgressStatus } from '@/model/syllabi/chapterProgressUtils';
import { SectionedStudentGroupList } from '../../studentGroups/SectionedStudentGroupList';
import { type GroupWithProgress, progressStatuses } from './progressStatuses';
import { SheetCloseButton, sheetStyles } from './sheetParts';

interface ClassesWithProgressProps {
  currentStudentGroup?: GroupWithProgress;
  onClose: () => void;
  onPress: (group: GroupWithProgress) => void;
  primaryColor: string;
  studentGroups: GroupWithProgress[];
}

export const ClassesWithProgress = ({
  currentStudentGroup,
  onClose,
  onPress,
  primaryColor,
  studentGroups,
}: ClassesWithProgressProps) => (
  <View style={styles.tab} testID="student-group-selection-ctn">
    <SheetCloseButton onPress={onClose} />
    <View style={styles.body}>
      <Text style={sheetStyles.emoji}>{emojis.sunglasses}</Text>
      <Text accessibilityRole="header" style={sheetStyles.title}>
        Andamento do capítulo com cada turma
      </Text>
      <Text style={sheetStyles.text}>
        Por aqui, você preenche seu planejamento, além de ajudar a turma a utilizar o capítulo sem internet.
      </Text>
      <ScrollView style={styles.classes}>
        <SectionedStudentGroupList
          collapsibleSectionTitle="Gerenciar capítulos de outras unidades?"
          currentStudentGroup={currentStudentGroup}
          renderStudentGroupItem={(group) => (
            <ClassRow group={group} onPress={() => onPress(group)} primaryColor={primaryColor} />
          )}
          studentGroups={studentGroups}
        />
      </ScrollView>
    </View>
  </View>
);

interface ClassRowProps {
  group: GroupWithProgress;
  onPress: () => void;
  primaryColor: string;
}

function ClassRow({ group: { name, progressStatus }, onPress, primaryColor }: ClassRowProps) {
  const { action, icon, text } = progressStatuses[progressStatus].row;
  const color = progressStatus === chapterProgressStatus.NOT_STARTED ? colors.NEUTRAL_DARK : primaryColor;
  return (
    <View style={styles.slot}>
      <NativeTouchable onPress={onPress}>
        <View style={styles.row}>
          <MaterialIcons name={icon} size={28} color={color} />
          <Text style={styles.name}>
            {name}
            <Text style={[styles.status, { color }]}>{` ${text} `}</Text>
          </Text>
          {action && <Text style={styles.action}>{action}</Text>}
        </View>
      </NativeTouchable>
    </View>
  );
}

const styles = styleSheet.create({
  tab: { flexShrink: 1, paddingBottom: 16 },
  body: { flexShrink: 1, paddingHorizontal: 16 },
  classes: { flexShrink: 1 },
  slot: { width: '100%' },
  row: {
    alignItems: 'center',
    borderBottomColor: colors.NEUTRAL_XLIGHT,
    borderBottomWidth: 1,
    flexDirection: 'row',
    gap: 12,
    minHeight: 56,
  },
  name: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
  status: { fontFamily: 'Lato-Regular', fontSize: 14 },
  action: { color: colors.BLUE, fontFamily: 'Lato-Bold', fontSize: 14 },
});
