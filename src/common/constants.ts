import { colors } from '@/common/styles/colors';
import { administratorOrganizationIds, outsideAddresses, services, systemOrganizationId } from './settings';

// Services
export const { vantelIdApiUrl, platformUrl, cdnURL, vantelSusURL, reportContentUrl, phoneUploaderApiUrl } = services;
export const authenticationApiUrl = `${vantelIdApiUrl}/public`;
export const chapterCodesMappingURL = `${platformUrl}/chapter-codes`;
export const attachmentUploadEndpointForExtraContent = `${platformUrl}/extra-contents/attachments`;
export const attachmentUploadEndpointForPortfolio = `${platformUrl}/portfolio_posts/attachments`;
export const baseCollectionBundleURL = `${cdnURL}/collections`;
export const collectionChapterMappingsURL = `${cdnURL}/defaultCollectionChapterMappings.json`;
export const orderedCollectionIdsURL = `${cdnURL}/orderedCollectionIds.json`;

// Opened outside the app
const { helpCentre } = outsideAddresses;
export const termsOfServiceURL = `${helpCentre}/terms-of-service`;
export const privacyPolicyURL = `${helpCentre}/privacy-policy`;
export const privacyWarningURL = `${helpCentre}/privacy-notice`;
export const studentForgotPasswordURL = `${helpCentre}/forgotten-password`;
export const activationHelpURL = `${helpCentre}/activation`;
export const teachersHelpMeUrl = `${helpCentre}/teachers`;
export const coordinatorSyllabusIndexSupportLink = `${helpCentre}/school-management`;
export const basicHelpMeUrl = helpCentre;
export const chapterExercisesHelpUrl = `${helpCentre}/chapter-exercises`;
export const studentChapterUpdatesUrl = `${helpCentre}/pt-BR/articles/3790855-estudantes-etapa-2-do-conteudo`;
export const teacherChapterUpdatesUrl = `${helpCentre}/pt-BR/articles/3783752-docentes-atualizacao-de-capitulos-do-ensino-fundamental`;
export const { playStoreOrvanaAppUrl, appStoreOrvanaAppUrl, korvelURL, ludrelURL, provixLoginURL, webAppURL } =
  outsideAddresses;

// Organisations
/** A membership in it is preferred at sign-in. */
export const sistemaOrgId = systemOrganizationId;
/** They decide what is shown, never what is allowed. */
export const vantelAdminOrgIds: ReadonlySet<string> = new Set(
  [sistemaOrgId, ...administratorOrganizationIds].filter(Boolean),
);

// School segments
export const childhoodSchoolSegmentId = '5fb3c3c48cf8cfbd0e2dd647';
export const elementarySchoolInitialSegmentId = '5faec1abf12dc4b3445297b8';
export const elementarySchoolSegmentId = '5bf5b4a74b155808a05cbee0';
export const highSchoolSegmentId = '5bf5b5244b15580925308c6a';
export const initialSegmentIds = [childhoodSchoolSegmentId, elementarySchoolInitialSegmentId];
export const finalSegmentIds = [elementarySchoolSegmentId, highSchoolSegmentId];
export const segmentIds = [...initialSegmentIds, ...finalSegmentIds];
export const segmentsNameById: Record<string, string> = {
  [childhoodSchoolSegmentId]: 'Educação Infantil',
  [elementarySchoolInitialSegmentId]: 'Ensino Fundamental Anos Iniciais',
  [elementarySchoolSegmentId]: 'Ensino Fundamental Anos Finais',
  [highSchoolSegmentId]: 'Ensino Médio',
};
export const segmentShortName: Record<string, string> = {
  [childhoodSchoolSegmentId]: 'EI',
  [elementarySchoolInitialSegmentId]: 'EF',
  [elementarySchoolSegmentId]: 'EF',
  [highSchoolSegmentId]: 'EM',
};

