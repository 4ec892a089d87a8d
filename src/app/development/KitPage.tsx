/*
 * Puts the groups of kit samples on one page, with tabs to choose a group and chips to vary how it
 * is drawn. There are two kinds of setting. Tab, school segment and letter size live in React
 * state and change at once; platform, notch and narrow width are written to the address, and the
 * page loads again. The address also gives the first kind its starting values. With 'narrow' in
 * it, the page shows itself in a small frame instead.
 */
import { useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { fontScales } from '@/common/utils';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { OrientationProvider } from '@/kit/contexts/OrientationContext';
import { SafeAreaInsetsContext } from '@/kit/contexts/SafeAreaInsetsContext';
import { SegmentContext, type SegmentGroup } from '@/kit/contexts/SegmentContext';
import { SafeAreaView } from '@/kit/layout/SafeAreaView';
import { TabSelector } from '@/kit/lists/TabSelector';
import { KeyboardRoom } from '@/kit/typing/KeyboardRoom';
import { Platform } from '@/platform/Platform';
import { useInsets } from '@/platform/systemBars';
import { ActivityPieces } from './ActivityPieces';
import { AttachmentPieces } from './AttachmentPieces';
import { BoxPieces } from './BoxPieces';
import { ButtonPieces } from './ButtonPieces';
import { CardPieces } from './CardPieces';
import { ChapterPieces } from './ChapterPieces';
import { ChipPieces } from './ChipPieces';
import { ContentPieces } from './ContentPieces';
import { DialogPieces } from './DialogPieces';
import { ExercisePieces } from './ExercisePieces';
import { FeedbackPieces } from './FeedbackPieces';
import { FollowUpPieces } from './FollowUpPieces';
import { FormPieces } from './FormPieces';
import { FramePieces } from './FramePieces';
import { GradingPieces } from './GradingPieces';
import { HeaderPieces } from './HeaderPieces';
import { HighlightPieces } from './HighlightPieces';
import { HomeworkPieces } from './HomeworkPieces';
import { IconButtonPieces } from './IconButtonPieces';
import { ListPieces } from './ListPieces';
import { MediaPieces } from './MediaPieces';
import { OutlinePieces } from './OutlinePieces';
import { PlanningPieces } from './PlanningPieces';
import { ReadingPieces } from './ReadingPieces';
import { ReportPieces } from './ReportPieces';
import { ScrollingPieces } from './ScrollingPieces';
import { SharedPieces } from './SharedPieces';
import { SharingPieces } from './SharingPieces';
import { StudyGuidePieces } from './StudyGuidePieces';

/**
 * The position in this list is what the state and the 'group' parameter hold, so moving an entry
 * changes what an existing address opens. The test finds tabs by title, which must therefore be
 * unique on the screen.
 */
const groups = [
  { title: 'Botões', Pieces: ButtonPieces },
  { title: 'Fichas', Pieces: ChipPieces },
  { title: 'Ícones', Pieces: IconButtonPieces },
  { title: 'Cartões', Pieces: CardPieces },
  { title: 'Janelas', Pieces: DialogPieces },
  { title: 'Cabeçalhos', Pieces: HeaderPieces },
  { title: 'Avisos', Pieces: FeedbackPieces },
  { title: 'Formulários', Pieces: FormPieces },
  { title: 'Listas', Pieces: ListPieces },
  { title: 'Anexos', Pieces: AttachmentPieces },
  { title: 'Conteúdo', Pieces: ContentPieces },
  { title: 'Mídia', Pieces: MediaPieces },
  { title: 'Sumário', Pieces: OutlinePieces },
  { title: 'Destaques', Pieces: HighlightPieces },
  { title: 'Páginas', Pieces: ScrollingPieces },
  { title: 'Comuns', Pieces: SharedPieces },
  { title: 'Capítulos', Pieces: ChapterPieces },
  { title: 'Molduras', Pieces: FramePieces },
  { title: 'Correção', Pieces: GradingPieces },
  { title: 'Exercícios', Pieces: ExercisePieces },
  { title: 'Atividades', Pieces: ActivityPieces },
  { title: 'Caixas', Pieces: BoxPieces },
  { title: 'Relatórios', Pieces: ReportPieces },
  { title: 'Leitura', Pieces: ReadingPieces },
  { title: 'Recados', Pieces: SharingPieces },
  { title: 'Tarefas', Pieces: HomeworkPieces },
  { title: 'Plano de estudos', Pieces: StudyGuidePieces },
  { title: 'Planejamento', Pieces: PlanningPieces },
  { title: 'Acompanhamento', Pieces: FollowUpPieces },
];
const scales = Object.values(fontScales);
/**
 * Read once, when the module loads. Where there is no location, as on a phone, the search is
 * undefined and the parameters are empty, so the defaults apply.
 */
const asked = new URLSearchParams(globalThis.location?.search);
/**
 * Presence is what counts, so the empty value written by the 'Estreito' chip is enough.
 */
const isNarrow = asked.has('narrow');

/** Opens the page anew: its platform, notch and width are fixed while it is open. */
function reload(name: string, value: string | null) {
  // Null removes the parameter, while '' keeps it with no value, which has() still reports as
  // present. The notch chip relies on this difference.
  if (value === null) asked.delete(name);
  else asked.set(name, value);
  // Other parameters are kept: from ?kit&group=3, reload('os', 'ios') leads to
  // ?kit=&group=3&os=ios. Without a location nothing is loaded.
  globalThis.location?.assign(`?${asked}`);
}

/** The kit in a window of its own, as wide as the narrowest phones. */
function NarrowPhone() {
  // A copy, so that asked keeps its 'narrow'. Were it left in the frame's address, the page inside
  // would open another frame, and so on without end.
  const inside = new URLSearchParams(asked);
  inside.delete('narrow');
  // The page in the frame has a window of its own, 320 pixels wide, so its layout is measured
  // against that and not against the browser's window.
  return <iframe src={`?${inside}`} style={{ border: 0, height: 640, width: 320 }} title="Telefone estreito" />;
}

/** Every piece of the kit, to look at and to try: `npx expo start --web`, then `/?kit`. Development builds only. */
export function KitPage() {
  // A missing parameter gives 0, the first tab. Pressing a tab changes this state and leaves the
  // address alone.
  const [group, setGroup] = useState(Number(asked.get('group') ?? 0));
  // Anything other than 'initial' counts as 'final', so a mistyped address still yields a valid
  // segment.
  const [segment, setSegment] = useState<SegmentGroup>(asked.get('segment') === 'initial' ? 'initial' : 'final');
  const [scaleIndex, setScaleIndex] = useState(Number(asked.get('scale') ?? 0));
  // An index outside the list, such as ?scale=99, falls back to the normal size. The chip moves on
  // by (index + 1) % length, so after the last size comes the first.
  const scale = scales[scaleIndex] ?? fontScales.NORMAL;
  // Shared by the ScrollView, which fills it, and KeyboardRoom, which receives it to reach that
  // same scroll view.
  const scrollView = useRef<ScrollViewInstance>(null);
  // An unknown group number falls back to the buttons, so there is a component to draw in any
  // case.
  const Pieces = groups[group]?.Pieces ?? ButtonPieces;

  // Stands before the early return with the other hooks, since React needs them called in the same
  // order on each render.
  const insets = useInsets();
  if (isNarrow) return <NarrowPhone />;
  // The keys decide what starts afresh. A new group replaces the ScrollView, which thus begins at
  // the top; a new letter size remounts the pieces, dropping their state. The segment is no key:
  // it reaches the pieces through context, and what was typed in them stays. The platform chip
  // goes from ios to android and from anything else to ios.
  return (
    <OrientationProvider>
      <SafeAreaInsetsContext value={insets}>
        <SafeAreaView style={styles.page}>
          <View style={styles.switches}>
            <ChipButton
              size="SMALL"
              label={segment === 'initial' ? 'Anos iniciais' : 'Anos finais'}
              onPress={() => setSegment(segment === 'initial' ? 'final' : 'initial')}
            />
            <ChipButton
              size="SMALL"
              label={`Letra: ${scale.displayName}`}
              onPress={() => setScaleIndex((scaleIndex + 1) % scales.length)}
            />
            <ChipButton
              size="SMALL"
              label={Platform.OS}
              onPress={() => reload('os', Platform.OS === 'ios' ? 'android' : 'ios')}
            />
            <ChipButton
              size="SMALL"
              label={asked.has('notch') ? 'Com entalhe' : 'Sem entalhe'}
              onPress={() => reload('notch', asked.has('notch') ? null : '')}
            />
            <ChipButton size="SMALL" label="Estreito" onPress={() => reload('narrow', '')} />
          </View>
          <TabSelector
            tabs={groups}
            selectedIndex={group}
            onChangeSelectedIndex={setGroup}
            markerColor={colors.BLUE_TWO}
          />
          <SegmentContext value={segment}>
            <KeyboardRoom scrollView={scrollView} style={styles.room}>
              <ScrollView
                key={group}
                ref={scrollView}
                contentContainerStyle={styles.pieces}
                keyboardShouldPersistTaps="handled"
                testID="pieces"
              >
                <Pieces key={scale.scale} fontScale={scale.scale} />
              </ScrollView>
            </KeyboardRoom>
          </SegmentContext>
        </SafeAreaView>
      </SafeAreaInsetsContext>
    </OrientationProvider>
  );
}

/**
 * The page fills the screen, and the room takes the height left below the chips and tabs, so the
 * pieces scroll while the controls stay in view. The chips wrap onto further rows when the width
 * is small, as in the narrow frame.
 */
const styles = styleSheet.create({
  page: { backgroundColor: colors.NEUTRAL_XLIGHT, flex: 1 },
  switches: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: 8,
    padding: 9,
    rowGap: 18,
  },
  room: { flex: 1 },
  pieces: { padding: 16 },
});
