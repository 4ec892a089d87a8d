import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { isFeedbackCustomGrade } from '@/model/activities/grades';
import { presetGrades, toGrade } from '@/model/answers/feedbackGrades';
import { chipIcon, GradeButton, plainChip } from './GradeButton';
import { InputCustomGradeButton } from './InputCustomGradeButton';

interface GradeOptionsProps {
  selectedGrade: string | null;
  disabled: boolean;
  onSelect: (grade: string | null) => void;
}

/** The preset grades, and one of the teacher's own. */
export function GradeOptions({ selectedGrade, disabled, onSelect }: GradeOptionsProps) {
  const [isWriting, setWriting] = useState(false);
  // It stays on offer when another grade is chosen.
  const [customGrade, setCustomGrade] = useState<string | null>(null);
  if (!customGrade && selectedGrade && isFeedbackCustomGrade(selectedGrade)) setCustomGrade(selectedGrade);

  const toggle = (grade: string | null) => onSelect(grade === selectedGrade ? null : grade);
  if (isWriting) {
    return (
      <InputCustomGradeButton
        onFinish={(digits) => {
          setWriting(false);
          toggle(toGrade(digits));
        }}
        onLeave={(digits) => {
          setWriting(false);
          onSelect(toGrade(digits));
        }}
      />
    );
  }
  const options: string[] = [...presetGrades, ...(customGrade ? [customGrade] : [])];
  options.sort((one, other) => Number.parseInt(one, 10) - Number.parseInt(other, 10));
  return (
    <View style={styles.chips}>
      {options.map((grade) => (
        <GradeButton
          key={grade}
          value={grade}
          disabled={disabled}
          isSelected={grade === selectedGrade}
          onPress={toggle}
          removeCustomGrade={() => {
            setCustomGrade(null);
            onSelect(null);
          }}
        />
      ))}
      {!customGrade && (
        <ChipButton
          {...plainChip}
          disabled={disabled}
          icon={<MaterialCommunityIcons name="pencil" style={chipIcon} />}
          label="Outro..."
          onPress={() => setWriting(true)}
        />
      )}
    </View>
  );
}

const styles = styleSheet.create({
  chips: { columnGap: 8, flexDirection: 'row', flexWrap: 'wrap', marginBottom: 4, rowGap: 12 },
});
