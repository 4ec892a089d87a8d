import { BoxColors } from '@/common/styles/colors';
import { createBoxStyles } from './createBoxStyles';
import { createFrame } from './createFrame';
import { rounded } from './rounded';

const { COMPLEMENTARY_PURPLE } = BoxColors;

export const ComplementaryFrame = createFrame(
  { group: 'complementary', after: 'title or complement' },
  createBoxStyles(({ grow, giveWay }) => ({
    frame: {
      ...rounded,
      backgroundColor: BoxColors.COMPLEMENTARY_PURPLE_LIGHT,
      borderColor: COMPLEMENTARY_PURPLE,
      borderTopWidth: 4,
      borderWidth: 1,
      paddingHorizontal: giveWay(24),
    },
    names: { paddingVertical: giveWay(24) },
    name: { color: COMPLEMENTARY_PURPLE, fontFamily: 'Lato-Black', fontSize: grow(18) },
    after: { fontFamily: 'Lato-Regular' },
  })),
);

/** Makes a dotted frame, for boxes that lead out of the chapter. */
const createDottedFrame = (
  group: 'externalResourceSuggestion' | 'externalResourceMedia',
  ground: { borderColor: string; backgroundColor?: string },
) =>
  createFrame(
    { group, after: 'title', beginsWithPicture: true },
    createBoxStyles(({ grow, giveWay }) => ({
      frame: {
        ...ground,
        borderRadius: 4,
        borderStyle: 'dotted',
        borderWidth: 4,
        paddingHorizontal: giveWay(24),
        android: { borderRadius: 0, borderWidth: 1 },
      },
      names: { paddingVertical: giveWay(24) },
      name: { color: BoxColors.DOTTED_BOX_ORANGE, fontFamily: 'Lato-Black', fontSize: grow(18) },
    })),
  );
export const SuggestionFrame = createDottedFrame('externalResourceSuggestion', {
  borderColor: BoxColors.DOTTED_BOX_ORANGE,
});
export const MediaFrame = createDottedFrame('externalResourceMedia', {
  backgroundColor: BoxColors.RESOURCE_BOX_LIGHT_BLUE,
  borderColor: BoxColors.RESOURCE_BOX_BLUE,
});
