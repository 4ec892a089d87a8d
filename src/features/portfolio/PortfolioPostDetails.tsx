import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { getReadableDate } from '@/common/dateUtils';
import { getFirstPart, pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { PortfolioPost } from '@/model/records/materials';
import type { Member } from '@/model/records/people';
import { StudentsModal } from './StudentsModal';

interface PortfolioPostDetailsProps {
  portfolioPost: PortfolioPost;
  /** Teachers and coordinators also see how many students the post is about, and who has changed it. */
  isUserTeacherOrCoordinator: boolean;
  lastUpdater?: Member;
  /** Whom the post is about. With these names a press on the number of students lists them. */
  studentMemberships?: readonly Member[];
}

/** The facts about a post, side by side. */
export function PortfolioPostDetails(props: PortfolioPostDetailsProps) {
  const { portfolioPost, isUserTeacherOrCoordinator, lastUpdater, studentMemberships } = props;
  const { happenedAt, studentMembershipIds } = portfolioPost;
  const [isListShown, setListShown] = useState(false);
  const count = studentMembershipIds.length;
  const students = `${count} ${pluralize(count, 'estudante')}`;
  return (
    <View style={styles.row}>
      {isUserTeacherOrCoordinator &&
        (studentMemberships ? (
          <NativeTouchable onPress={() => setListShown(true)}>
            <View>
              <Fact icon="account-multiple" isLink text={`Ver ${students}`} />
            </View>
          </NativeTouchable>
        ) : (
          <Fact icon="account-multiple" text={students} />
        ))}
      {!!happenedAt && <Fact icon="calendar-blank" text={getReadableDate(happenedAt, true)} />}
      {isUserTeacherOrCoordinator && lastUpdater && (
        <Text numberOfLines={1} style={styles.text}>{`Editado por ${getFirstPart(lastUpdater.name)}`}</Text>
      )}
      {studentMemberships && (
        <StudentsModal
          isVisible={isListShown}
          onRequestClose={() => setListShown(false)}
          studentMemberships={studentMemberships}
        />
      )}
    </View>
  );
}

interface FactProps {
  icon: GlyphName<'MaterialCommunityIcons'>;
  text: string;
  isLink?: boolean;
}

const Fact = ({ icon, text, isLink }: FactProps) => (
  <View style={styles.fact}>
    <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name={icon} size={16} />
    <Text style={[styles.text, isLink && styles.link]}>{text}</Text>
  </View>
);

const styles = styleSheet.create({
  row: { alignItems: 'center', columnGap: 16, flexDirection: 'row', flexWrap: 'wrap', rowGap: 8 },
  fact: { alignItems: 'center', flexDirection: 'row', gap: 4 },
  text: { color: colors.NEUTRAL_XDARK, flexShrink: 1, fontFamily: 'Nunito-Regular', fontSize: 14 },
  link: { textDecorationLine: 'underline' },
});
