/*
 * Draws one title below a page's own title, together with its piece of the line and a marker on
 * that line. On the cover an exercise box shows an icon and its question count; other items, and
 * all items in the side bar, show a bullet and their title. The text column is the origin for
 * positions, so the line and markers have a negative `left`. The line is drawn first, and the
 * marker then covers it.
 */
import { Image, type ImageSourcePropType, Text, View } from 'react-native';
import { ensureParagraph, stripHtmlTags } from '@/common/htmlUtils';
import { pluralize } from '@/common/stringUtils';
import { BoxColors, colors, hexToFlatRGB } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import itIsYourTurn from '@/img/cover/itIsYourTurnChapterCoverIcon.png';
import keepAnEyeGraph from '@/img/cover/keepAnEyeGraphChapterCoverIcon.png';
import keepAnEyeMap from '@/img/cover/keepAnEyeMapChapterCoverIcon.png';
import readAndAnalyze from '@/img/cover/readAndAnalyzeChapterCoverIcon.png';
import sobreLaCancion from '@/img/cover/sobreLaCancionChapterCoverIcon.png';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';
import {
  generateTitlePrefix,
  type getItemSecondaryTitlesWithPrefix,
  isItemAnExerciseBox,
} from '@/model/chapters/chapterOutlineUtils';
import { activeLearningActivityBoxes, thinkingRoutineBoxes } from '@/model/chapters/specialContents';
import { ActiveLearningActivityTag, ThinkingRoutineTag } from '@/ui/boxes/outlineTags';
import { type OutlineLayout, railOffset } from './chapterOutlineConstants';
import { ItemSideLine } from './ItemSideLine';

/**
 * Looked up by the item's type, just for exercise boxes on the cover. The Record type doesn't
 * reveal a missing key, so a new kind of exercise box needs an entry here to get its icon.
 */
const exerciseIcons: Record<string, ImageSourcePropType> = {
  inside_the_text: itIsYourTurn,
  it_is_your_turn_v2: itIsYourTurn,
  keep_an_eye_graph_v2: keepAnEyeGraph,
  keep_an_eye_map_v2: keepAnEyeMap,
  read_and_analyze_v2: readAndAnalyze,
  sobre_el_texto_v2: readAndAnalyze,
  sobre_la_cancion_v2: sobreLaCancion,
};
/**
 * Equals the diameter of the number on the cover, so the disc lines up with the circle above it:
 * its left edge is at -32.5 - 16.5 = -49, as is the circle's.
 */
const ICON_SIZE = 33;
/** How far the top of the bullet lies below the top of the text, in points. */
const BULLET_TOP = 5;

interface ItemSecondaryTitleProps {
  item: ReturnType<typeof getItemSecondaryTitlesWithPrefix>[number];
  color: string;
  layout: OutlineLayout;
  isCover: boolean;
  /**
   * The last title grows to fill the spare height of a row that a tall illustration stretches. Its
   * line can then reach the bottom of the row.
   */
  isLast: boolean;
  /** The `bottom` of the line that joins the pages: below 0 it goes on under the title. Null: it ends at the bullet. */
  lineEnd: number | null;
}

export function ItemSecondaryTitle({ item, color, layout, isCover, isLast, lineEnd }: ItemSecondaryTitleProps) {
  // The gap above the title is padding, not a margin, so that the line, which starts at top 0,
  // crosses it without a break.
  const { SECONDARY_TITLES_MARGIN_TOP: marginTop, SUBTITLE_MARKER_DIAMETER: diameter } = layout;
  const { amountOfExercises = 0 } = item;
  const left = -railOffset(layout);
  // With null the line gets a fixed height, in the side bar 12 + 5 = 17, just where the bullet
  // starts. Otherwise `top` and `bottom` stretch it: 0 stops at this title's lower edge, and -24
  // goes on through the row's padding.
  const line = { left, top: 0, ...(lineEnd === null ? { height: marginTop + BULLET_TOP } : { bottom: lineEnd }) };
  return (
    <View style={{ flexGrow: isLast ? 1 : 0, paddingTop: marginTop }}>
      <ItemSideLine color={color} style={line} />
      {isCover && isItemAnExerciseBox(item) ? (
        <>
          <View style={[styles.disc, { left: left - ICON_SIZE / 2, top: marginTop - 8 }]}>
            <Image source={exerciseIcons[item.type]} style={styles.icon} />
          </View>
          <Text style={styles.exercises}>
            {`${item.namePrefix}: ${amountOfExercises} ${pluralize(amountOfExercises, 'questão', 'questões')}`}
          </Text>
        </>
      ) : (
        <>
          <View
            style={[
              styles.bullet,
              {
                backgroundColor: hexToFlatRGB(color, 0.25),
                height: diameter,
                left: left - diameter / 2,
                top: marginTop + BULLET_TOP,
                width: diameter,
              },
            ]}
          />
          <HtmlRenderer
            html={ensureParagraph(stripHtmlTags(`${generateTitlePrefix(item)}${item.title}`))}
            htmlStyles={{ p: { color, fontFamily: 'Lato-Regular', fontSize: 14, lineHeight: 17 } }}
          />
          {isCover && activeLearningActivityBoxes.includes(item.type) && (
            <ActiveLearningActivityTag isOutline style={styles.tag} />
          )}
          {isCover && thinkingRoutineBoxes.includes(item.type) && <ThinkingRoutineTag isOutline style={styles.tag} />}
        </>
      )}
    </View>
  );
}

/**
 * The bullet's radius of 4 is half the marker diameter of 8 that both layouts use, so the two must
 * change together.
 */
const styles = styleSheet.create({
  disc: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: ICON_SIZE / 2,
    height: ICON_SIZE,
    position: 'absolute',
    width: ICON_SIZE,
  },
  icon: { height: ICON_SIZE, width: ICON_SIZE },
  exercises: { color: BoxColors.EXERCISE_GREEN, fontFamily: 'Lato-Bold', fontSize: 14, lineHeight: 17 },
  bullet: { borderRadius: 4, position: 'absolute' },
  tag: { marginTop: 7 },
});
