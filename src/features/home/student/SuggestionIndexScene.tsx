import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo, useContext } from 'react';
import { ScrollView, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { getSyllabusSuggestionsWithSubjectResource } from '@/data/selectors/syllabusSuggestions';
import { OutlinedButton } from '@/kit/buttons/OutlinedButton';
import { Card, CardGrid } from '@/kit/cards/CardGrid';
import { SegmentContext } from '@/kit/contexts/SegmentContext';
import { DefaultContentBanner } from '@/kit/feedback/ContentBanner';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { getTopPadding } from '@/kit/headers/getTopPadding';
import type { ScreenNavigator } from '@/kit/navigation';
import { defaultContentCollection } from '@/model/chapters/collections';
import { getNamedYear } from '@/model/syllabi/intervals';
import { getSubjectsWithSuggestedChapters } from '@/model/syllabi/suggestions';
import { getSchoolYearInfo } from '@/model/tags/schoolYearSegmentUtils';
import { useAppSelector } from '@/store/hooks';

/** The tab "Matérias" of an interval without a syllabus: the chapters that the publisher suggests. */
export const SuggestionIndexScene = memo(function SuggestionIndexScene({ navigator }: { navigator: ScreenNavigator }) {
  const interval = useAppSelector(getSelectedSyllabusInterval);
  const resource = useAppSelector(getSyllabusSuggestionsWithSubjectResource);
  const isInitial = useContext(SegmentContext) === 'initial';
  const schoolYearId = interval?.schoolYearId;

  const openSubject = (subjectId: string) => navigator.present({ screen: 'SubjectOverview', props: { subjectId } });

  return (
    <ResourceDependency resources={{ suggestions: resource }}>
      {({ suggestions }) => (
        <ScrollView
          style={isInitial ? styles.initialScreen : styles.screen}
          contentContainerStyle={[styles.content, { paddingTop: getTopPadding() }]}
        >
          <View style={styles.column}>
            <View style={styles.banner}>
              <DefaultContentBanner year={getNamedYear(interval)} />
            </View>
            <CardGrid>
              {schoolYearId &&
                getSubjectsWithSuggestedChapters(suggestions, schoolYearId, defaultContentCollection).map((subject) => (
                  <Card
                    key={subject.id}
                    title={subject.name}
                    subtitle={getSchoolYearInfo(schoolYearId)}
                    titleColor={subject.color}
                    onPress={() => openSubject(subject.id)}
                  >
                    {!isInitial && (
                      <View style={styles.footer}>
                        <OutlinedButton
                          label="Conteúdo"
                          icon={<MaterialCommunityIcons name="book-open" size={14} />}
                          height={30}
                          width="100%"
                          onPress={() => openSubject(subject.id)}
                        />
                      </View>
                    )}
                  </Card>
                ))}
            </CardGrid>
          </View>
        </ScrollView>
      )}
    </ResourceDependency>
  );
});

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
  initialScreen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { alignItems: 'center', flexGrow: 1 },
  column: { maxWidth: layoutConstants.NEW_NAVIGATION_MAX_WIDTH, width: '100%' },
  banner: { marginBottom: 18, marginTop: 36 },
  footer: {
    borderTopColor: colors.NEUTRAL_MEDIUM,
    borderTopWidth: 1,
    marginTop: 'auto',
    paddingLeft: 100,
    paddingTop: 12,
  },
});
