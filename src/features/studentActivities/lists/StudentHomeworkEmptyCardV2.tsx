import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getSituationDisplayName } from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import { HomeworkCardFrame } from './HomeworkCardFrame';
import { countQuestions } from './StudentHomeworkCardV2';

interface StudentHomeworkEmptyCardV2Props {
  deadline: Date | null;
  intendedSituation: NonNullable<Activity['intendedSituation']>;
  numberOfExercises: number;
}

/** Stands for a homework whose chapter or syllabus is not known. */
export const StudentHomeworkEmptyCardV2 = ({
  deadline,
  intendedSituation,
  numberOfExercises,
}: StudentHomeworkEmptyCardV2Props) => (
  <HomeworkCardFrame deadline={deadline} primaryColor={colors.NEUTRAL_DARK}>
    <Text style={styles.text}>
      {`para ${getSituationDisplayName(intendedSituation)} - ${countQuestions(numberOfExercises)}`}
    </Text>
    <Text numberOfLines={2} style={styles.title}>
      Não conseguimos carregar essa atividade
    </Text>
    <Text style={styles.text}>Contate o suporte</Text>
  </HomeworkCardFrame>
);

const styles = styleSheet.create({
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  title: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
});
