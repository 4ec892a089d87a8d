import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { Animated, Text, View } from 'react-native';
import { padDigits, pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { type ScrollableViewProps, withScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import type { ReceiptChapter, ReceiptSection } from './receiptSections';

interface ReceiptChaptersProps {
  sections: readonly ReceiptSection[];
  scrollableViewProps?: ScrollableViewProps;
}

export const ReceiptChapters = ({ sections, scrollableViewProps }: ReceiptChaptersProps) => (
  <Animated.SectionList<ReceiptChapter, ReceiptSection>
    {...withScrollableViewProps({ contentContainerStyle: styles.aboveButton }, scrollableViewProps)}
    keyExtractor={({ key }) => key}
    renderItem={({ item }) => <Chapter chapter={item} />}
    renderSectionFooter={() => <Band style={styles.end} />}
    renderSectionHeader={({ section }) => (
      <Band style={styles.heading}>
        <MaterialCommunityIcons color={colors.NEUTRAL_XXDARK} name="book-open" size={18} />
        <Text accessibilityRole="header" style={styles.name}>
          {section.name}
        </Text>
      </Band>
    )}
    sections={sections}
    stickySectionHeadersEnabled={false}
    style={styles.list}
  />
);

const Chapter = ({ chapter: { chapterNumber, duration, thematicUnit, title } }: { chapter: ReceiptChapter }) => (
  <Band style={styles.chapter}>
    <Text style={styles.text}>
      <Text style={styles.bold}>{`Cap. ${padDigits(chapterNumber, 2)} - `}</Text>
      {!!thematicUnit && <Text style={styles.unit}>{thematicUnit}</Text>}
    </Text>
    <Text style={styles.text}>
      {title}
      {typeof duration === 'number' ? (
        ` (${duration} ${pluralize(duration, 'aula')})`
      ) : (
        <Text style={styles.missing}> (? aulas)</Text>
      )}
    </Text>
  </Band>
);

const Band = ({ children, style }: { children?: ReactNode; style: object }) => (
  <View style={styles.band}>
    <View style={[styles.content, style]}>{children}</View>
  </View>
);

const styles = styleSheet.create({
  list: { flex: 1 },
  /** Room at the end of the list: without it the button would cover the last chapter. */
  aboveButton: { paddingBottom: 56 },
  band: { alignItems: 'center', backgroundColor: colors.NEUTRAL_LIGHTEST, paddingHorizontal: 16 },
  content: { maxWidth: layoutConstants.CONTENT_WIDTH, width: '100%' },
  heading: {
    alignItems: 'center',
    borderBottomColor: colors.NEUTRAL_LIGHT,
    borderBottomWidth: 1,
    flexDirection: 'row',
    gap: 8,
    paddingVertical: 12,
  },
  name: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
  chapter: { paddingTop: 12 },
  end: { height: 16 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 20 },
  bold: { fontFamily: 'Lato-Bold' },
  unit: { fontFamily: 'Lato-Italic' },
  missing: { color: colors.STRONG_RED },
});
