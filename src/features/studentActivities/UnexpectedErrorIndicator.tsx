import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { DEPRECATED_ChipButton } from '@/kit/buttons/DEPRECATED_ChipButton';
import { Message } from '@/kit/feedback/Message';
import { getActivityArticleAndPronoun, getActivityTypeDisplayName } from '@/model/activities/kinds';
import type { ActivityType } from '@/model/records/activity';

interface UnexpectedErrorIndicatorProps {
  activityType?: ActivityType;
  /** What helps against this failure. Without it the page says: try again, or go back. */
  advice?: string;
  children?: ReactNode;
}

/** For a failure that nobody foresaw. The way out stands in `children`, or in the frame around it. */
export const UnexpectedErrorIndicator = ({ activityType, advice, children }: UnexpectedErrorIndicatorProps) => (
  <Message
    picture={
      <Text accessibilityElementsHidden aria-hidden maxFontSizeMultiplier={1.3} style={styles.emoji}>
        👻😱🙈
      </Text>
    }
    text={
      advice ??
      `Tente novamente ou volte para ${getActivityArticleAndPronoun(activityType).article} ${getActivityTypeDisplayName(activityType)}.`
    }
    title="Ops... aconteceu um erro inesperado."
  >
    {children}
  </Message>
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

const styles = styleSheet.create({ emoji: { fontSize: 60 } });
