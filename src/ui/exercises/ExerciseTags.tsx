import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { Chip } from '@/kit/buttons/Chip';
import type { QuestionType } from '@/model/records/exercise';

export const EXERCISE_KIND_NAMES: Record<QuestionType, string> = {
  Drawing: 'Desenho',
  Essay: 'Dissertativa',
  MultipleChoice: 'Alternativa',
};

interface ExerciseTagsProps {
  exerciseKind: QuestionType;
  scale?: number;
  isNew?: boolean | null;
  isAuthorial?: boolean;
  belongsToAnotherAuthor?: boolean;
  /** Where it comes from: an exam such as "ENEM", or the publisher. */
  origin?: string | null;
  year?: string | number | null;
  isAdaptationOfOriginal?: boolean | null;
  exclusive?: boolean | null;
  areAnswersPublic?: boolean;
  usedOnHomework?: boolean;
  practice?: boolean;
  nonPractice?: boolean;
}

interface Tag {
  text?: string | false | null;
  /** Without a colour the tag has a border. */
  color?: string;
  icon?: GlyphName<'MaterialCommunityIcons'>;
  testID?: string;
}

/** Where an exercise comes from, and how it may be used. */
export function ExerciseTags({ scale: fontScale = 1, ...exercise }: ExerciseTagsProps) {
  const scale = Math.max(fontScale, 0.8);
  const styles = sheet.get(scale);
  return (
    <View style={styles.row}>
      {getTags(exercise).map(
        ({ text, color, icon, testID }) =>
          !!text && (
            <Chip
              key={text}
              backgroundColor={color ?? colors.NEUTRAL_LIGHTEST}
              height={22}
              scale={scale}
              width="auto"
              testID={testID}
              style={[styles.tag, !color && styles.bordered]}
            >
              {icon && (
                <MaterialCommunityIcons
                  name={icon}
                  size={14 * scale}
                  color={colors.NEUTRAL_XDARK}
                  style={styles.icon}
                />
              )}
              <Text style={styles.text}>{text}</Text>
            </Chip>
          ),
      )}
    </View>
  );
}

const getTags = (exercise: Omit<ExerciseTagsProps, 'scale'>): Tag[] => [
  { text: exercise.isNew && 'Nova', color: colors.PALE_NEW_GREEN },
  { text: exercise.isAuthorial && `Criada ${exercise.belongsToAnotherAuthor ? 'por outro(a)' : 'pelo(a)'} prof.` },
  { text: getOriginText(exercise), color: colors.PALE_BLUE_TWO, icon: 'school' },
  exercise.exclusive
    ? { text: 'Exclusiva para profs.', color: colors.PALE_NEW_GREEN, icon: 'lock-outline' }
    : { text: exercise.areAnswersPublic && 'Compartilhada', color: colors.PALE_BLUE_TWO },
  {
    text: exercise.usedOnHomework && 'Usou em atividade',
    color: colors.LIGHT_YELLOW,
    icon: 'flag-outline',
    testID: 'used-on-homework-tag',
  },
  // There is no tag for a kind that is newer than this app.
  { text: EXERCISE_KIND_NAMES[exercise.exerciseKind] },
  { text: exercise.practice ? 'Pratique' : exercise.nonPractice && 'Nas páginas' },
];

/** Such as "Enem - 2019 - Adaptada"; null for the publisher's own exercises. */
function getOriginText({ origin, year, isAdaptationOfOriginal }: Omit<ExerciseTagsProps, 'scale'>) {
  if (!origin || `${origin}`.toUpperCase() === 'ZUQ') return null;
  return [origin === 'ENEM' ? 'Enem' : origin, year, isAdaptationOfOriginal && 'Adaptada'].filter(Boolean).join(' - ');
}

const sheet = ScalableStyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap' },
  // A long name takes a second line.
  tag: { flexDirection: 'row', height: 'auto', marginBottom: 8, marginRight: 8, maxWidth: '100%', minHeight: 22 },
  bordered: { borderColor: colors.NEUTRAL_MEDIUM, borderWidth: 1 },
  icon: { marginRight: 4 },
  text: { color: colors.NEUTRAL_XDARK, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 12, lineHeight: 15 },
});
