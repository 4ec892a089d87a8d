import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { StyledTouchable } from '@/kit/touch/StyledTouchable';
import { suggestedHashtags } from '@/model/highlights/suggestedHashtags';

interface HashtagProps {
  label: string;
  /** Only its `backgroundColor` is used, and not for `suggestedHashtags`: these have colours of their own. */
  hashtagContainerStyle?: StyleProp<ViewStyle>;
  readOnly?: boolean;
  onHashtagPress?: () => void;
  onDeleteHashtag?: () => void;
}

export function Hashtag({
  label,
  hashtagContainerStyle,
  readOnly = false,
  onHashtagPress,
  onDeleteHashtag,
}: HashtagProps) {
  const suggested = suggestedHashtags.find((one) => one.label === label.toLowerCase());
  const backgroundColor = suggested?.color ?? StyleSheet.flatten(hashtagContainerStyle)?.backgroundColor;
  const text = (
    <Text numberOfLines={1} style={styles.label}>
      {label}
    </Text>
  );
  if (!readOnly) {
    return (
      <View style={[styles.pill, { backgroundColor }]}>
        {text}
        <StyledTouchable
          accessibilityLabel={`Excluir hashtag ${label}`}
          hitSlop={aroundCross}
          onPress={onDeleteHashtag}
          style={styles.delete}
        >
          <MaterialIcons name="close" size={17} color={colors.NEUTRAL_LIGHTEST} />
        </StyledTouchable>
      </View>
    );
  }
  if (!onHashtagPress) return <View style={[styles.pill, { backgroundColor }]}>{text}</View>;
  return (
    <StyledTouchable onPress={() => onHashtagPress()} style={[styles.pill, { backgroundColor }]}>
      {text}
    </StyledTouchable>
  );
}

const aroundCross = { top: 12, bottom: 12, left: 12, right: 12 };

const styles = styleSheet.create({
  pill: {
    alignItems: 'center',
    borderRadius: 10,
    flexDirection: 'row',
    flexShrink: 1,
    marginBottom: 8,
    marginRight: 4,
    maxWidth: '100%',
    minHeight: 20,
    paddingHorizontal: 8,
  },
  label: { color: colors.NEUTRAL_LIGHTEST, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 14, maxWidth: 260 },
  delete: { alignItems: 'center', height: 20, justifyContent: 'center', marginLeft: 4, width: 20 },
});
