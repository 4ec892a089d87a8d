import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { BoxColors, colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import type { User } from '@/model/models/User';

export type AnsweringStudent = Partial<Pick<User, 'name' | 'profilePictureURI' | 'membershipId' | 'token'>>;

interface TitleRowProps {
  student?: AnsweringStudent | null;
  mainColor?: string;
  scale?: number;
  /** In a report the answer has its student's name. */
  onActivityReport?: boolean;
  /** Stands under the title: when the answer was saved, for instance. */
  children?: ReactNode;
}

/** Whose answer it is. */
export function TitleRow({
  student,
  mainColor = BoxColors.MAIN_BLUE,
  scale = 1,
  onActivityReport,
  children,
}: TitleRowProps) {
  const styles = sheet.get(scale);
  return (
    <View style={styles.row}>
      <ProfilePicture
        pictureURI={student?.profilePictureURI}
        memberName={student?.name}
        pictureSize={40}
        backgroundColor={mainColor}
      />
      <View style={styles.column}>
        <Text style={styles.title}>{onActivityReport ? student?.name : 'Sua resposta'}</Text>
        {children}
      </View>
    </View>
  );
}

const sheet = ScalableStyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', flexShrink: 1 },
  column: { flexShrink: 1, marginLeft: 12 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
});
