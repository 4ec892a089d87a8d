import { View } from 'react-native';
import { studentChapterUpdatesUrl, teacherChapterUpdatesUrl } from '@/common/addresses';
import { track } from '@/common/reports/track';
import { styleSheet } from '@/common/styles/styleSheet';
import { NotificationCard } from '@/kit/feedback/NotificationCard';
import { openLink } from '@/kit/openLink';
import { checkIfChapterWillUpdate, getDaysToUpdate } from '@/model/chapters/scheduledUpdate';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { getFeatureFlag, isFeatureEnabled } from '@/store/features/isFeatureEnabled';
import { useAppSelector, useIsStudent } from '@/store/hooks';

const feature = 'scheduled-chapter-update-notification';

const getUpdateText = (days: number) =>
  days > 0
    ? `Este capítulo será atualizado em ${days} ${days === 1 ? 'dia' : 'dias'} 🎊`
    : 'Este capítulo foi atualizado recentemente 😍';

interface UpdateBannerProps {
  chapter: Chapter;
  syllabus?: Syllabus;
  onDismiss(): void;
}

/** Says that the chapter will be updated, or was updated lately. */
export function UpdateBanner({ chapter, syllabus, onDismiss }: UpdateBannerProps) {
  const isStudent = useIsStudent();
  const willUpdate = useAppSelector((state) => isFeatureEnabled(state, feature, checkIfChapterWillUpdate(chapter.id)));
  const date = useAppSelector((state) => getFeatureFlag(state, feature, 'date'));
  if (!willUpdate) return null;

  const log = (name: string) =>
    track(`ChapterWillUpdate - ${name}`, {
      'Chapter Id': chapter.id,
      'Chapter Name': chapter.title,
      'Is Previwing': false,
      'Syllabus Id': syllabus?.id,
      'Syllabus Name': syllabus?.title,
      'Is Student': isStudent,
    });
  return (
    <View style={styles.banner}>
      <NotificationCard
        buttonText="Conheça as novidades"
        onButtonPress={() => {
          log("Clicked 'Conheça as Novidades'");
          void openLink(isStudent ? studentChapterUpdatesUrl : teacherChapterUpdatesUrl);
        }}
        onDismiss={() => {
          log('Clicked Dismiss Button');
          onDismiss();
        }}
        text={getUpdateText(getDaysToUpdate(date))}
      />
    </View>
  );
}

const styles = styleSheet.create({ banner: { alignSelf: 'center', marginBottom: 24, maxWidth: 560, width: '100%' } });