// School years: tags of the identity service, in school order. "1°" has the degree sign, "1ª" the feminine ordinal.
type SchoolYear = { id: string; label: string; name: string; segment: string; isSpecial?: true; group?: string };
export const multigradeSchoolYearId = '618bac3e1a6185f43a7e1a35';
export const multigradeSchoolYearLabel = 'Turmas Multisseriadas';
const schoolYears: SchoolYear[] = [
  { id: '10000000000177719', label: 'EI 2', name: 'Infantil 2', segment: childhoodSchoolSegmentId, group: 'EI' },
  { id: '10000000000177721', label: 'EI 3', name: 'Infantil 3', segment: childhoodSchoolSegmentId, group: 'EI' },
  { id: '10000000000177722', label: 'EI 4', name: 'Infantil 4', segment: childhoodSchoolSegmentId, group: 'EI' },
  { id: '10000000000177723', label: 'EI 5', name: 'Infantil 5', segment: childhoodSchoolSegmentId, group: 'EI' },
  {
    id: '10000000000183494',
    label: 'Turmas Mistas - EI',
    name: 'Turmas Mistas - EI',
    segment: childhoodSchoolSegmentId,
    isSpecial: true,
    group: 'EI',
  },
  { id: '10000000000177724', label: '1°', name: '1° ano', segment: elementarySchoolInitialSegmentId, group: 'EF1-5' },
  { id: '10000000000177725', label: '2°', name: '2° ano', segment: elementarySchoolInitialSegmentId, group: 'EF1-5' },
  { id: '10000000000177726', label: '3°', name: '3° ano', segment: elementarySchoolInitialSegmentId, group: 'EF1-5' },
  { id: '10000000000177727', label: '4°', name: '4° ano', segment: elementarySchoolInitialSegmentId, group: 'EF1-5' },
  { id: '6312731120500736', label: '5°', name: '5° ano', segment: elementarySchoolInitialSegmentId, group: 'EF1-5' },
  {
    id: '10000000000183495',
    label: 'Turmas Mistas - EFAI',
    name: 'Turmas Mistas - EFAI',
    segment: elementarySchoolInitialSegmentId,
    isSpecial: true,
  },
  { id: '5186831213658112', label: '6°', name: '6° ano', segment: elementarySchoolSegmentId, group: 'EF6-7' },
  { id: '5122011567226880', label: '7°', name: '7° ano', segment: elementarySchoolSegmentId, group: 'EF6-7' },
  { id: '5075454121738240', label: '8°', name: '8° ano', segment: elementarySchoolSegmentId, group: 'EF8-9' },
  { id: '5194957291782144', label: '9°', name: '9° ano', segment: elementarySchoolSegmentId, group: 'EF8-9' },
  {
    id: '10000000000178971',
    label: 'Turmas Mistas - EFAF',
    name: 'Turmas Mistas - EFAF',
    segment: elementarySchoolSegmentId,
    isSpecial: true,
  },
  { id: '5749781167079424', label: '1ª', name: '1ª série', segment: highSchoolSegmentId, group: 'EM' },
  { id: '5677350838599680', label: '2ª', name: '2ª série', segment: highSchoolSegmentId, group: 'EM' },
  { id: '5716606839685120', label: '3ª', name: '3ª série', segment: highSchoolSegmentId, group: 'EM' },
  {
    id: '5657903226683392',
    label: 'Pré-Vest',
    name: 'Pré-Vestibular',
    segment: highSchoolSegmentId,
    isSpecial: true,
    group: 'EM',
  },
  {
    id: '5694015311708160',
    label: 'Turmas Mistas - EM',
    name: 'Turmas Mistas - EM',
    segment: highSchoolSegmentId,
    isSpecial: true,
    group: 'EM',
  },
  {
    id: multigradeSchoolYearId,
    label: multigradeSchoolYearLabel,
    name: multigradeSchoolYearLabel,
    segment: '',
    isSpecial: true,
  },
];
const idsOf = (years: SchoolYear[]) => years.map(({ id }) => id);
const byId = (value: (year: SchoolYear) => string) =>
  Object.fromEntries(schoolYears.map((year) => [year.id, value(year)]));

