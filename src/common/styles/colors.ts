export const colors = {
  NEUTRAL_DARKEST: '#111112',
  NEUTRAL_XXDARK: '#35373B',
  NEUTRAL_XDARK: '#626975',
  NEUTRAL_DARK: '#99A0AC',
  NEUTRAL_MEDIUM: '#BEC3CC',
  NEUTRAL_LIGHT: '#D3D7DE',
  NEUTRAL_XLIGHT: '#EBEEF2',
  NEUTRAL_XXLIGHT: '#F5F7FA',
  NEUTRAL_LIGHTEST: '#FFFFFF',
  BUTTON_BLUE_LIGHTEST: '#E7ECF9',
  BUTTON_BLUE_LIGHT: '#81A3EF',
  BUTTON_BLUE_MEDIUM: '#0B43BF',
  BUTTON_HOVER_LIGHT: 'rgba(97, 141, 242, 0.15)',
  FEEDBACK_POSITIVE_LIGHTEST: '#E8FBF3',
  FEEDBACK_POSITIVE_LIGHT: '#A1E5C9',
  FEEDBACK_POSITIVE_DARK: '#208058',
  FEEDBACK_POSITIVE_DARKEST: '#196344',
  FEEDBACK_ATTENTION_LIGHT: '#FDE7AA',
  FEEDBACK_POSITIVE_MEDIUM: '#1FAD73',
  FEEDBACK_ATTENTION_DARK: '#F4A425',
  FEEDBACK_ATTENTION_DARKEST: '#E5910B',
  FEEDBACK_DANGER_LIGHTEST: '#FBE4E7',
  FEEDBACK_DANGER_LIGHT: '#EA908C',
  FEEDBACK_DANGER_MEDIUM: '#D93734',
  FEEDBACK_DANGER_DARK: '#B5241D',
  FEEDBACK_DANGER_DARKEST: '#940F09',
  FEEDBACK_INFORMATION_LIGHT: '#8FCDFF',
  FEEDBACK_INFORMATION_MEDIUM: '#3FA2F2',
  FEEDBACK_INFORMATION_DARKEST: '#085899',
  LIST_BLUE_LIGHT: '#618DF2',
  KAHOOT_BACKGROUND: '#48118C',
  BLUE: '#2196F3',
  BLUE_TWO: '#0F6DFF',
  BLUE_ONE: '#2A47BE',
  DARK_BLUE: '#0A38A1',
  LIGHT_BLUE: '#E7F0FF',
  LIGHTEST_BLUE: '#E7F4FF',
  LIGHT_YELLOW: '#FEF5D5',
  PALE_BLUE_TWO: '#E9F5FE',
  PRACTICE_BLUE: '#96C5FF',
  BLUE_GREEN: '#00829C',
  PALE_PINK: '#FCF3F5',
  PINK: '#FF1767',
  BACKGROUND_NAVY_BLUE: '#3D4753',
  BACKGROUND_DARK_PURPLE: '#353252',
  BACKGROUND_LIGHT_PURPLE: '#A196EF',
  PALE_RED: '#F9D2D7',
  PALE_GREEN: '#E1F1E9',
  PALE_NEW_GREEN: '#DAFAEA',
  PALE_YELLOW: '#F8E6C9',
  DRAFT_BROWN: '#BB8C24',
  GREEN: '#00A863',
  NEW_GREEN: '#058847',
  FOREST_GREEN: '#038175',
  ERROR_RED: '#D0021B',
  PROFILE_RED: '#CC344C',
  PUBLISHED_CYAN: '#24C9B2',
  RED: '#FF0000',
  MEDIUM_RED: '#D00011',
  DARK_RED: '#A92716',
  NOTIFICATION_RED: '#DD3217',
  STRONG_RED: '#D0011B',
  SUCCESS_GREEN: '#3BDA7A',
  VERY_LIGHT_BLUE: '#E8F4FD',
  VANTEL_PINK: '#FF2971',
  VANTEL_ORANGE: '#FF6E42',
  VANTEL_PURPLE: '#6146F1',
  GOLD: '#F5A623',
  DARK_PINK: '#D6236E',
  LILAC: '#DCBCFC',
  IOS_WARNING_RED: '#FF3B30',
  DEFAULT_IOS_TINT: '#007AFF',
  DARKISH_ORANGE: '#E88124',
  ORANGE: '#F4511F',
  FADED_DARK_PURPLE: 'rgba(53, 50, 82, 0.85)',
  FADED_WARM_GREY: 'rgba(151, 151, 151, 0.2)',
  FADED_BLACK: 'rgba(0, 0, 0, 0.5)',
  DARK_FADED_BLACK: 'rgba(0, 0, 0, 0.7)',
  CORRECT_CHOICE_BG: 'rgba(77, 192, 72, 0.1)',
  INCORRECT_CHOICE_BG: 'rgba(208, 2, 27, 0.1)',
  TRANSPARENT: 'rgba(0, 0, 0, 0)',
  TRANSPARENT_WHITE: 'rgba(255, 255, 255, 0)',
  HALF_FADED_WHITE: 'rgba(255, 255, 255, 0.5)',
  FADED_WHITE: 'rgba(255, 255, 255, 0.3)',
  HIGHLIGHT_BLUE: '#5DA8DA',
  HIGHLIGHT_GREEN: '#32CD32',
  HIGHLIGHT_ORANGE: '#FFA500',
  HIGHLIGHT_YELLOW: '#FFFF00',
  BRAND_BLUE: '#0FC3E6',
  BRAND_GREEN: '#32CD91',
  BRAND_YELLOW: '#FFC300',
  BRAND_ORANGE: '#FF8219',
  BRAND_RED: '#F03246',
  BRAND_BLACK: '#413C3C',
  BRAND_WHITE: '#F0F0E6',
} as const;

