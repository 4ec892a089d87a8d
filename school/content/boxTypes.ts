/** The box types that devices know: first the older layout's, then the newer one's. */
export const boxTypes = new Set(
  `basic take_note highlight section_title learning_expectation expressing_ideas what_to_do scientist_viewpoint
  to_start_and_think_about resume_initial_problem from_text_to_theory points_of_view message_from_heart
  conversation_wheel happened keep_an_eye_map keep_an_eye_graph concepts_section chapter_summary solved_exercise
  solved_exercises_plural connections culture brazil environment remember timeline on_the_media know_more
  complementary_reading challenge zoom profile read listen access watch tips meanwhile knowledge_web regionalities
  investigating_without_exercises concepts notes curiosity it_is_your_turn test_your_knowledge proposed_activities
  diving words_and_expressions mock_exam read_and_analyze sobre_el_texto sobre_la_cancion investigating expanding
  chapter_activities

  basic_v2 interpreting_historical_sources exploring investigating_without_exercises_v2 conversation_wheel_v2
  expressing_ideas_v2 points_of_view_v2 hands_on express_yourself inside_the_text it_is_your_turn_v2
  read_and_analyze_v2 sobre_el_texto_v2 sobre_la_cancion_v2 keep_an_eye_map_v2 keep_an_eye_graph_v2
  practice_exercises suggestion_to_read suggestion_to_listen suggestion_to_watch access_v2 watch_v2 listen_v2
  highlight_v2 solved_exercise_v2 important what_we_saw_so_far remember_v2 organizing_ideas profile_v2 tip
  connections_v2 curiosity_v2 interlanguage meanwhile_v2 brazil_v2 complementary_reading_v2 regionalities_v2
  know_more_v2 on_the_media_v2 message_from_heart_v2 teacher_tip to_start_and_think_about_v2 scientist_viewpoint_v2
  what_to_do_v2 resume_initial_problem_v2 chapter_summary_v2 abstract thinking_routine`.split(/\s+/),
);

/**
 * The types that a page may name in its heading, as in `# Título {practice}`. `readChapter` tests
 * the exercise and video lists first, then this set, and throws a `Mistake` for a type in none of
 * them; a page without a type is fine and gets null. The type goes into the card unchanged. Apart
 * from `practice`, these names are box types too, but the two sets answer different questions:
 * this one checks a heading, `boxTypes` checks a fence inside a page. A new page type therefore
 * has to be added here even if a box of that name exists.
 */
export const cardTypes = new Set([
  'practice',
  'to_start_and_think_about',
  'scientist_viewpoint',
  'what_to_do',
  'resume_initial_problem',
  'chapter_summary',
  'abstract',
]);

/** Ways to think about an exercise, which devices name above it. */
export const thinkingRoutines = new Set(
  `antes_eu_pensava_agora_penso compreender_planejar_avaliar cor_simbolo_imagem domino frase_trecho_palavra
  o_que_faz_voce_pensar_assim os_tres_porques pensar_trocar_compartilhar ver_pensar_perguntar zoom_in`.split(/\s+/),
);
