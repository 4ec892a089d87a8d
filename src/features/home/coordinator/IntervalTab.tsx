import { type ComponentType, memo } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { UnavailableContent } from '@/kit/feedback/UnavailableContent';
import { Header } from '@/kit/headers/Header';
import type { ScreenNavigator } from '@/kit/navigation';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { useAppSelector } from '@/store/hooks';

export interface IntervalProps {
  navigator: ScreenNavigator;
  interval: SyllabusInterval;
}

interface IntervalTabProps {
  title: string;
  navigator: ScreenNavigator;
  Content: ComponentType<IntervalProps>;
}

/** A tab that follows the selected interval. */
export const IntervalTab = memo(function IntervalTab({ title, navigator, Content }: IntervalTabProps) {
  const interval = useAppSelector(getSelectedSyllabusInterval);
  if (!interval) return <UnavailableContent />;
  return (
    <View style={styles.screen}>
      {/* On a Chromebook the home's frame names the tab already. */}
      {!isChromebook() && <Header withBottomBorder>{title}</Header>}
      <Content navigator={navigator} interval={interval} />
    </View>
  );
});

const styles = styleSheet.create({ screen: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 } });
