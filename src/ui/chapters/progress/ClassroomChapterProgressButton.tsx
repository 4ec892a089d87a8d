import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { chapterProgressStatus, type ProgressStatus } from '@/model/syllabi/chapterProgressUtils';
import { progressStatuses } from './progressStatuses';

interface ClassroomChapterProgressButtonProps {
  isSyllabusIntervalCurrent: boolean;
  onPress: () => void;
  status: ProgressStatus;
}

/** Outside of the current interval it can't be pressed, and is shown only if the class has finished the chapter. */
export function ClassroomChapterProgressButton({
  isSyllabusIntervalCurrent,
  onPress,
  status,
}: ClassroomChapterProgressButtonProps) {
  if (!isSyllabusIntervalCurrent && status !== chapterProgressStatus.CHECKOUT) return null;
  const { color, icon, label } = progressStatuses[status].button;
  return (
    <View style={styles.atLeast}>
      <ChipButton
        color={color}
        disabled={!isSyllabusIntervalCurrent}
        icon={icon && <MaterialCommunityIcons name={icon} size={16} />}
        label={label}
        maskColor={colors.NEUTRAL_LIGHTEST}
        onPress={onPress}
        paddingHorizontal={12}
        type="BORDERED"
        width="auto"
      />
    </View>
  );
}

const styles = StyleSheet.create({ atLeast: { minWidth: 180 } });
