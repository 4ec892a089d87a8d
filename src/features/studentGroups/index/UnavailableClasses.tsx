import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { ContentBanner } from '@/kit/feedback/ContentBanner';
import { UnavailableContent } from '@/kit/feedback/UnavailableContent';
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
  if (isTeacher) return hasInterval ? <NoClassroomAvailable /> : <NoSyllabusAvailable />;
  return <EmptyScreenWithContentBanner onPress={() => navigator.push({ screen: 'InviteTokenValidation' })} />;
}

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
