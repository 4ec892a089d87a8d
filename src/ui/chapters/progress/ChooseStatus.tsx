import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { ScrollView, Text, View } from 'react-native';
import { emojis } from '@/common/emojis';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Chip } from '@/kit/buttons/Chip';
import { StyledTouchable } from '@/kit/touch/StyledTouchable';
import { chapterProgressStatus, type ProgressStatus } from '@/model/syllabi/chapterProgressUtils';
import { orderedStatuses, progressStatuses } from './progressStatuses';
import { SheetButton, sheetStyles } from './sheetParts';

const messages: Record<ProgressStatus, string[]> = {
  [chapterProgressStatus.NOT_STARTED]: ['Você ainda não iniciou o capítulo com essa turma.'],
  [chapterProgressStatus.CHECK_IN]: [
    'Ao "INICIAR" o capítulo, você preenche o planejamento, além de ajudar a turma a baixar o conteúdo para utilizar sem internet.',
    `Tente iniciar o capítulo pelo menos 2 dias antes de utilizar com cada turma ${emojis.wink}`,
  ],
  [chapterProgressStatus.CHECKOUT]: [
    'Ao "CONCLUIR" o capítulo, você preenche o planejamento como conteúdo já trabalhado com essa turma.',
    `${emojis.bulb} As resoluções de todas as questões do conteúdo passam a ficar disponíveis para a turma, exceto as questões exclusivas.`,
  ],
};

interface ChooseStatusProps {
  isSaving: boolean;
  onBack: () => void;
  onChoose: (status: ProgressStatus) => void;
  onSave: () => void;
  primaryColor: string;
  status: ProgressStatus;
  studentGroupName: string;
}

export const ChooseStatus = ({
  isSaving,
  onBack,
  onChoose,
  onSave,
  primaryColor,
  status,
  studentGroupName,
}: ChooseStatusProps) => (
  <ScrollView contentContainerStyle={sheetStyles.middle}>
    <Text accessibilityRole="header" style={sheetStyles.title}>
      {studentGroupName}
    </Text>
    <View accessibilityRole="radiogroup" style={styles.chips}>
      {orderedStatuses.map((type) => (
        <ChapterProgressChipButton
          key={type}
          isSelected={type === status}
          onPress={() => onChoose(type)}
          primaryColor={primaryColor}
          type={type}
        />
      ))}
    </View>
    {messages[status].map((message) => (
      <Text key={message} style={sheetStyles.text}>
        {message}
      </Text>
    ))}
    <SheetButton
      isLoading={isSaving}
      label="SALVAR"
      onPress={onSave}
      primaryColor={primaryColor}
      testID="save-chapter-progress-status-btn"
    />
    <SheetButton
      isPlain
      label="VOLTAR"
      onPress={onBack}
      primaryColor={primaryColor}
      testID="back-chapter-progress-status-btn"
    />
  </ScrollView>
);

interface ChapterProgressChipButtonProps {
  isSelected: boolean;
  onPress: () => void;
  primaryColor: string;
  type: ProgressStatus;
}

function ChapterProgressChipButton({ isSelected, onPress, primaryColor, type }: ChapterProgressChipButtonProps) {
  const { icon, iconSize, label } = progressStatuses[type].chip;
  return (
    <StyledTouchable
      accessibilityRole="radio"
      aria-checked={isSelected}
      onPress={onPress}
      style={styles.choice}
      testID={`${type}-chapter-progress-status-btn`}
    >
      <Chip
        backgroundColor={isSelected ? primaryColor : colors.TRANSPARENT}
        height={60}
        style={[styles.circle, { borderColor: isSelected ? primaryColor : colors.NEUTRAL_DARK }]}
        width={60}
      >
        <MaterialIcons name={icon} size={iconSize} color={isSelected ? colors.NEUTRAL_LIGHTEST : colors.NEUTRAL_DARK} />
      </Chip>
      <Text style={[styles.choiceLabel, { color: isSelected ? primaryColor : colors.NEUTRAL_XDARK }]}>{label}</Text>
    </StyledTouchable>
  );
}

const styles = styleSheet.create({
  chips: { flexDirection: 'row', justifyContent: 'space-between', marginVertical: 16, maxWidth: 350, width: '100%' },
  choice: { alignItems: 'center', flex: 1, gap: 8 },
  circle: { borderWidth: 1 },
  choiceLabel: { fontFamily: 'Lato-Bold', fontSize: 12, textAlign: 'center' },
});
