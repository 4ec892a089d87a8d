import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { type ActivityLifeCycleStatus, getLifeCycleStatus } from '@/model/activities/lifeCycle';
import type { Activity } from '@/model/records/activity';
import { Tag } from './Tag';

export type GradingStatus = 'not_graded' | 'fully_graded';
type Icon = GlyphName<'MaterialCommunityIcons'>;

export const labelByLifeCycleStatus: Record<ActivityLifeCycleStatus, string> = {
  open: 'Em andamento',
  closed: 'Encerrada',
  scheduled: 'Agendada',
  draft: 'Rascunho',
  offline: 'Google Drive',
};
export const iconByLifeCycleStatus: Record<ActivityLifeCycleStatus, Icon> = {
  open: 'clock-outline',
  closed: 'check',
  scheduled: 'lock-outline',
  draft: 'pencil-outline',
  offline: 'google-drive',
};
export const labelByGradingStatus: Record<GradingStatus, string> = {
  not_graded: 'Para corrigir',
  fully_graded: 'Corrigida',
};
export const iconByGradingStatus: Record<GradingStatus, Icon> = {
  not_graded: 'alert-circle',
  fully_graded: 'check-circle',
};

const colorByLifeCycleStatus: Record<ActivityLifeCycleStatus, string> = {
  open: colors.PALE_YELLOW,
  closed: colors.PALE_NEW_GREEN,
  scheduled: colors.PALE_BLUE_TWO,
  draft: colors.NEUTRAL_XLIGHT,
  offline: colors.PALE_BLUE_TWO,
};
const accessibilityLabelByLifeCycleStatus: Record<ActivityLifeCycleStatus, string> = {
  open: 'Atividade Em andamento',
  closed: 'Atividade Encerrada',
  scheduled: 'Atividade Agendada',
  draft: 'Rascunho',
  offline: 'Atividade no Google Drive',
};
const gradingLooks: Record<GradingStatus, { color: string; iconColor: string; accessibilityLabel: string }> = {
  not_graded: {
    color: colors.FEEDBACK_DANGER_LIGHTEST,
    iconColor: colors.MEDIUM_RED,
    accessibilityLabel: 'Atividade para corrigir',
  },
  fully_graded: {
    color: colors.FEEDBACK_POSITIVE_LIGHTEST,
    iconColor: colors.FEEDBACK_POSITIVE_MEDIUM,
    accessibilityLabel: 'Atividade corrigida',
  },
};

interface TeacherActivityStatusTagProps {
  activity: Activity;
  statusType: 'life-cycle' | 'grading';
  isActivityFullyGraded?: boolean;
}

/** Names the state of an activity. Whether it is graded shows only once it is closed. */
export function TeacherActivityStatusTag({
  activity,
  statusType,
  isActivityFullyGraded = false,
}: TeacherActivityStatusTagProps) {
  const status = getLifeCycleStatus(activity);
  if (statusType === 'life-cycle') {
    return (
      <Tag
        label={labelByLifeCycleStatus[status]}
        color={colorByLifeCycleStatus[status]}
        icon={iconByLifeCycleStatus[status]}
        accessibilityLabel={accessibilityLabelByLifeCycleStatus[status]}
      />
    );
  }
  if (status !== 'closed') return null;
  const grading = isActivityFullyGraded ? 'fully_graded' : 'not_graded';
  return <Tag label={labelByGradingStatus[grading]} icon={iconByGradingStatus[grading]} {...gradingLooks[grading]} />;
}
