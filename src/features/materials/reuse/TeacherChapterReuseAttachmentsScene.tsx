import { useCallback } from 'react';
import { FlatList, Text, View } from 'react-native';
import { currentYear, lastYear } from '@/common/dateUtils';
import { getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { getOwnExtraContentsOfYear } from '@/data/selectors/materials/ownExtraContentsOfYear';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { Header } from '@/kit/headers/Header';
import type { ScreenNavigator } from '@/kit/navigation';
import type { Attachment } from '@/model/records/attachment';
import { useAppSelector, useIsOnline } from '@/store/hooks';
import { openAttachment } from '@/ui/attachments/openAttachment';
import { TeacherExtraContentCard } from '../TeacherExtraContentCard';

interface TeacherChapterReuseAttachmentsSceneProps {
  navigator: ScreenNavigator;
  /** The syllabus that gets the reused materials. */
  syllabusId: string;
  chapterId: string;
  primaryColor: string;
}

/** What a teacher shared for the chapter last year. */
export function TeacherChapterReuseAttachmentsScene(props: TeacherChapterReuseAttachmentsSceneProps) {
  const { navigator, syllabusId, chapterId, primaryColor } = props;
  const isOnline = useIsOnline();
  const user = useAppSelector((state) => state.user);
  const extraContents = useAppSelector(getOwnExtraContentsOfYear(user.membershipId, chapterId, currentYear() - 1));
  const open = useCallback(
    (extraContentId: string) =>
      navigator.push({
        screen: 'TeacherViewExtraContent',
        props: { syllabusId, chapterId, extraContentId, isReuse: true },
      }),
    [navigator, syllabusId, chapterId],
  );
  const openOne = useCallback((attachment: Attachment) => void openAttachment(attachment, navigator), [navigator]);
  return (
    <ResourceDependency leave="close" resources={{ extraContents }}>
      {(data) => (
        <View style={styles.screen}>
          <Header
            leftComponent={
              <CloseButton color={colors.NEUTRAL_XDARK} onPress={() => navigator.pop()} testID="close-button" />
            }
            withBottomBorder
          >
            {`Materiais de ${lastYear()}`}
          </Header>
          <FlatList
            contentContainerStyle={styles.content}
            data={data.extraContents}
            keyExtractor={({ id }) => id}
            ListHeaderComponent={
              <View style={styles.greeting}>
                <Text style={styles.name}>{`${getFirstPart(user.name)},`}</Text>
                <Text style={styles.text}>
                  Você pode rever os materiais usados no ano anterior para reaproveitá-los
                </Text>
              </View>
            }
            renderItem={({ item }) => (
              <TeacherExtraContentCard
                disabled={!isOnline}
                extraContent={item}
                isCardReadOnly
                onAttachmentPress={openOne}
                onExtraContentPress={open}
                primaryColor={primaryColor}
                showClassTags={false}
                showViewersCount={false}
              />
            )}
            showsVerticalScrollIndicator={false}
          />
        </View>
      )}
    </ResourceDependency>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
  content: { alignSelf: 'center', maxWidth: layoutConstants.CONTENT_WIDTH, padding: 16, width: '100%' },
  greeting: { gap: 8, marginBottom: 24 },
  name: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 24 },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 16 },
});