export const GoogleColors = {
  YELLOW: '#f5b912',
  BLUE: '#448aff',
  GREEN: '#22a565',
} as const;

export const BoxColors = {
  ACTIVITY_SALMON: '#FFDAC7',
  ACTIVITY_ORANGE: '#F4511F',
  RESOURCE_BOX_BLUE: '#0F6DFF',
  RESOURCE_BOX_LIGHT_BLUE: '#E7F0FF',
  DOTTED_BOX_ORANGE: '#F4511F',
  EXERCISE_GREEN: '#009688',
  EXERCISE_LIGHT_GREEN: '#E5F4F3',
  MAIN_BLUE: '#0F6DFF',
  MAIN_LIGHT_BLUE: '#E7F0FF',
  PROFILE_PURPLE: '#4929D6',
  PROFILE_PURPLE_LIGHT: '#F6F4FC',
  COMPLEMENTARY_PURPLE: '#4929D6',
  COMPLEMENTARY_PURPLE_LIGHT: '#F6F4FC',
} as const;

export const CellColors = {
  TEACHER_TIP_PINK: '#B61C5C',
  TEACHER_TIP_PALE_PINK: '#FCF3F5',
} as const;

export const ButtonColors = {
  DARK_BLUE: '#0A38A1',
  DARK_RED: '#A92716',
} as const;

export const SpecialPageColors = {
  DARK_BLUE: '#0F6DFF',
  BLUE: '#96C5FF',
  DARK_YELLOW: colors.BRAND_YELLOW,
  YELLOW: '#FFE380',
  DARK_GREEN: '#009688',
  GREEN: '#B7F2E9',
  DARK_LILAC: '#9656D6',
  LILAC: '#DCBCFC',
  PRACTICE_BLUE: '#96C5FF',
} as const;

export const StudyGuideColors = {
  PINK: '#FD79A8',
  YELLOW: '#FFE380',
  GREEN: '#32CD91',
  DARK_GREEN: '#004D40',
  BLUE: '#0FC3E6',
  ORANGE: '#FF9922',
  PURPLE: colors.VANTEL_PURPLE,
  LILAC: '#9656D6',
  BLACK: '#222222',
} as const;

/** From top to bottom, behind the login and sign-up screens. */
export const loginGradientColors = [
  'rgba(57, 33, 182, 1)',
  'rgba(104, 80, 233, 1)',
  'rgba(50, 205, 145, 0.77)',
] as const;

const byteAt = (hex: string, position: number) => Number.parseInt(hex.slice(position, position + 2), 16);

/** For #RRGGBB and #RRGGBBAA. A short form such as #FFF gives a wrong colour. */
export function hexToRGBA(hex: string, alpha?: number): string {
  const [red, green, blue] = [1, 3, 5].map((position) => byteAt(hex, position) || 0);
  return `rgba(${red}, ${green}, ${blue}, ${alpha ?? (byteAt(hex, 7) / 255 || 1)})`;
}

/** The opaque colour that is seen when #RRGGBB lies over white. */
export function hexToFlatRGB(hex: string, opacity = 1): string {
  const [red, green, blue] = [1, 3, 5].map((position) =>
    Math.round(byteAt(hex, position) * opacity + 255 * (1 - opacity)),
  );
  return `rgb(${red}, ${green}, ${blue})`;
}
