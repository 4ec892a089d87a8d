import { toCamelCase } from '@/common/stringUtils';

interface BoxEntry {
  name: string;
  /** The name, broken into lines for the header of the box. */
  headerTextLines?: readonly string[];
}

/** Every kind of box that has a name, in groups. Some kinds have the same name. */
export const BOXES = {
  activities: {
    exploring: { name: 'Explorando' },
    expressing_ideas_v2: { name: 'Expressando ideias' },
    interpreting_historical_sources: { name: 'Interpretando fontes históricas' },
    investigating_without_exercises_v2: { name: 'Investigando' },
    hands_on: { name: 'Mão na massa' },
    points_of_view_v2: { name: 'Pontos de vista' },
    conversation_wheel_v2: { name: 'Roda de conversa' },
    express_yourself: { name: 'Express yourself' },
  },
  complementary: {
    profile_v2: { name: 'Perfil' },
    tip: { name: 'Dica' },
    connections_v2: { name: 'Conexões' },
    curiosity_v2: { name: 'Curiosidade' },
    meanwhile_v2: { name: 'Enquanto isso' },
    brazil_v2: { name: 'Enquanto isso, no Brasil...' },
    complementary_reading_v2: { name: 'Leitura Complementar' },
    regionalities_v2: { name: 'Regionalidades' },
    know_more_v2: { name: 'Saiba mais' },
    on_the_media_v2: { name: 'Virou notícia' },
    message_from_heart_v2: { name: 'Mensagem do coração' },
    interlanguage: { name: 'Interlinguagens' },
  },
  thinkingRoutine: {
    thinking_routine: { name: 'Rotina de pensamento' },
  },
  exercises: {
    it_is_your_turn: { name: 'Agora é com você' },
    chapter_activities: { name: 'Atividades do capítulo' },
    proposed_activities: { name: 'Atividades propostas' },
    solved_exercise: { name: 'Exercício resolvido' },
    solved_exercises_plural: { name: 'Exercícios resolvidos' },
    expanding: { name: 'Expandindo' },
    investigating: { name: 'Investigando' },
    read_and_analyze: { name: 'Leia e analise' },
    diving: { name: 'Mergulhando fundo' },
    words_and_expressions: { name: 'Palavras e expressões' },
    mock_exam: { name: 'Simulado' },
    sobre_el_texto: { name: 'Sobre el texto' },
    sobre_la_cancion: { name: 'Sobre la canción' },
    test_your_knowledge: { name: 'Testando seus conhecimentos' },
  },
  exercisesV2: {
    inside_the_text: { name: 'Inside the text' },
    it_is_your_turn_v2: { name: 'Agora é com você' },
    keep_an_eye_graph_v2: { name: 'De olho no gráfico' },
    keep_an_eye_map_v2: { name: 'De olho no mapa' },
    read_and_analyze_v2: { name: 'Leia e analise' },
    sobre_el_texto_v2: { name: 'Sobre el texto' },
    sobre_la_cancion_v2: { name: 'Sobre la canción' },
    open_activity: { name: 'Atividade Aberta' },
    extra_activity: { name: 'Atividade Extra' },
  },
  externalResourceMedia: {
    access_v2: { name: 'Acesse' },
    watch_v2: { name: 'Assista' },
    listen_v2: { name: 'Ouça' },
  },
  externalResourceSuggestion: {
    suggestion_to_watch: { name: 'Sugestão para assistir' },
    suggestion_to_read: { name: 'Sugestão para ler' },
    suggestion_to_listen: { name: 'Sugestão para ouvir' },
  },
  main: {
    highlight_v2: { name: 'Destaque' },
    solved_exercise_v2: { name: 'Exercício resolvido' },
    important: { name: 'Importante' },
    what_we_saw_so_far: { name: 'O que vimos até aqui' },
    remember_v2: { name: 'Relembre' },
    organizing_ideas: { name: 'Organizando as ideias' },
  },
  sections: {
    happened: { name: 'Aconteceu' },
    keep_an_eye_graph: { name: 'De olho no gráfico' },
    keep_an_eye_map: { name: 'De olho no mapa' },
    from_text_to_theory: { name: 'Do texto para a teoria' },
    expressing_ideas: { name: 'Expressando ideias' },
    investigating_without_exercises: { name: 'Investigando' },
    message_from_heart: { name: 'Mensagem do coração' },
    chapter_summary: { name: 'Neste capítulo, estudamos...', headerTextLines: ['Neste capítulo,', 'estudamos...'] },
    what_to_do: { name: 'O que fazer?' },
    learning_expectation: { name: 'Objetivos de aprendizagem', headerTextLines: ['Objetivos', 'de aprendizagem'] },
    scientist_viewpoint: { name: 'Olhar de cientista' },
    to_start_and_think_about: { name: 'Para começar e refletir' },
    points_of_view: { name: 'Pontos de vista' },
    resume_initial_problem: { name: 'Retomando o problema' },
    conversation_wheel: { name: 'Roda de conversa' },
    section_title: { name: 'Título de Seção' },
    concepts_section: { name: 'Vamos aos conceitos!' },
  },
  smallBoxes: {
    access: { name: 'Acesse' },
    watch: { name: 'Assista' },
    concepts: { name: 'Conceitos' },
    culture: { name: 'Conexão Cultura' },
    connections: { name: 'Conexões' },
    curiosity: { name: 'Curiosidade' },
    challenge: { name: 'Desafio' },
    highlight: { name: 'Destaque' },
    tips: { name: 'Dicas' },
    meanwhile: { name: 'Enquanto isso' },
    brazil: { name: 'Enquanto isso, no Brasil...' },
    notes: { name: 'Importante!' },
    take_note: { name: 'Importante!' },
    read: { name: 'Leia' },
    complementary_reading: { name: 'Leitura Complementar' },
    timeline: { name: 'Linha do Tempo' },
    profile: { name: 'Perfil' },
    regionalities: { name: 'Regionalidades' },
    remember: { name: 'Relembre' },
    know_more: { name: 'Saiba Mais' },
    listen: { name: 'Ouça' },
    on_the_media: { name: 'Tá na mídia' },
    knowledge_web: { name: 'Teia do Saber' },
    environment: { name: 'Vida e Ambiente' },
    zoom: { name: 'Zoom' },
  },
  specialCard: {
    practice_exercises: { name: 'Pratique' },
    to_start_and_think_about_v2: { name: 'Para começar e refletir' },
    scientist_viewpoint_v2: { name: 'Olhar de cientista' },
    what_to_do_v2: { name: 'Como você resolveria?' },
    resume_initial_problem_v2: { name: 'Retomando a situação inicial' },
    chapter_summary_v2: { name: 'Neste capítulo, estudamos...' },
    abstract: { name: 'Resumo' },
  },
  teacherTip: {
    teacher_tip: { name: 'Dica para o(a) professor(a)' },
  },
} as const satisfies Record<string, Record<string, BoxEntry>>;

