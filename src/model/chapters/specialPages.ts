import type { ImageSourcePropType } from 'react-native';
import { colors, SpecialPageColors } from '@/common/styles/colors';
import abstractBig from '@/img/pages/abstractSpecialPageIllustrationBigScreen.png';
import abstractSmall from '@/img/pages/abstractSpecialPageIllustrationSmallScreen.png';
import practiceBig from '@/img/pages/practiceSpecialPageIllustrationBigScreen.png';
import practiceSmall from '@/img/pages/practiceSpecialPageIllustrationSmallScreen.png';
import resumeBig from '@/img/pages/resumeInitialProblemSpecialPageIllustrationBigScreen.png';
import resumeSmall from '@/img/pages/resumeInitialProblemSpecialPageIllustrationSmallScreen.png';
import scientistBig from '@/img/pages/scientistViewpointSpecialPageIllustrationBigScreen.png';
import scientistSmall from '@/img/pages/scientistViewpointSpecialPageIllustrationSmallScreen.png';
import toStartBig from '@/img/pages/toStartAndThinkAboutSpecialPageIllustrationBigScreen.png';
import toStartSmall from '@/img/pages/toStartAndThinkAboutSpecialPageIllustrationSmallScreen.png';
import whatToDoBig from '@/img/pages/whatToDoSpecialPageIllustrationBigScreen.png';
import whatToDoSmall from '@/img/pages/whatToDoSpecialPageIllustrationSmallScreen.png';

type GetImageSource = (screen?: { isAboveBreakpoint?: boolean }) => ImageSourcePropType | null;

const chooseBy =
  (big: ImageSourcePropType, small: ImageSourcePropType): GetImageSource =>
  ({ isAboveBreakpoint } = {}) =>
    isAboveBreakpoint ? big : small;

export const SPECIAL_PAGE_ASSETS_BY_TYPE: Readonly<Record<string, GetImageSource>> = {
  practice: chooseBy(practiceBig, practiceSmall),
  to_start_and_think_about: chooseBy(toStartBig, toStartSmall),
  scientist_viewpoint: chooseBy(scientistBig, scientistSmall),
  what_to_do: chooseBy(whatToDoBig, whatToDoSmall),
  resume_initial_problem: chooseBy(resumeBig, resumeSmall),
  abstract: chooseBy(abstractBig, abstractSmall),
};

const { BLUE, DARK_BLUE, DARK_GREEN, DARK_LILAC, DARK_YELLOW, GREEN, LILAC, YELLOW } = SpecialPageColors;
const practice = { backgroundColor: BLUE, borderColor: DARK_BLUE };
const start = { backgroundColor: YELLOW, borderColor: DARK_YELLOW };
const problem = { backgroundColor: LILAC, borderColor: DARK_LILAC };
const summary = { backgroundColor: GREEN, borderColor: DARK_GREEN };
const ordinary = { backgroundColor: colors.NEUTRAL_LIGHTEST, borderColor: colors.NEUTRAL_MEDIUM };

const colorsByType: Readonly<Record<string, { backgroundColor: string; borderColor: string }>> = {
  practice,
  to_practice: practice,
  to_start_and_think_about: start,
  scientist_viewpoint: start,
  to_start: start,
  what_to_do: problem,
  resume_initial_problem: problem,
  abstract: summary,
  abstract_initial: summary,
  time_to_experiment: { backgroundColor: DARK_GREEN, borderColor: DARK_GREEN },
};

/** The colours and the illustration of a page by its card type; ordinary pages have no illustration. */
export function getSpecialPageInfoFor(type?: string | null) {
  const getImageSource: GetImageSource = SPECIAL_PAGE_ASSETS_BY_TYPE[type ?? ''] ?? (() => null);
  return { ...(colorsByType[type ?? ''] ?? ordinary), getImageSource };
}
