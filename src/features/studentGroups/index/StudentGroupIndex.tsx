import { useCallback, useState } from 'react';
import { FlatList, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { idExtractor } from '@/common/utils';
import { getTopPadding } from '@/kit/headers/getTopPadding';
import type { ScreenNavigator } from '@/kit/navigation';
import type { SyllabusStudentGroup } from '@/model/studentGroups/syllabusStudentGroups';
import { useFeature, useIsStudent } from '@/store/hooks';
import { JoinStudentGroupSceneWrapper } from '../joining/JoinStudentGroupSceneWrapper';
import { ClassCard } from './ClassCard';
import { NewStudentGroupCard } from './NewStudentGroupCard';
import { SearchChapterRow } from './SearchChapterRow';
import { useClassNavigation } from './useClassNavigation';

interface StudentGroupIndexProps {
  navigator: ScreenNavigator;
  syllabusStudentGroups: SyllabusStudentGroup[];
  /** Whether nothing stands above the list: then the list leaves room for the status bar. */
  isTopLevelContainer?: boolean;
  showNewGroupCard?: boolean;
}

/** The user's classes, each with what is new in it. */
export function StudentGroupIndex({
  navigator,
  syllabusStudentGroups,
  isTopLevelContainer = true,
  showNewGroupCard = false,
}: StudentGroupIndexProps) {
  const navigation = useClassNavigation(navigator);
  const isStudent = useIsStudent();
  const showVideoConferences = useFeature('videoconference-links');
  const [isJoining, setJoining] = useState(false);
  const renderItem = useCallback(
    ({ item }: { item: SyllabusStudentGroup }) => (
      <View style={styles.card}>
        <ClassCard
          card={item}
          isStudent={isStudent}
          showVideoConferences={showVideoConferences}
          navigation={navigation}
        />
      </View>
    ),
    [isStudent, showVideoConferences, navigation],
  );
  return (
    <>
      <FlatList
        data={syllabusStudentGroups}
        keyExtractor={idExtractor}
        renderItem={renderItem}
        ListHeaderComponent={<SearchChapterRow {...navigation} />}
        ListFooterComponent={
          showNewGroupCard ? (
            <View style={styles.card}>
              <NewStudentGroupCard onPress={() => setJoining(true)} />
            </View>
          ) : undefined
        }
        style={styles.screen}
        contentContainerStyle={[styles.content, isTopLevelContainer && { paddingTop: getTopPadding() }]}
      />
      {isJoining && <JoinStudentGroupSceneWrapper onClose={() => setJoining(false)} />}
    </>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
  content: {
    alignSelf: 'center',
    maxWidth: layoutConstants.NEW_NAVIGATION_MAX_WIDTH,
    paddingBottom: 16,
    width: '100%',
  },
  card: { alignItems: 'center' },
});
