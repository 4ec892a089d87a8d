import FontAwesome from '@expo/vector-icons/FontAwesome';
import Ionicons from '@expo/vector-icons/Ionicons';
import CommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import chapterActivities from '@/img/assetChapterActivities.png';
import diving from '@/img/assetDiving.png';
import expanding from '@/img/assetExpanding.png';
import investigating from '@/img/assetInvestigating.png';
import itIsYourTurn from '@/img/assetItIsYourTurn.png';
import mockExam from '@/img/assetMockExam.png';
import proposedActivities from '@/img/assetProposedActivities.png';
import readAndAnalyze from '@/img/assetReadAndAnalyze.png';
import sobreElTexto from '@/img/assetSobreElTexto.png';
import sobreLaCancion from '@/img/assetSobreLaCancion.png';
import solvedExercise from '@/img/assetSolvedExercise.png';
import testYourKnowledge from '@/img/assetTestYourKnowledge.png';
import wordsAndExpressions from '@/img/assetWordsAndExpressions.png';
import chapterSummary from '@/img/chapterSummaryIcon.png';
import learningExpectations from '@/img/learningExpectationsIcon.png';
import { AsideFrame, ConnectionsFrame } from './AsideFrame';
import { BadgeFrame } from './BadgeFrame';
import { BandFrame } from './BandFrame';
import type { BoxRow } from './BoxRow';
import { createGlyph } from './createGlyph';
import { OlderExerciseFrame, SolvedFrame } from './OlderExerciseFrame';
import { badgeCells, bandCells, profileCells, recommendationCells, summaryCells } from './olderCells';
import { PlainFrame } from './PlainFrame';
import { ReadingFrame } from './ReadingFrame';
import { ReadOnlyExercise } from './ReadOnlyExercise';
import { RecommendationFrame } from './RecommendationFrame';
import { SectionFrame } from './SectionFrame';
import { SectionTitle, SectionTitleFrame } from './SectionTitleFrame';
import { SummaryFrame } from './SummaryFrame';

const exercises = { Frame: OlderExerciseFrame, cells: { ExerciseCell: ReadOnlyExercise } };
const recommendation = { Frame: RecommendationFrame, cells: recommendationCells };
const badge = { Frame: BadgeFrame, cells: badgeCells };
const important = { ...badge, Glyph: createGlyph(CommunityIcons, 'flash') };
const band = { Frame: BandFrame, cells: bandCells };

