import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import {
  getJoinedStudentGroupsResource,
  getSignupAvailableStudentGroupsResource,
} from '@/data/selectors/studentGroups';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { isUserForcedToChooseStudentGroup } from '@/model/studentGroups/studentGroupUtils';
import { isDefaultContentModeEnabled, isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { useAppSelector } from '@/store/hooks';
import { isSignedUpForLater } from '@/store/signup/openSignups';

/**
 * Says on every screen if the content isn't that of the current interval, or if a student without a syllabus reads what
 * the publisher suggests.
 */
export function SyllabusIntervalWarning() {
  const offered = useAppSelector(getSignupAvailableStudentGroupsResource).data;
  const joined = useAppSelector(getJoinedStudentGroupsResource).data;
  const intervals = useAppSelector(getRoleSyllabusIntervalsResource).data;
  const selectedSyllabusInterval = useAppSelector(getSelectedSyllabusInterval);
  const user = useAppSelector((state) => state.user);
  const isForLater = useAppSelector(isSignedUpForLater);

  if (!selectedSyllabusInterval || !offered || !joined || !intervals) return null;
  if (!isForLater && isUserForcedToChooseStudentGroup(user, offered, Object.values(joined), intervals)) return null;
  if (isDefaultContentModeEnabled(selectedSyllabusInterval, user)) {
    return <ProvisionalContentWarning selectedSyllabusInterval={selectedSyllabusInterval} />;
  }
  if (isSyllabusIntervalCurrent(selectedSyllabusInterval)) return null;
  return <NonCurrentSyllabusIntervalWarning selectedSyllabusInterval={selectedSyllabusInterval} />;
}

interface Props {
  selectedSyllabusInterval: SyllabusInterval;
}

const ProvisionalContentWarning = ({ selectedSyllabusInterval: { displayName } }: Props) => (
  <BaseWarning text={`Você está visualizando o material padrão (${displayName}).`} />
);

const NonCurrentSyllabusIntervalWarning = ({ selectedSyllabusInterval: { displayName } }: Props) => (
  <BaseWarning text={`Você está visualizando o conteúdo de ${displayName}`} />
);

const BaseWarning = ({ text }: { text: string }) => (
  <View style={styles.strip}>
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = styleSheet.create({
  strip: {
    alignItems: 'center',
    backgroundColor: colors.PRACTICE_BLUE,
    justifyContent: 'center',
    minHeight: 30,
    paddingHorizontal: 12,
  },
  text: {
    color: colors.NEUTRAL_DARKEST,
    fontFamily: 'Lato',
    fontSize: 14,
    lineHeight: 21,
    marginBottom: 4,
    marginTop: 1,
    textAlign: 'center',
  },
});
