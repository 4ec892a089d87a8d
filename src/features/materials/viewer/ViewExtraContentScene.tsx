import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getTeacherChapterExtraContentsWithStudentGroupsResourceSelector } from '@/data/selectors/materials/chapterExtraContents';
import { getOwnExtraContentsOfYear } from '@/data/selectors/materials/ownExtraContentsOfYear';
import { getSyllabusResourceSelector } from '@/data/selectors/syllabus';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import { Header } from '@/kit/headers/Header';
import { KebabMenu } from '@/kit/lists/KebabMenu';
import type { ScreenNavigator } from '@/kit/navigation';
import { Carousel } from '@/kit/pager/Carousel';
import type { TeacherExtraContent } from '@/model/materials/extraContentClasses';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';
import { useAppSelector, useGetState, useIsOnline } from '@/store/hooks';
import { openAttachment } from '@/ui/attachments/openAttachment';
import { trackMaterial } from '@/ui/materials/trackMaterials';
import { useExtraContentRemoval } from '@/ui/materials/useExtraContentRemoval';
import { MaterialGone } from './MaterialGone';
import { MaterialPage } from './MaterialPage';
import { MaterialTitle } from './MaterialTitle';

interface ViewExtraContentSceneProps {
  navigator: ScreenNavigator;
  syllabusId: string;
  chapterId: string;
  extraContentId?: string;
  /** Shows the materials of last year, to be taken up again in this syllabus. */
  isReuse?: boolean;
  /** The position of the material that shows first, if there is no `extraContentId`. */
  selectedCardIndex?: number;
}

/** The materials of a chapter, one at a time, as their teachers see them. */
export function ViewExtraContentScene(props: ViewExtraContentSceneProps) {
  const { navigator, syllabusId, chapterId, isReuse = false } = props;
  const syllabus = useAppSelector(getSyllabusResourceSelector(syllabusId));
  const year = syllabus.data?.year;
  const extraContents = useAppSelector((state) => {
    if (!isReuse) return getTeacherChapterExtraContentsWithStudentGroupsResourceSelector(syllabusId, chapterId)(state);
    return year ? getOwnExtraContentsOfYear(state.user.membershipId, chapterId, year - 1)(state) : undefined;
  });
  // This screen was pushed over last year's list, but presented over this year's.
  const close = () => (isReuse ? navigator.pop() : navigator.dismiss());
  return (
    <ResourceDependency
      leave="close"
      onLeave={close}
      renderMissing={() => <MaterialGone onClose={close} />}
      resources={{
        extraContents: checkedResource(extraContents, (list) => list.length > 0),
        syllabus: checkedResource(syllabus, (one): one is NonNullable<typeof one> => !!one),
      }}
    >
      {(data) => (
        <ViewExtraContent
          {...props}
          chapterNumber={getSyllabusChapterNumber(data.syllabus, chapterId)}
          close={close}
          extraContents={data.extraContents}
        />
      )}
    </ResourceDependency>
  );
}

const question = {
  title: 'Deseja deletar este conteúdo?',
  pronoun: 'ele',
  cancel: 'Cancelar',
} as const;

interface ViewExtraContentProps extends ViewExtraContentSceneProps {
  extraContents: readonly TeacherExtraContent[];
  chapterNumber: number;
  close(): void;
}

function ViewExtraContent({ extraContents, chapterNumber, close, ...props }: ViewExtraContentProps) {
  const { navigator, syllabusId, chapterId, isReuse = false } = props;
  const getState = useGetState();
  const isOnline = useIsOnline();
  const membershipId = useAppSelector((state) => state.user.membershipId);
  const remove = useExtraContentRemoval(question);
  /** An id, and not a place: a refresh may move the material. */
  const [shownId, setShownId] = useState(
    props.extraContentId ?? extraContents[props.selectedCardIndex ?? 0]?.id ?? extraContents[0]?.id,
  );
  const index = Math.max(
    extraContents.findIndex(({ id }) => id === shownId),
    0,
  );
  const shown = extraContents[index];
  const currentId = shown?.id;
  /** Events name the syllabus that is open, also for a material of last year. */
  const tell = (done: string, { id }: TeacherExtraContent, more?: object) =>
    trackMaterial(getState(), done, { id, syllabusId, chapterId }, more);
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each that is looked at
  useEffect(() => {
    if (shown) tell('Teacher viewed extra content', shown);
  }, [currentId]);
  if (!shown) return null;

  const openEditor = (action: 'update' | 'reuse') =>
    navigator.push({
      screen: 'ExtraContentCreation',
      props: {
        accessedFromChapterId: chapterId,
        action,
        baseExtraContent: shown,
        extraContentType: 'extraContent',
        syllabusId,
      },
    });
  const removeShown = () =>
    remove(shown, () => {
      tell('Teacher deleted extra content', shown);
      close();
    });
  return (
    <View style={styles.screen}>
      <Header
        leftComponent={<CloseButton color={colors.NEUTRAL_XDARK} onPress={close} testID="close-btn" />}
        rightComponent={
          isReuse ? (
            <View style={styles.reuse}>
              <DEPRECATED_TextButton
                disabled={!isOnline}
                onPress={() => openEditor('reuse')}
                text="REAPROVEITAR"
                textColor={colors.BLUE_TWO}
              />
            </View>
          ) : (
            shown.teachersMembershipId === membershipId && (
              <KebabMenu
                // With this key an open menu never turns to another material.
                key={shown.id}
                options={[
                  { key: 'edit', text: 'Editar conteúdo', iconName: 'edit', onPress: () => openEditor('update') },
                  { key: 'delete', text: 'Deletar conteúdo', iconName: 'delete', onPress: removeShown },
                ]}
              />
            )
          )
        }
        withBottomBorder
      >
        <MaterialTitle chapterNumber={chapterNumber} />
      </Header>
      <Carousel
        key={extraContents.map(({ id }) => id).join()}
        borderBetweenCards={0}
        howMuchToShowOfNeighboringCards={0}
        count={extraContents.length}
        onSelectedIndexChange={(next) => setShownId(extraContents[next]?.id)}
        renderCard={(place) => {
          const extraContent = extraContents[place];
          return (
            extraContent && (
              <MaterialPage
                chapterNumber={chapterNumber}
                extraContent={extraContent}
                isOnline={isOnline}
                isReuse={isReuse}
                onAttachmentPress={(attachment) => {
                  void openAttachment(attachment, navigator);
                  tell('Teacher opened attachment', extraContent, {
                    Type: attachment.type,
                    'Accessed From': 'Extra Content Page',
                  });
                }}
                onOpenReport={() =>
                  navigator.push({
                    screen: 'ExtraContentReport',
                    props: { syllabusId, chapterId, extraContentId: extraContent.id },
                  })
                }
              />
            )
          );
        }}
        selectedIndex={index}
      />
    </View>
  );
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
  reuse: { paddingHorizontal: 16 },
});
