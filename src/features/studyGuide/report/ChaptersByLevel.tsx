/*
 * Lists the chapters of a week in one section per level, in the order of the levels table, which
 * also gives the titles and colours. All sections start expanded. A level without chapters keeps
 * its title but has no arrow, and its footer says that there are none. The row key joins chapter
 * and syllabus, so the same chapter under two syllabuses gives two distinct rows.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactElement } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ExpandableSectionList } from '@/kit/lists/ExpandableSectionList';
import type { ShownWeek } from '@/model/studyGuide/joinWeek';
import { levelInfo, levels } from '@/model/studyGuide/levelInfo';
import { StudiedChapter } from './StudiedChapter';

interface ChaptersByLevelProps extends Pick<ShownWeek, 'chaptersByLevel'> {
  /**
   * Drawn above the first section as part of the list, so it scrolls away with the chapters.
   */
  header: ReactElement;
  /**
   * Becomes padding inside the scrolled content, not around the list: chapters still pass through
   * this strip, but the last one can be scrolled clear of it.
   */
  bottomRoom: number;
}

/** The chapters of a week, those that need more study first. */
export const ChaptersByLevel = ({ chaptersByLevel, header, bottomRoom }: ChaptersByLevelProps) => (
  <ExpandableSectionList
    contentContainerStyle={{ paddingBottom: bottomRoom }}
    initiallyExpandedSectionKeys={levels}
    ItemSeparatorComponent={Separator}
    keyExtractor={({ chapterId, syllabusId }) => `${chapterId}-${syllabusId}`}
    ListHeaderComponent={header}
    renderItem={({ item }) => <StudiedChapter chapter={item} />}
    renderSectionFooter={({ section }) =>
      section.data.length === 0 ? <Text style={styles.empty}>Nenhum capítulo</Text> : null
    }
    renderSectionHeader={({ section: { key, data, isCollapsed } }) => (
      <View style={styles.level}>
        <Text style={[styles.title, { color: levelInfo[key].color }]}>{levelInfo[key].title}</Text>
        {data.length > 0 && (
          <MaterialCommunityIcons
            color={colors.NEUTRAL_LIGHTEST}
            name="arrow-right-drop-circle-outline"
            size={22}
            style={!isCollapsed && styles.turned}
          />
        )}
      </View>
    )}
    sections={levels.map((key) => ({ key, data: chaptersByLevel[key] }))}
    stickySectionHeadersEnabled
    style={styles.list}
  />
);

const Separator = () => <View style={styles.separator} />;

/**
 * The titles stick to the top while rows pass beneath them, so a level needs its opaque
 * background. The arrow points right when a section is collapsed, and the turn by 90 degrees makes
 * it point down when it is open.
 */
const styles = styleSheet.create({
  list: { flex: 1 },
  level: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_DARKEST,
    flexDirection: 'row',
    gap: 8,
    justifyContent: 'space-between',
    minHeight: 48,
  },
  title: { flexShrink: 1, fontFamily: 'Lato-BoldItalic', fontSize: 18 },
  turned: { transform: [{ rotate: '90deg' }] },
  empty: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Italic', fontSize: 14, paddingBottom: 16 },
  separator: { backgroundColor: colors.NEUTRAL_XDARK, height: 1 },
});