export const orderedSchoolYearIds = idsOf(schoolYears);
export const orderedYearTagIds = orderedSchoolYearIds.filter((id) => id !== multigradeSchoolYearId);
export const specialSchoolYearIds = idsOf(schoolYears.filter(({ isSpecial }) => isSpecial));
export const orderedYearTagIdsWithoutSpecial = orderedYearTagIds.filter((id) => !specialSchoolYearIds.includes(id));
export const childhoodAndFirstYearTagIds = [...orderedYearTagIds.slice(0, 4), ...orderedYearTagIds.slice(5, 6)];
export const tagIdsOrdinalYearNumber = byId(({ label }) => label);
export const tagIdsYearName = byId(({ name }) => name);
export const tagIdsYearNameWithMultigrade = tagIdsYearName;
export const tagIdsYearNameWithoutSegment = byId(({ name }) => name.replace(/^Turmas Mistas.*/, 'Turmas Mistas'));
export const yearTagIds: Record<string, string> = Object.fromEntries(schoolYears.map(({ id, name }) => [name, id]));
/** The multigrade year belongs to no segment: an empty text. */
export const schoolYearSegmentIdByYearId = byId(({ segment }) => segment);
export const schoolYearIdsBySegmentShortNames: Record<string, string[]> = Object.fromEntries(
  ['EI', 'EF1-5', 'EF6-7', 'EF8-9', 'EM'].map((name) => [
    name,
    idsOf(schoolYears.filter(({ group }) => group === name)),
  ]),
);

// Kinds of organisation tags
export const unitTagKind = '5161731424780288';
export const yearTagKind = '5638404075159552';
export const schoolClassTagKind = '5094953273262080';
export const shiftTagKind = '6247911474069504';

// Collections and subjects
export const collection2018Id = '5a2575640f561e000c9b8939';
export const collection2019Id = '5b4f744f09b40c07776928b5';
export const collection2020Id = '5d6416cb6c2b1b5dc38af0c0';
export const collectionSandboxEngId = '5a29462005ce48000c3a09b8';
export const continuingEducationCollectionId = '5e504610f69a886e2de56240';
export const defaultContentCollection = '62bcce36ff4e1bc34b13191c';
export const projetosSubjectId = '5a7209bdc1914d3a26cd836a';
export const englishSubjectId = '58582b1be8f1f41cea70687a';
export const defaultSubjectColors = {
  id: 'defaultSubject',
  name: '',
  color: colors.NEUTRAL_DARK,
  secondaryColor: colors.NEUTRAL_XXDARK,
  knowledgeArea: '',
  imageBySchoolYearSegmentId: {},
};

// Chapter contents
export const cardTypes = [
  'practice',
  'to_start_and_think_about',
  'scientist_viewpoint',
  'what_to_do',
  'resume_initial_problem',
  'chapter_summary',
  'abstract',
];
export const thinkingRoutineBoxes = ['thinking_routine'];
export const activeLearningActivityBoxes = [
  'interpreting_historical_sources',
  'conversation_wheel_v2',
  'exploring',
  'expressing_ideas_v2',
  'hands_on',
  'investigating_without_exercises_v2',
  'points_of_view_v2',
  'express_yourself',
];
export const exerciseBoxes = [
  'inside_the_text',
  'it_is_your_turn_v2',
  'keep_an_eye_graph_v2',
  'keep_an_eye_map_v2',
  'read_and_analyze_v2',
  'sobre_el_texto_v2',
  'sobre_la_cancion_v2',
];
type SpecialContentTypes = Record<'cards' | 'boxes' | 'cells' | 'other', string[]>;
/** The contents that open an entry of their own in a chapter's outline. */
export const chapterSectionSpecialTypes: SpecialContentTypes = {
  cards: [...cardTypes],
  boxes: [...activeLearningActivityBoxes, ...thinkingRoutineBoxes, ...exerciseBoxes],
  cells: ['H2HeaderCell'],
  other: [],
};
export const initialSegmentsChapterSpecialContentTypes: SpecialContentTypes = {
  cards: [],
  boxes: ['extra_activity'],
  cells: ['AudioCell', 'ExternalLinkCell', 'PDFCell', 'StudentPracticeKahootCell', 'TeacherExclusiveKahootCell'],
  other: ['thinking_routine', 'bonus_exercise'],
};
/** Heading cells by outline level. */
export const chapterSectionTypes = ['H1HeaderCell', 'H2HeaderCell'];
/** For chapters without a thumbnail. */
export const chapterPlaceholderImage =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAADAAAAAwCAYAAABXAvmHAAAA0ElEQVR4nO3PoQ0CQRCF4SUhCBQJCoFFUwIN0AZF0QYV0AEWjcCeQmCOHTEBNW8vE/LukveJzZpJ3j97dn1fJkwBbApgUwCbAtgUwKYAtuaA86Wrb5vddlEO+2X9fd0f73K9veqvzem4qi/2lwDzGzF0vKEHGIvYrOeDx5tRBPiIzC2igIiPyNwiCoj4iMwtooCIj8jcIgqI+IjMLaKAiI/I3CIKiPiIzC2igIiPyNwiCoj4iMwtooCIj8jcIs0BY6UANgWwKYBNAWwKYFMA2wdPDEIwZd3KcAAAAABJRU5ErkJggg==';

