import { track } from '@/common/reports/track';
import { getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { getCanAnswerExercisesPublicly } from '@/data/selectors/chapterAnswers';
import exclusiveIcon from '@/img/chapterCoverExclusiveExercises.png';
import sharedIcon from '@/img/chapterCoverSharedExercises.png';
import exclusiveBig from '@/img/exclusiveExerciseIllustrationBigScreen.png';
import exclusiveSmall from '@/img/exclusiveExerciseIllustrationSmallScreen.png';
import sharedBig from '@/img/sharedExerciseIllustrationBigScreen.png';
import sharedSmall from '@/img/sharedExerciseIllustrationSmallScreen.png';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import type { Chapter } from '@/model/models/Chapter';
import { useAppSelector, useIsStudent } from '@/store/hooks';
import { BaseExerciseSection, type ExerciseSectionLook } from './BaseExerciseSection';

type Variant = Omit<ExerciseSectionLook, 'coverTitle'> & { event: string };

export const variants: Record<'shared' | 'exclusive', Variant> = {
  shared: {
    innerTitle: 'Questões compartilhadas',
    innerText: 'Responda as questões e troque experiências e práticas com outros(as) professores(as)',
    buttonText: 'Responder questões',
    primaryColor: colors.BLUE_TWO,
    hasColoredBorder: false,
    headerIllustrationSource: sharedIcon,
    bodyIllustrationSources: { big: sharedBig, small: sharedSmall },
    event: 'Chapter - Open Shared Exercises',
  },
  exclusive: {
    innerTitle: 'Questões exclusivas',
    innerText: 'Você pode usar em provas, enviar como atividade ou projetar na sala',
    buttonText: 'Ver questões',
    primaryColor: colors.PINK,
    hasColoredBorder: true,
    headerIllustrationSource: exclusiveIcon,
    bodyIllustrationSources: { big: exclusiveBig, small: exclusiveSmall },
    event: 'Chapter - Open Exclusive Exercises',
  },
};

/** Leads teachers to the exclusive exercises; in continuing education, to exercises whose answers teachers share. */
export function ExerciseSectionContainer({ chapter, syllabusId }: { chapter: Chapter; syllabusId?: string }) {
  const navigator = useNavigator();
  const isStudent = useIsStudent();
  const firstName = useAppSelector(({ user }) => getFirstPart(user.name));
  const isShared = useAppSelector((state) => getCanAnswerExercisesPublicly(state, { chapter }));
  const [first, ...others] = chapter.exclusiveExercises;
  if (!first || isStudent) return null;

  const { event, innerTitle, ...look } = variants[isShared ? 'shared' : 'exclusive'];
  function open(initialExerciseId: string) {
    const { id: chapterId, subject, title, versionId } = chapter;
    navigator.present({
      screen: 'ChapterExercises',
      props: { chapterId, initialExerciseId, versionId, ...(syllabusId && { syllabusId }) },
    });
    const properties = { Subject: subject?.name, 'Chapter title': title, ChapterId: chapterId };
    track(event, isShared ? properties : { ...properties, SyllabusId: syllabusId });
  }
  return (
    <BaseExerciseSection
      {...look}
      coverTitle={isShared ? 'Compartilhe e colabore' : `${firstName}, quer ainda mais questões?`}
      innerTitle={`${innerTitle} (${others.length + 1})`}
      onPress={() => open(first.id)}
    />
  );
}
