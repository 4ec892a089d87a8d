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
  /** Called at each typed digit. `onSelect` follows once the grade is finished. */
  onType: (grade: string | null) => void;
}

/** The preset grades, and one of the teacher's own. */
export function GradeOptions({ selectedGrade, disabled, onSelect, onType }: GradeOptionsProps) {
  /** Set while the teacher types a grade. `over` is the grade from before. */
  const [typing, setTyping] = useState<{ over: string | null } | null>(null);
  // The teacher's own grade stays on offer when another one is chosen.
  const [customGrade, setCustomGrade] = useState<string | null>(null);
  if (!typing && !customGrade && selectedGrade && isFeedbackCustomGrade(selectedGrade)) setCustomGrade(selectedGrade);

  const chosen = typing ? typing.over : selectedGrade;
  const toggle = (grade: string | null) => onSelect(grade === chosen ? null : grade);
  if (typing) {
    return (
      <InputCustomGradeButton
        onType={(digits) => onType(toGrade(digits) ?? typing.over)}
        onFinish={(digits) => {
          setTyping(null);
          toggle(toGrade(digits));
        }}
        onLeave={(digits) => {
          setTyping(null);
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
          onPress={() => setTyping({ over: selectedGrade })}
        />
      )}
    </View>
  );
}

const styles = styleSheet.create({
  chips: { columnGap: 8, flexDirection: 'row', flexWrap: 'wrap', marginBottom: 4, rowGap: 12 },
});
