import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { getRoleSyllabusIntervalsResource } from '@/data/selectors/syllabusIntervals';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { ContentBanner } from '@/kit/feedback/ContentBanner';
import { UnavailableContent } from '@/kit/feedback/UnavailableContent';
import { FetchedBeside } from '@/kit/gates/FetchedBeside';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import { getTopPadding } from '@/kit/headers/getTopPadding';
import type { ScreenNavigator } from '@/kit/navigation';
import { useAppSelector } from '@/store/hooks';
import { NoClassroomAvailable, NoSyllabusAvailable } from '../emptyViews';

interface UnavailableClassesProps {
  navigator: ScreenNavigator;
  hasInterval: boolean;
}

/** Stands in place of the classes while there are none. */
export function UnavailableClasses({ navigator, hasInterval }: UnavailableClassesProps) {
  const isTeacher = useAppSelector(({ user }) => user.isTeacher());
  const intervals = useAppSelector(getRoleSyllabusIntervalsResource);
  const Empty = hasInterval ? NoClassroomAvailable : NoSyllabusAvailable;
  return (
    <>
      <FetchedBeside resources={{ intervals: checkedResource(intervals, holdNoClass) }} />
      {isTeacher ? (
        <Empty />
      ) : (
        <EmptyScreenWithContentBanner onPress={() => navigator.push({ screen: 'InviteTokenValidation' })} />
      )}
    </>
  );
}

/** Whoever sees this page waits for a class. So stored data never pass this check: each visit asks the school anew. */
const holdNoClass = () => false;

const EmptyScreenWithContentBanner = ({ onPress }: { onPress: () => void }) => (
  <View style={[styles.screen, { paddingTop: getTopPadding() }]}>
    <View style={styles.banner}>
      <ContentBanner title="Parece que você não possui o nosso material!">
        <ChipButton label="Ativar material" onPress={onPress} />
      </ContentBanner>
    </View>
    <UnavailableContent />
  </View>
);

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
  banner: { alignSelf: 'center', marginTop: 20, maxWidth: layoutConstants.NEW_NAVIGATION_MAX_WIDTH, width: '100%' },
});