/** Each kind of box on pages of the older layout. */
export const olderBoxes = {
  basic: { Frame: PlainFrame },

  chapter_activities: { ...exercises, picture: chapterActivities },
  diving: { ...exercises, picture: diving },
  expanding: { ...exercises, picture: expanding },
  investigating: { ...exercises, picture: investigating },
  it_is_your_turn: { ...exercises, picture: itIsYourTurn, tooltip: 'it_is_your_turn' },
  mock_exam: { ...exercises, picture: mockExam },
  proposed_activities: { ...exercises, picture: proposedActivities },
  read_and_analyze: { ...exercises, picture: readAndAnalyze },
  sobre_el_texto: { ...exercises, picture: sobreElTexto },
  sobre_la_cancion: { ...exercises, picture: sobreLaCancion },
  test_your_knowledge: { ...exercises, picture: testYourKnowledge },
  words_and_expressions: { ...exercises, picture: wordsAndExpressions },
  solved_exercise: { Frame: SolvedFrame, picture: solvedExercise },
  solved_exercises_plural: { Frame: SolvedFrame, picture: solvedExercise },

  brazil: { Frame: AsideFrame, Glyph: createGlyph(CommunityIcons, 'map') },
  challenge: { Frame: AsideFrame, Glyph: createGlyph(Ionicons, 'hand-left') },
  complementary_reading: { Frame: ReadingFrame, Glyph: createGlyph(MaterialIcons, 'flag') },
  connections: { Frame: ConnectionsFrame, Glyph: createGlyph(CommunityIcons, 'hexagon-multiple') },
  culture: { Frame: AsideFrame, Glyph: createGlyph(CommunityIcons, 'library') },
  curiosity: { Frame: AsideFrame, Glyph: createGlyph(CommunityIcons, 'airballoon') },
  environment: { Frame: AsideFrame, Glyph: createGlyph(CommunityIcons, 'flower') },
  know_more: { Frame: AsideFrame, Glyph: createGlyph(Ionicons, 'newspaper') },
  knowledge_web: { Frame: AsideFrame, Glyph: createGlyph(CommunityIcons, 'google-circles-extended') },
  meanwhile: { Frame: AsideFrame, Glyph: createGlyph(CommunityIcons, 'comment-processing') },
  profile: { Frame: AsideFrame, Glyph: createGlyph(MaterialIcons, 'face'), cells: profileCells },
  regionalities: { Frame: AsideFrame, Glyph: createGlyph(CommunityIcons, 'map-marker-radius') },
  timeline: { Frame: AsideFrame, Glyph: createGlyph(CommunityIcons, 'history') },
  zoom: { Frame: AsideFrame, Glyph: createGlyph(CommunityIcons, 'magnify-plus') },

  access: { ...recommendation, Glyph: createGlyph(FontAwesome, 'globe') },
  listen: { ...recommendation, Glyph: createGlyph(FontAwesome, 'music') },
  on_the_media: { ...recommendation, Glyph: createGlyph(MaterialIcons, 'live-tv') },
  read: { ...recommendation, Glyph: createGlyph(FontAwesome, 'newspaper-o') },
  tips: { ...recommendation, Glyph: createGlyph(Ionicons, 'planet') },
  watch: { ...recommendation, Glyph: createGlyph(MaterialIcons, 'computer') },

  concepts: band,
  highlight: band,
  notes: important,
  take_note: important,
  remember: { ...badge, Glyph: createGlyph(CommunityIcons, 'comment-check-outline') },

  concepts_section: { Frame: SectionFrame, Glyph: createGlyph(CommunityIcons, 'sign-text') },
  conversation_wheel: { Frame: SectionFrame, Glyph: createGlyph(CommunityIcons, 'account-group') },
  expressing_ideas: { Frame: SectionFrame, Glyph: createGlyph(CommunityIcons, 'lightbulb-on') },
  from_text_to_theory: { Frame: SectionFrame, Glyph: createGlyph(CommunityIcons, 'book-open-page-variant') },
  happened: { Frame: SectionFrame, Glyph: createGlyph(CommunityIcons, 'comment-eye') },
  investigating_without_exercises: {
    Frame: SectionFrame,
    Glyph: createGlyph(CommunityIcons, 'search-web'),
    tooltip: 'investigating_without_exercises',
  },
  keep_an_eye_graph: { Frame: SectionFrame, Glyph: createGlyph(CommunityIcons, 'chart-areaspline') },
  keep_an_eye_map: { Frame: SectionFrame, Glyph: createGlyph(CommunityIcons, 'map') },
  message_from_heart: { Frame: SectionFrame, Glyph: createGlyph(CommunityIcons, 'heart-multiple', 25) },
  points_of_view: {
    Frame: SectionFrame,
    Glyph: createGlyph(CommunityIcons, 'account-heart'),
    tooltip: 'points_of_view',
  },
  resume_initial_problem: {
    Frame: SectionFrame,
    Glyph: createGlyph(CommunityIcons, 'routes'),
    tooltip: 'resume_initial_problem',
  },
  scientist_viewpoint: {
    Frame: SectionFrame,
    Glyph: createGlyph(CommunityIcons, 'eye-settings'),
    tooltip: 'scientist_viewpoint',
  },
  to_start_and_think_about: {
    Frame: SectionFrame,
    Glyph: createGlyph(CommunityIcons, 'rocket'),
    tooltip: 'to_start_and_think_about',
  },
  what_to_do: { Frame: SectionFrame, Glyph: createGlyph(CommunityIcons, 'routes'), tooltip: 'what_to_do' },

  section_title: { Frame: SectionTitleFrame, cells: { H1HeaderCell: SectionTitle } },
  chapter_summary: { Frame: SummaryFrame, cells: summaryCells, picture: chapterSummary, tooltip: 'chapter_summary' },
  learning_expectation: {
    Frame: SummaryFrame,
    cells: summaryCells,
    picture: learningExpectations,
    tooltip: 'learning_expectation',
  },
} satisfies Record<string, BoxRow>;