// Progress and grades
export const chapterProgressStatus = { NOT_STARTED: 1, CHECK_IN: 2, CHECKOUT: 3 } as const;
export const homeworkPerformanceLevel = { LOW: 1, MEDIUM: 2, HIGH: 3 } as const;
export const gradeValues = {
  '0%': { comment: 'de acerto, reveja esse assunto no capítulo', emoji: '💪' },
  '25%': { comment: 'de acerto, anote suas dúvidas para discutirmos', emoji: '😊' },
  '50%': { comment: 'de acerto, repense o que pode melhorar na sua resposta', emoji: '😁' },
  '75%': { comment: 'de acerto, quase lá! Revise o que faltou', emoji: '😀' },
  '100%': { comment: 'de acerto, boa! Parabéns! Arrasou.', emoji: '🎉' },
};
export const ungradedQuestionText = '___';
export const undeliveredQuestionGradeText = '---';
/** The only answer of an assignment that consists of files. */
export const defaultExerciseIdForAssignment = '0';
export const defaultQuestionIdForAssignment = '0-0-0-0-0';

// Highlights and hashtags
export const highlightDefaultColorInfo = { name: 'yellow', code: colors.HIGHLIGHT_YELLOW };
export const highlightColorsInfo = [
  highlightDefaultColorInfo,
  { name: 'green', code: colors.HIGHLIGHT_GREEN },
  { name: 'orange', code: colors.HIGHLIGHT_ORANGE },
  { name: 'blue', code: colors.HIGHLIGHT_BLUE },
];
export const suggestedHashtags = [
  { label: 'superimportante', color: colors.BLUE, priority: 1 },
  { label: 'naoentendi', color: colors.RED, priority: 2 },
];
export const suggestedHashtagsTeacher = [
  { label: 'boraestudar', color: colors.BLUE, priority: 1 },
  { label: 'vamospraticar', color: colors.RED, priority: 2 },
];

// Photos
export const imagePickerSettingsForActivities = {
  /** Largest side in pixels. */
  maxSize: 1600,
  quality: 0.8,
  permissionRequestReason: 'Com esta permissão, você poderá responder às suas atividades enviando fotos',
  multiple: true,
  maxPhotos: 10,
  isForAnswer: true,
};
export const imagePickerSettingsForMural = { ...imagePickerSettingsForActivities, isForAnswer: false };

// Limits
/** Downloaded chapters that are kept without being pinned. */
export const chapterCacheSize = 10;
/** Downloaded exercise bundles that are kept. */
export const exerciseCacheSize = 100;
export const maxPlannedWeeks = 100;
export const minPlannedWeeks = 1;
export const maxFamilyContacts = 4;

// Analytics, onboarding and problem reports
export const eventServices = { MIXPANEL: 'mixpanel', INTERCOM: 'intercom' } as const;
export const onboardingKeys = { duplicateActivity: 'duplicate-activity' } as const;
export const reportProblemKnowledgeAreasPhase1 = ['Matemática e suas Tecnologias', 'Ciências Humanas'];
export const reportProblemKnowledgeAreasPhase2 = ['Ciências da Natureza', 'Linguagens e Códigos', 'Eletiva'];
