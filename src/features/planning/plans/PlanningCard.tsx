import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { memo } from 'react';
import { Image, Text, View } from 'react-native';
import { track } from '@/common/reports/track';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import picture from '@/img/examCardAsset.png';
import { BasicCard } from '@/kit/cards/BasicCard';
import { KebabMenu } from '@/kit/lists/KebabMenu';
import { openLink } from '@/kit/openLink';
import type { JoinedSyllabus, Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import { getSyllabusChapterIds } from '@/model/syllabi/chapterPlans';
import { getCurrentDuration } from '@/model/syllabi/durations';
import { getSyllabusColor, getSyllabusSubjectNamesForLogging } from '@/model/syllabi/presentation';
import { getYearName } from '@/model/tags/tagUtils';
import { DelayedChapters } from '@/ui/syllabi/DelayedChapters';

export type ListedPlan = Syllabus & Pick<JoinedSyllabus, 'mainSubject' | 'subjects'>;

interface PlanningCardProps {
  interval: SyllabusInterval;
  isOnline: boolean;
  syllabus: ListedPlan;
  onPress(syllabusId: string): void;
}

/** How much of a subject's year is planned. */
export const PlanningCard = memo(function PlanningCard({ interval, isOnline, syllabus, onPress }: PlanningCardProps) {
  const { googleDriveUri, id, title } = syllabus;
  const chapters = getSyllabusChapterIds(syllabus).length;
  const duration = getCurrentDuration(syllabus);
  const isBegun = chapters > 0;
  const color = isBegun ? colors.NEUTRAL_XXDARK : colors.NEUTRAL_DARK;
  return (
    <View style={[styles.place, !isOnline && styles.faded]}>
      <BasicCard disabled={!isOnline} onPress={() => onPress(id)} testID={`planning-card-${id}`}>
        <Text style={[styles.title, { color }, !!googleDriveUri && styles.besideMenu]}>{title}</Text>
        <View style={[styles.band, { backgroundColor: isBegun ? getSyllabusColor(syllabus) : colors.NEUTRAL_LIGHT }]}>
          <Image accessibilityLabel="" resizeMode="cover" source={picture} style={styles.picture} />
          <View style={styles.badge}>
            <MaterialCommunityIcons color={color} name="arrow-right" size={24} />
          </View>
        </View>
        <View style={styles.facts}>
          <View style={styles.fact}>
            <MaterialIcons color={colors.NEUTRAL_XDARK} name="assistant" size={17} />
            <Text style={styles.text}>
              <Text style={styles.bold}>Planejado</Text>
              {`: ${chapters} ${pluralize(chapters, 'capítulo')} e ${duration} ${pluralize(duration, 'aula')} no ano`}
            </Text>
          </View>
          <DelayedChapters interval={interval} syllabus={syllabus} />
        </View>
        <Text style={styles.action}>{isBegun ? 'VER' : 'COMEÇAR'}</Text>
      </BasicCard>
      {/* Beside the card, not in it: a screen reader finds no buttons inside a button. */}
      {!!googleDriveUri && (
        <View style={styles.menu}>
          <KebabMenu
            options={[
              {
                key: 'open-drive',
                text: 'Abrir no Drive',
                iconName: 'community:google-drive',
                onPress: () => openInDrive(syllabus, googleDriveUri, duration),
              },
            ]}
          />
        </View>
      )}
    </View>
  );
});

function openInDrive(syllabus: ListedPlan, googleDriveUri: string, duration: number) {
  void openLink(googleDriveUri);
  track(
    { Mixpanel: 'Planning - Open on Google Drive', Intercom: 'Opened Syllabus Planning on Google Drive' },
    {
      PlannedClasses: duration,
      ExpectedPlannedClasses: syllabus.expectedDuration ?? undefined,
      GoogleDriveUri: googleDriveUri,
      Subject: getSyllabusSubjectNamesForLogging(syllabus),
      Title: syllabus.title,
      Year: getYearName(syllabus.schoolYearId),
    },
  );
}

const styles = styleSheet.create({
  place: { marginBottom: 16, marginHorizontal: 16 },
  faded: { opacity: 0.3 },
  title: { fontFamily: 'Lato-Bold', fontSize: 18, padding: 16 },
  besideMenu: { paddingRight: 56 },
  menu: { position: 'absolute', right: 4, top: 6 },
  band: { alignItems: 'center', height: 120, justifyContent: 'center', overflow: 'hidden' },
  picture: { height: 120, position: 'absolute', width: '100%' },
  badge: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 25,
    height: 50,
    justifyContent: 'center',
    width: 50,
  },
  facts: { gap: 10, padding: 16 },
  fact: { alignItems: 'center', flexDirection: 'row', gap: 12 },
  text: { color: colors.NEUTRAL_XDARK, flex: 1, fontFamily: 'Lato-Regular', fontSize: 14 },
  bold: { fontFamily: 'Lato-Bold' },
  action: {
    borderTopColor: colors.NEUTRAL_LIGHT,
    borderTopWidth: 1,
    color: colors.BLUE_TWO,
    fontFamily: 'Lato-Bold',
    fontSize: 14,
    padding: 16,
    textAlign: 'right',
  },
});
