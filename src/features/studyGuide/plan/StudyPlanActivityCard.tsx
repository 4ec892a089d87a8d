/*
 * Draws the card of one step: a coloured strip, the state, three lines of text and a "Ver" button.
 * It keeps no state of its own; the caller supplies the texts and decides what the two presses do.
 * The letter size of the device alters both the line limit and the layout.
 */
import { Text, View } from 'react-native';
import { ButtonColors, colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';

interface StudyPlanActivityCardProps {
  /** What is to be done. */
  secondaryTitle: string;
  syllabusName: string;
  chapterName: string;
  /**
   * Colours the strip at the left edge and nothing else.
   */
  color: string;
  /**
   * Chooses between 'Concluído' and 'Não concluído', and turns the former green. The card can be
   * pressed in either state.
   */
  isMarkedAsDone: boolean;
  /** Read out by screen readers in place of the button's text, which is the same on all cards. */
  whereItLeads: string;
  /**
   * Called by the "Ver" button.
   */
  onPress(): void;
  /**
   * Called by a press on the chapter's name, not on secondaryTitle.
   */
  onTitlePress(): void;
}

export function StudyPlanActivityCard({
  secondaryTitle,
  syllabusName,
  chapterName,
  color,
  isMarkedAsDone,
  whereItLeads,
  onPress,
  onTitlePress,
}: StudyPlanActivityCardProps) {
  const hasLargeLetters = useHasLargeLetters();
  // Large letters give each text a second line before it is cut off. They also widen the texts to
  // the full card, which makes the button wrap below them.
  const numberOfLines = hasLargeLetters ? 2 : 1;
  return (
    <View style={styles.card}>
      <View style={[styles.strip, { backgroundColor: color }]} />
      <View style={[styles.texts, hasLargeLetters && styles.wide]}>
        <Text style={[styles.state, isMarkedAsDone && styles.done]}>
          {isMarkedAsDone ? 'Concluído' : 'Não concluído'}
        </Text>
        <Text numberOfLines={numberOfLines} style={styles.kind}>
          {secondaryTitle}
        </Text>
        <Text numberOfLines={numberOfLines} style={styles.syllabus}>
          {syllabusName}
        </Text>
        <NativeTouchable accessibilityRole="link" onPress={onTitlePress}>
          <View>
            <Text numberOfLines={numberOfLines} style={styles.chapter}>
              {chapterName}
            </Text>
          </View>
        </NativeTouchable>
      </View>
      <View style={styles.button}>
        <DEPRECATED_TextButton
          ariaLabel={whereItLeads}
          onPress={onPress}
          style={styles.capitals}
          text="Ver"
          textColor={ButtonColors.DARK_BLUE}
        />
      </View>
    </View>
  );
}

/**
 * The strip is 6 wide and lies outside the flow, so the card's paddingLeft of 6 keeps the texts
 * clear of it. With normal letters the texts take at most 70% of the width, which leaves room for
 * the button beside them.
 */
const styles = styleSheet.create({
  card: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.NEUTRAL_LIGHT,
    borderRadius: 4,
    borderWidth: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    overflow: 'hidden',
    paddingLeft: 6,
  },
  strip: { bottom: 0, left: 0, position: 'absolute', top: 0, width: 6 },
  texts: { flexShrink: 1, gap: 4, maxWidth: '70%', padding: 12 },
  /** For large letters: the button stands below the texts. */
  wide: { maxWidth: '100%', width: '100%' },
  state: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Italic', fontSize: 12 },
  done: { color: colors.NEW_GREEN },
  kind: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-BoldItalic', fontSize: 14 },
  syllabus: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  chapter: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14, paddingVertical: 4 },
  button: { justifyContent: 'center', marginLeft: 'auto', paddingHorizontal: 16 },
  capitals: { textTransform: 'uppercase' },
});
