import type { ComponentProps } from 'react';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/ui/buttons/CloseButton';
import { ChapterLectureHeaderNavigationInfo } from '@/ui/chapters/ChapterLectureHeaderNavigationInfo';
import { useIsBigScreen } from '@/ui/contexts/OrientationContext';
import { CarouselHeader } from '@/ui/headers/CarouselHeader';
import { ChapterLectureActions } from './ChapterLectureActions';

interface ReadingHeaderProps extends ComponentProps<typeof ChapterLectureActions> {
  place: ComponentProps<typeof ChapterLectureHeaderNavigationInfo>;
  /** Absent where the bar beside the pages leads back. */
  onClose?: () => void;
}

export function ReadingHeader({ place, onClose, ...actions }: ReadingHeaderProps) {
  const isBig = useIsBigScreen();
  return (
    <CarouselHeader
      align={isBig ? 'center' : 'flex-start'}
      containerStyle={styles.bar}
      contentStyle={isBig && styles.centered}
      leftIcon={onClose && <CloseButton color={colors.NEUTRAL_XXDARK} onPress={onClose} testID="close-btn" />}
      rightIcon={<ChapterLectureActions {...actions} />}
    >
      <ChapterLectureHeaderNavigationInfo {...place} />
    </CarouselHeader>
  );
}

const styles = styleSheet.create({
  bar: { borderBottomColor: colors.NEUTRAL_MEDIUM, borderBottomWidth: 1 },
  centered: { justifyContent: 'center' },
});
