/*
 * Draws the coloured header of a day with its name, the number of its steps and a button to fold
 * or unfold it. Whether the day is expanded is decided by the parent: the button merely calls
 * onToggle, and the new value comes back as a prop. Screen size affects the height and the size of
 * the title.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { Image, StyleSheet, Text, View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import background from '@/img/studyPlanCardHeaderBackground.png';
import { DEPRECATED_TextButtonWithIcon } from '@/kit/buttons/DEPRECATED_TextButtonWithIcon';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';

interface WeekDayHeaderProps {
  name: string;
  color: string;
  /** How many steps the day has. */
  count: number;
  /**
   * Adds the 🎉 after the name. StudyPlanWeekDay passes whether the basic training is finished, so
   * extra steps may still be open.
   */
  isFinished: boolean;
  isExpanded: boolean;
  onToggle(): void;
}

/** Tells how many steps a day of the plan has, and unfolds the day. */
export function WeekDayHeader({ name, color, count, isFinished, isExpanded, onToggle }: WeekDayHeaderProps) {
  const isBig = useIsBigScreen();
  // Used as the button's text and, with the name of the day, as its label: 'Ver Mais: Terça' tells
  // it apart from the buttons of the other days.
  const toggle = isExpanded ? 'Ver Menos' : 'Ver Mais';
  // The gradient and the shade fill the header and come first, so that the texts are drawn over
  // them.
  return (
    <View style={[styles.header, isBig && styles.bigHeader]}>
      <LinearGradient colors={[colors.NEUTRAL_DARKEST, color]} style={StyleSheet.absoluteFill} />
      <View style={[StyleSheet.absoluteFill, styles.shade]}>
        <Image resizeMode="cover" source={background} style={styles.picture} />
      </View>
      <View style={styles.texts}>
        <Text accessibilityRole="header" style={[styles.title, isBig && styles.bigTitle]}>
          <Text style={styles.my}>Minha </Text>
          {name}
          {isFinished && ' 🎉'}
        </Text>
        <Text style={styles.count}>{`(${count} ${pluralize(count, 'recomendação', 'recomendações')})`}</Text>
      </View>
      <View style={styles.right}>
        <DEPRECATED_TextButtonWithIcon
          ariaLabel={`${toggle}: ${name}`}
          icon={<MaterialCommunityIcons name={isExpanded ? 'chevron-up' : 'chevron-down'} />}
          onPress={onToggle}
          style={styles.toggle}
          text={toggle}
        />
      </View>
    </View>
  );
}

/**
 * The heights are minimums, which lets the header grow when the button wraps. The picture lies
 * inside the shade, so their opacities multiply: 0.3 × 0.8 shows it at 0.24.
 */
const styles = styleSheet.create({
  // Larger letters push the button below the texts.
  header: { alignItems: 'center', flexDirection: 'row', flexWrap: 'wrap', minHeight: 80, paddingLeft: 16 },
  bigHeader: { minHeight: 92 },
  shade: { backgroundColor: colors.NEUTRAL_DARKEST, opacity: 0.8, overflow: 'hidden' },
  picture: { height: '100%', opacity: 0.3, width: '100%' },
  texts: { flexShrink: 1, gap: 4, paddingRight: 8, paddingVertical: 12 },
  title: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 18 },
  bigTitle: { fontSize: 22 },
  my: { fontFamily: 'Lato-Italic' },
  count: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 14 },
  right: { marginLeft: 'auto' },
  toggle: { minHeight: 48, paddingHorizontal: 16 },
});
