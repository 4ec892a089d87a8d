import { Image, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { type ActionSheetOption, KebabMenu } from '@/kit/lists/KebabMenu';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import { getActivityTypeLabel } from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import { ActivityCardText } from './ActivityBaseCard';
import { ASSETS } from './activityCardAssets';

interface ActivityCardHeaderProps extends Pick<Activity, 'assignmentType' | 'intendedSituation'> {
  activityTitle?: string;
  activityType: Activity['type'];
  /** A printed activity. */
  isOfflineActivity?: boolean;
  kebabOptions?: readonly ActionSheetOption[];
}

export function ActivityCardHeader({
  activityTitle,
  activityType: type,
  assignmentType,
  intendedSituation,
  isOfflineActivity = false,
  kebabOptions = [],
}: ActivityCardHeaderProps) {
  const label = getActivityTypeLabel({ type, assignmentType, intendedSituation, isOfflineActivity });
  const numberOfLines = useHasLargeLetters() ? 2 : 1;
  return (
    <View style={styles.row}>
      <Image source={ASSETS[type]} style={styles.icon} />
      <View style={styles.texts}>
        <ActivityCardText numberOfLines={numberOfLines} style={[styles.title, styles.bold]}>
          {activityTitle ? `${label}:` : label}
        </ActivityCardText>
        {!!activityTitle && (
          <ActivityCardText numberOfLines={numberOfLines} style={styles.title}>
            {activityTitle}
          </ActivityCardText>
        )}
      </View>
      {kebabOptions.length > 0 && <KebabMenu options={kebabOptions} />}
    </View>
  );
}

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row' },
  icon: { height: 30, marginRight: 12, width: 30 },
  texts: { flex: 1 },
  title: { fontSize: 18 },
  bold: { fontFamily: 'Lato-Bold' },
});
