import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';

/** The light blue header of two screens: the rating of a chapter, and the credits of a syllabus. */
export const PaleHeader = ({ leftIcon, title }: { leftIcon: ReactNode; title: string }) => (
  <ToolbarHeader
    align="flex-start"
    bgColor={colors.BUTTON_BLUE_LIGHTEST}
    extraStyle={styles.header}
    leftIcon={leftIcon}
  >
    <Text accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
  </ToolbarHeader>
);

const styles = styleSheet.create({
  header: { alignItems: 'center', minHeight: layoutConstants.CHAPTER_RATING_HEADER_HEIGHT },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
});
