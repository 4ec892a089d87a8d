/*
 * Builds the header above the chapter list out of two optional destinations, the credits and the
 * subject's program. Each render first works out the credit ids and the program address, and these
 * decide which destinations are offered. Students get a title row with a direct credits button.
 * Others get one button that opens an action sheet with the available entries, or no header at all
 * when there are none. Both openers record an event besides leading the user on.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { uniq } from 'es-toolkit';
import { useRef } from 'react';
import { Text, View } from 'react-native';
import { track } from '@/common/reports/track';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { ActionSheet } from '@/kit/modals/ActionSheet';
import type { DrawerHandle } from '@/kit/modals/Drawer';
import type { ScreenNavigator } from '@/kit/navigation';
import { openLink } from '@/kit/openLink';
import type { SyllabusSuggestion } from '@/model/records/syllabus';
import { getCreditIdsFilteredBySyllabus } from '@/model/syllabi/filters';
import { schoolYearSegmentIdByYearId, tagIdsYearName } from '@/model/tags/schoolYears';
import { segmentsNameById } from '@/model/tags/segments';
import { useFeature, useIsStudent } from '@/store/hooks';
import type { PlannedDescription } from '@/ui/chapters/card/ChapterCard';
import type { SyllabusOfClass } from './SyllabusOfClass';

interface MoreAboutSyllabusProps {
  baseSuggestion: SyllabusSuggestion | undefined;
  descriptions: readonly PlannedDescription[];
  navigator: ScreenNavigator;
  syllabus: SyllabusOfClass;
}

/** Leads to the editorial credits of the chapters, and teachers also to the subject's "Conteúdo programático". */
export function MoreAboutSyllabus({ baseSuggestion, descriptions, navigator, syllabus }: MoreAboutSyllabusProps) {
  // The sheet is mounted only for users who are not students and have at least one entry, so the
  // handle can be null and is called with optional chaining.
  const sheet = useRef<DrawerHandle>(null);
  const isStudent = useIsStudent();
  const hasCredits = useFeature('show-collection-credits');
  const { mainSubject, schoolYearId } = syllabus;
  // A school year without a known segment falls back to an empty key, so that the lookups by
  // segment still receive a string.
  const segmentId = schoolYearSegmentIdByYearId[schoolYearId] ?? '';
  const school = { SchoolYear: tagIdsYearName[schoolYearId], SchoolSegment: segmentsNameById[segmentId] };

  // Chapters can share a credit, so duplicates are removed: a, b, a becomes a, b. With the feature
  // off the list is empty, which hides the credits for students and teachers alike.
  const creditIds = hasCredits ? uniq(getCreditIdsFilteredBySyllabus(syllabus, descriptions)) : [];
  function openCredits() {
    // The credits screen and the click event get this same object, so both report identical
    // values. The subject fields are undefined when the syllabus has no main subject.
    const basicEventProps = {
      SyllabusId: syllabus.id,
      SyllabusName: syllabus.title,
      SubjectName: mainSubject?.name,
      SubjectId: mainSubject?.id,
      ...school,
    };
    navigator.present({
      screen: 'CollectionCreditsScene',
      props: {
        collectionCreditIds: creditIds,
        basicEventProps,
        syllabusName: syllabus.title,
        syllabusId: syllabus.id,
      },
    });
    track('CollectionCredits ButtonClicked', basicEventProps);
  }

  // The suggestion may stem from a syllabus of another subject, whose program must not be offered
  // here. Testing mainSubject separately matters: comparing two missing ids would otherwise count
  // as a match.
  const isOfSubject = !!mainSubject && baseSuggestion?.subjectId === mainSubject.id;
  // When isOfSubject is true, baseSuggestion is known to be defined, so only the address map and
  // its entry can still be missing.
  const programUrl = isOfSubject ? baseSuggestion.programContentUrlBySegmentId?.[segmentId] : undefined;
  function openProgram(address: string) {
    // This runs only with an address taken from the suggestion. The empty fallback satisfies the
    // type checker, which does not carry that knowledge into the function.
    const { displayName, subjectId } = baseSuggestion ?? {};
    const properties = { SyllabusSuggestion: displayName, SubjectId: subjectId, ...school, SyllabusId: syllabus.id };
    track('ChapterProgram - Clicked', properties);
    void openLink(address);
  }

  const credits = { text: 'Créditos', iconName: 'community:file-document-edit-outline', open: openCredits } as const;
  // Returns before the entries are built, so the program is not offered to students. The title
  // stays even when there are no credits to show.
  if (isStudent) {
    return (
      <View style={[styles.row, styles.spread]}>
        <Text accessibilityRole="header" style={styles.title}>
          Conteúdo
        </Text>
        {creditIds.length > 0 && <TextButton label={credits.text} onPress={openCredits} />}
      </View>
    );
  }
  // The sheet reports an index, which is looked up in this same array, so options and handlers
  // cannot drift apart. With both entries present, index 1 opens the credits; with the credits
  // alone, index 0 does.
  const entries = [
    ...(programUrl
      ? [
          {
            text: 'Conteúdo programático',
            iconName: 'community:book-open-page-variant',
            open: () => openProgram(programUrl),
          } as const,
        ]
      : []),
    ...(creditIds.length > 0 ? [credits] : []),
  ];
  if (entries.length === 0) return null;
  return (
    <View style={[styles.row, styles.atEnd]}>
      <TextButton
        icon={<MaterialCommunityIcons name="chevron-down" />}
        label="Mais informações"
        onPress={() => sheet.current?.show()}
      />
      <ActionSheet ref={sheet} options={entries} onPress={(index) => entries[index]?.open()} />
    </View>
  );
}

/**
 * Colour and type come after the spread, so they hold for every use, and the picked props keep
 * callers from passing others.
 */
const TextButton = (button: Pick<Parameters<typeof ChipButton>[0], 'icon' | 'label' | 'onPress'>) => (
  <ChipButton {...button} color={colors.BUTTON_BLUE_MEDIUM} type="TEXT_ONLY" />
);

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', paddingHorizontal: 15, paddingTop: 16 },
  spread: { flexWrap: 'wrap', justifyContent: 'space-between' },
  atEnd: { justifyContent: 'flex-end' },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 22 },
});
