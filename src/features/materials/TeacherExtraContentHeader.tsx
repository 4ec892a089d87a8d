import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { getCardDate } from '@/common/dateUtils';
import { getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { KebabMenu } from '@/kit/lists/KebabMenu';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { describeViews } from './describeViews';
import type { TeacherExtraContentCardProps } from './TeacherExtraContentCard';

/** Whose material it is, for whom, of when, and how many have seen it. */
export function TeacherExtraContentHeader(props: TeacherExtraContentCardProps) {
  const { extraContent, disabled, isCardReadOnly, primaryColor, showClassTags = true, showViewersCount = true } = props;
  const { createdAt, studentGroups, teacherName, teachersPictureUri, updatedAt, viewersMembershipIds } = extraContent;
  const { onEditExtraContentPress, onDeleteExtraContentPress, onOpenStudentReportPress } = props;
  return (
    <View style={styles.header}>
      <View style={styles.row}>
        <ProfilePicture memberName={teacherName} pictureSize={32} pictureURI={teachersPictureUri} />
        <View style={styles.names}>
          <Text style={styles.name}>{getFirstPart(teacherName)}</Text>
          {showClassTags && (
            <Text style={[styles.classes, { color: primaryColor }]}>
              {studentGroups.map(({ name }) => name).join(', ')}
            </Text>
          )}
        </View>
        {!isCardReadOnly && (
          <KebabMenu
            disabled={disabled}
            options={[
              {
                key: 'edit',
                text: 'Editar',
                iconName: 'edit',
                onPress: () => onEditExtraContentPress?.(extraContent),
              },
              {
                key: 'delete',
                text: 'Excluir',
                iconName: 'delete',
                onPress: () => onDeleteExtraContentPress?.(extraContent),
              },
            ]}
          />
        )}
      </View>
      <View style={styles.facts}>
        <View style={styles.fact}>
          <MaterialIcons color={colors.NEUTRAL_XDARK} name="event" size={16} />
          <Text style={styles.text}>
            {getCardDate(createdAt)}
            {Number(createdAt) !== Number(updatedAt) && <Text style={styles.edited}> (editado)</Text>}
          </Text>
        </View>
        {showViewersCount && (
          <NativeTouchable
            disabled={disabled}
            onPress={() => onOpenStudentReportPress?.(extraContent.id)}
            testID="viewers-count-button"
          >
            <View style={styles.fact}>
              <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name="eye-outline" size={16} />
              <Text style={styles.text}>{describeViews(viewersMembershipIds) ?? 'Sem visualizações'}</Text>
            </View>
          </NativeTouchable>
        )}
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  header: { gap: 8 },
  row: { alignItems: 'center', flexDirection: 'row', gap: 12 },
  names: { flex: 1 },
  name: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 14 },
  classes: { fontFamily: 'Lato-Bold', fontSize: 14 },
  facts: { alignItems: 'center', flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  fact: { alignItems: 'center', flexDirection: 'row', gap: 8, minHeight: 24 },
  text: { color: colors.NEUTRAL_XDARK, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 14 },
  edited: { fontFamily: 'Lato-Italic' },
});
