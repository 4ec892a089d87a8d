import { useContext } from 'react';
import { View } from 'react-native';
import { isAboveResponsiveBreakPoint } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import type { DivisionSection } from '@/model/chapters/divisionOutline';
import { SectionTitle } from '@/ui/chapters/SectionTitle';
import type { ChapterOutlinePresenterProps } from '../../outline/ChapterOutlineContainer';
import { SectionPages } from '../../outline/SectionPages';

/** The pages of a chapter under the objectives that they serve. */
export const ChapterOutlinePresenter = ({ sections = [], onSectionItemPress }: ChapterOutlinePresenterProps) => (
  <View style={styles.sections}>
    {sections.map((section) => (
      <Section
        key={`${section.startingIndex} ${section.title}`}
        section={section}
        onItemPress={(index) => onSectionItemPress(index)}
      />
    ))}
  </View>
);

function Section({ section, onItemPress }: { section: DivisionSection; onItemPress(index: number): void }) {
  const { title, isLearningExpectation, learningExpectationNumber, sectionItems } = section;
  useContext(OrientationContext); // draws again when the device is turned
  const isWide = isAboveResponsiveBreakPoint();
  return (
    <View style={styles.section}>
      <SectionTitle
        headingText={isLearningExpectation ? `Objetivo ${learningExpectationNumber}` : undefined}
        style={isWide ? styles.titleColumn : styles.whole}
        title={title}
      />
      <SectionPages onItemPress={onItemPress} pages={sectionItems} style={isWide && styles.pagesColumn} />
    </View>
  );
}

const styles = styleSheet.create({
  sections: { gap: 24 },
  section: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', width: '100%' },
  whole: { width: '100%' },
  titleColumn: { width: '36.73%' },
  pagesColumn: { width: '60.45%' },
});
