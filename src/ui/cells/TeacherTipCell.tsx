import { Image, Text, View } from 'react-native';
import { CellColors } from '@/common/styles/colors';
import { ScalableHtmlStyles, ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { getSafeBorderRadiusStyle } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import phdHat from '@/img/phdHat.png';
import type { CellProps } from './CellLook';
import { Paragraphs } from './ParagraphRenderer';
import { getSideMargin } from './sideMargin';

/** A tip that students never get. */
export function TeacherTipCell({ cell, look }: CellProps<'TeacherTipCell'>) {
  const styles = sheet.get(look.scale);
  return (
    <View style={[fixed.tip, getSideMargin(look)]}>
      <View style={fixed.header}>
        <Image source={phdHat} style={styles.hat} />
        <Text style={styles.title}>Dica para o(a) professor(a)</Text>
      </View>
      <Paragraphs paragraphs={cell.paragraphs} look={look} htmlStyles={tipStyles(look.scale)} />
    </View>
  );
}

const fixed = styleSheet.create({
  tip: {
    backgroundColor: CellColors.TEACHER_TIP_PALE_PINK,
    borderColor: CellColors.TEACHER_TIP_PINK,
    borderTopWidth: 4,
    borderWidth: 1,
    padding: 16,
    ...getSafeBorderRadiusStyle(16),
  },
  // With large letters the title goes below the picture of the hat.
  header: { alignItems: 'center', columnGap: 12, flexDirection: 'row', flexWrap: 'wrap', marginBottom: 12 },
});

const tipStyles = ScalableHtmlStyles({
  p: {
    color: CellColors.TEACHER_TIP_PINK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    lineHeight: 21,
    marginBottom: 8,
  },
});

const sheet = ScalableStyleSheet.create({
  hat: { height: 22, width: 40 },
  title: {
    color: CellColors.TEACHER_TIP_PINK,
    flexShrink: 1,
    fontFamily: 'Lato-Bold',
    fontSize: 16,
    lineHeight: 24,
  },
});
