import { type ReactNode, useEffect, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, View, type ViewInstance } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { scrollToElement } from '@/kit/lists/scrollToElement';
import type { DivisionSection } from '@/model/chapters/divisionOutline';
import { SectionTitle } from '@/ui/chapters/SectionTitle';
import { ChapterOutlineContextProvider } from '../../outline/ChapterOutlineContext';
import { SectionPageItems } from '../../outline/SectionPages';

interface ChapterOutlineNavigationBarProps {
  header: ReactNode;
  sections: readonly DivisionSection[];
  /** Of the page in view. */
  selectedItemIndex: number;
  onItemPress(index: number): void;
}

/** In ms. The bar scrolls to the page in view only when the reader stops turning pages. */
const restAfterTurn = 200;

/** Lists the chapter's sections with their pages, beside the page that is read. */
export function ChapterOutlineNavigationBar({
  header,
  sections,
  selectedItemIndex,
  onItemPress,
}: ChapterOutlineNavigationBarProps) {
  const scrollView = useRef<ScrollViewInstance>(null);
  const pages = useRef(new Map<number, ViewInstance>());
  const handleRef = (index: number) => (view: ViewInstance | null) => {
    if (view) pages.current.set(index, view);
  };
  useEffect(() => {
    const timer = setTimeout(
      () => void scrollToElement(scrollView.current, pages.current.get(selectedItemIndex) ?? null),
      restAfterTurn,
    );
    return () => clearTimeout(timer);
  }, [selectedItemIndex]);
  return (
    <View style={styles.bar}>
      {header}
      <ChapterOutlineContextProvider>
        <ScrollView keyboardShouldPersistTaps="handled" ref={scrollView} showsVerticalScrollIndicator={false}>
          {sections.map(({ isLearningExpectation, learningExpectationNumber, sectionItems, startingIndex, title }) => (
            <View key={`${startingIndex} ${title}`}>
              <SectionTitle
                headingText={isLearningExpectation ? `Objetivo ${learningExpectationNumber}` : undefined}
                style={styles.title}
                title={title}
                titleStyle={styles.titleText}
              />
              <SectionPageItems
                handleRef={handleRef}
                items={sectionItems}
                onItemPress={onItemPress}
                selectedItemIndex={selectedItemIndex}
              />
            </View>
          ))}
        </ScrollView>
      </ChapterOutlineContextProvider>
    </View>
  );
}
ChapterOutlineNavigationBar.displayName = 'ChapterOutlineNavigationBar';

const styles = styleSheet.create({
  bar: {
    backgroundColor: colors.NEUTRAL_XXLIGHT,
    borderRightColor: colors.NEUTRAL_LIGHT,
    borderRightWidth: 1,
    bottom: 0,
    left: 0,
    position: 'absolute',
    top: 0,
    width: layoutConstants.SIDE_MENU_WIDTH,
    zIndex: 1,
  },
  title: { marginHorizontal: 24 },
  titleText: { fontSize: 14 },
});
