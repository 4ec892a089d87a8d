import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getActivityArticleAndPronoun, getActivityTypeDisplayName } from '@/model/activities/kinds';
import type { ActivityType } from '@/model/records/activity';
import { DEPRECATED_ChipButton } from '@/ui/buttons/DEPRECATED_ChipButton';

interface UnexpectedErrorIndicatorProps {
  activityType?: ActivityType;
  /** Where more is known than that something failed. */
  advice?: string;
  children?: ReactNode;
}

/** For a failure that nobody foresaw. Its owner has the way out. */
export const UnexpectedErrorIndicator = ({ activityType, advice, children }: UnexpectedErrorIndicatorProps) => (
  <View style={styles.page}>
    <Text accessibilityElementsHidden aria-hidden maxFontSizeMultiplier={1.3} style={styles.emoji}>
      👻😱🙈
    </Text>
    <Text accessibilityRole="header" style={styles.title}>
      Ops... aconteceu um erro inesperado.
    </Text>
    <Text style={styles.subtitle}>
      {advice ??
        `Tente novamente ou volte para ${getActivityArticleAndPronoun(activityType).article} ${getActivityTypeDisplayName(activityType)}.`}
    </Text>
    {children}
  </View>
);

interface RecoverableProps extends Pick<UnexpectedErrorIndicatorProps, 'activityType'> {
  color: string;
  onTryAgainButtonPress(): void;
}

export const RecoverableUnexpectedErrorIndicator = ({
  activityType,
  color,
  onTryAgainButtonPress,
}: RecoverableProps) => (
  <UnexpectedErrorIndicator activityType={activityType}>
    <DEPRECATED_ChipButton
      label="Tentar novamente"
      onPress={onTryAgainButtonPress}
      primaryColor={color}
      type="primary"
    />
  </UnexpectedErrorIndicator>
);

const styles = styleSheet.create({
  page: { alignItems: 'center', flex: 1, gap: 16, justifyContent: 'center', padding: 24 },
  emoji: { fontSize: 60 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18, textAlign: 'center' },
  subtitle: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
});