export type BoxGroup = keyof typeof BOXES;
/** Computers alone draw these. */
type ComputerBoxType = 'extra_activity' | 'open_activity';
/** Every kind of box that this app draws, as the school writes it. */
export type BoxType =
  'basic' | 'basic_v2' | Exclude<{ [Group in BoxGroup]: keyof (typeof BOXES)[Group] }[BoxGroup], ComputerBoxType>;

const computerBoxTypes: ReadonlySet<string> = new Set<ComputerBoxType>(['extra_activity', 'open_activity']);
const serverTypes = ['basic', 'basic_v2', ...Object.values(BOXES).flatMap((group) => Object.keys(group))].filter(
  (type) => !computerBoxTypes.has(type),
) as BoxType[];

/** The school's name of each kind of box, keyed by our own: "take_note" under "TakeNote". */
export const ContentBoxTypes: Readonly<Record<string, BoxType>> = Object.fromEntries(
  serverTypes.map((type) => [toCamelCase(type, true), type]),
);
const clientTypes: ReadonlyMap<string, string> = new Map(
  Object.entries(ContentBoxTypes).map(([clientType, type]) => [type, clientType]),
);

/** Undefined for a kind that is newer than this app, or that only computers draw. */
export const getBoxClientType = (type: string): string | undefined => clientTypes.get(type);

function getEntry(type: string, group: BoxGroup): BoxEntry {
  const entry = Object.entries<BoxEntry>(BOXES[group]).find(([known]) => known === type)?.[1];
  if (!entry) throw new Error(`${type} is not present in category ${group}`);
  return entry;
}

export const getBoxName = (type: string, group: BoxGroup): string => getEntry(type, group).name;

export const getBoxheaderTextLines = (type: string, group: BoxGroup): readonly string[] =>
  getEntry(type, group).headerTextLines ?? [];
