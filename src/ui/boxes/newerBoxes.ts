import access from '@/img/box/accessBoxIllustration.png';
import complementaryReading from '@/img/box/complementaryReadingBoxIllustration.png';
import connections from '@/img/box/connectionsBoxIllustration.png';
import conversationWheel from '@/img/box/conversationWheelBoxIllustration.png';
import curiosity from '@/img/box/curiosityBoxIllustration.png';
import exploring from '@/img/box/exploringBoxIllustration.png';
import expressingIdeas from '@/img/box/expressingIdeasBoxIllustration.png';
import expressYourself from '@/img/box/expressYourselfBoxIllustration.png';
import handsOn from '@/img/box/handsOnBoxIllustration.png';
import important from '@/img/box/importantBoxIllustration.png';
import insideTheText from '@/img/box/insideTheTextBoxIllustration.png';
import interlanguage from '@/img/box/interlanguageBoxIllustration.png';
import historicalSources from '@/img/box/interpretingHistoricalSourcesBoxIllustration.png';
import investigating from '@/img/box/investigatingBoxIllustration.png';
import itIsYourTurn from '@/img/box/itIsYourTurnBoxIllustration.png';
import keepAnEyeGraph from '@/img/box/keepAnEyeGraphBoxIllustration.png';
import keepAnEyeMap from '@/img/box/keepAnEyeMapBoxIllustration.png';
import knowMore from '@/img/box/knowMoreBoxIllustration.png';
import listen from '@/img/box/listenBoxIllustration.png';
import meanwhile from '@/img/box/meanwhileBoxIllustration.png';
import messageFromHeart from '@/img/box/messageFromHeartBoxIllustration.png';
import onTheMedia from '@/img/box/onTheMediaBoxIllustration.png';
import organizingIdeas from '@/img/box/organizingIdeasBoxIllustration.png';
import pointsOfView from '@/img/box/pointsOfViewBoxIllustration.png';
import profile from '@/img/box/profileBoxIllustration.png';
import readAndAnalyze from '@/img/box/readAndAnalyzeBoxIllustration.png';
import regionalities from '@/img/box/regionalitiesBoxIllustration.png';
import remember from '@/img/box/rememberBoxIllustration.png';
import sobreLaCancion from '@/img/box/sobreLaCancionBoxIllustration.png';
import solvedExercise from '@/img/box/solvedExerciseBoxIllustration.png';
import suggestionToListen from '@/img/box/suggestionToListenBoxIllustration.png';
import suggestionToRead from '@/img/box/suggestionToReadBoxIllustration.png';
import suggestionToWatch from '@/img/box/suggestionToWatchBoxIllustration.png';
import thinkingRoutine from '@/img/box/ThinkingRoutineBoxIllustration.png';
import tip from '@/img/box/tipBoxIllustration.png';
import watch from '@/img/box/watchBoxIllustration.png';
import phdHat from '@/img/phdHat.png';
import type { BoxRow } from './BoxRow';
import { ComplementaryFrame, MediaFrame, SuggestionFrame } from './complementaryFrames';
import { ActivityFrame, ExerciseFrame, PracticeFrame } from './exerciseFrames';
import { BorderedFrame, ColoredHeaderFrame, HighlightFrame, RoutineFrame, TeacherTipFrame } from './mainFrames';
import { PlainFrame } from './PlainFrame';
import { Portrait } from './Portrait';
import { teacherTipCells } from './teacherTipCells';

/** Each kind of box on pages of the newer layout. */
export const newerBoxes = {
  basic_v2: { Frame: PlainFrame },
  abstract: { Frame: PlainFrame },
  chapter_summary_v2: { Frame: PlainFrame },
  resume_initial_problem_v2: { Frame: PlainFrame },
  scientist_viewpoint_v2: { Frame: PlainFrame },
  to_start_and_think_about_v2: { Frame: PlainFrame },
  what_to_do_v2: { Frame: PlainFrame },

  conversation_wheel_v2: { Frame: ActivityFrame, picture: conversationWheel },
  exploring: { Frame: ActivityFrame, picture: exploring },
  express_yourself: { Frame: ActivityFrame, picture: expressYourself },
  expressing_ideas_v2: { Frame: ActivityFrame, picture: expressingIdeas },
  hands_on: { Frame: ActivityFrame, picture: handsOn },
  interpreting_historical_sources: { Frame: ActivityFrame, picture: historicalSources },
  investigating_without_exercises_v2: { Frame: ActivityFrame, picture: investigating },
  points_of_view_v2: { Frame: ActivityFrame, picture: pointsOfView },

  inside_the_text: { Frame: ExerciseFrame, picture: insideTheText },
  it_is_your_turn_v2: { Frame: ExerciseFrame, picture: itIsYourTurn },
  keep_an_eye_graph_v2: { Frame: ExerciseFrame, picture: keepAnEyeGraph },
  keep_an_eye_map_v2: { Frame: ExerciseFrame, picture: keepAnEyeMap },
  read_and_analyze_v2: { Frame: ExerciseFrame, picture: readAndAnalyze },
  sobre_el_texto_v2: { Frame: ExerciseFrame, picture: readAndAnalyze },
  sobre_la_cancion_v2: { Frame: ExerciseFrame, picture: sobreLaCancion },
  practice_exercises: { Frame: PracticeFrame },

  brazil_v2: { Frame: ComplementaryFrame, picture: meanwhile },
  complementary_reading_v2: { Frame: ComplementaryFrame, picture: complementaryReading },
  connections_v2: { Frame: ComplementaryFrame, picture: connections },
  curiosity_v2: { Frame: ComplementaryFrame, picture: curiosity },
  interlanguage: { Frame: ComplementaryFrame, picture: interlanguage },
  know_more_v2: { Frame: ComplementaryFrame, picture: knowMore },
  meanwhile_v2: { Frame: ComplementaryFrame, picture: meanwhile },
  message_from_heart_v2: { Frame: ComplementaryFrame, picture: messageFromHeart },
  on_the_media_v2: { Frame: ComplementaryFrame, picture: onTheMedia },
  profile_v2: { Frame: ComplementaryFrame, picture: profile, cells: { ImageCell: Portrait } },
  regionalities_v2: { Frame: ComplementaryFrame, picture: regionalities },
  tip: { Frame: ComplementaryFrame, picture: tip },

  suggestion_to_listen: { Frame: SuggestionFrame, picture: suggestionToListen },
  suggestion_to_read: { Frame: SuggestionFrame, picture: suggestionToRead },
  suggestion_to_watch: { Frame: SuggestionFrame, picture: suggestionToWatch },
  access_v2: { Frame: MediaFrame, picture: access },
  listen_v2: { Frame: MediaFrame, picture: listen },
  watch_v2: { Frame: MediaFrame, picture: watch },

  highlight_v2: { Frame: HighlightFrame },
  important: { Frame: ColoredHeaderFrame, picture: important },
  what_we_saw_so_far: { Frame: ColoredHeaderFrame, picture: important },
  organizing_ideas: { Frame: BorderedFrame, picture: organizingIdeas },
  remember_v2: { Frame: BorderedFrame, picture: remember },
  solved_exercise_v2: { Frame: BorderedFrame, picture: solvedExercise },
  thinking_routine: { Frame: RoutineFrame, picture: thinkingRoutine },
  teacher_tip: { Frame: TeacherTipFrame, picture: phdHat, cells: teacherTipCells },
} satisfies Record<string, BoxRow>;
