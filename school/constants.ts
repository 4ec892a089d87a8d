/**
 * Holds the ids and names that other modules look up instead of spelling out. A school year
 * carries its segment object, so a year found by name in `schoolYears` leads straight to its
 * segment, and the chapter reader takes segment ids from the same objects.
 */
export const products = { school: 'vantel-sistema', testPrep: 'vantel-provix', games: 'vantel-ludrel' };

/**
 * These ids name kinds of tags; the tag of a single year, such as 6° ano, has its own id in
 * `schoolYears`.
 */
export const tagKinds = {
  unit: { id: '5161731424780288', name: 'Unidade' },
  year: { id: '5638404075159552', name: 'Ano' },
  letter: { id: '5094953273262080', name: 'Turma' },
  shift: { id: '6247911474069504', name: 'Turno' },
};

/**
 * Both stages of Ensino Fundamental share the short name EF, so only `id` or `full_name` tells
 * them apart.
 */
export const segments = {
  initial: { id: '5faec1abf12dc4b3445297b8', full_name: 'Ensino Fundamental Anos Iniciais', short_name: 'EF' },
  final: { id: '5bf5b4a74b155808a05cbee0', full_name: 'Ensino Fundamental Anos Finais', short_name: 'EF' },
  secondary: { id: '5bf5b5244b15580925308c6a', full_name: 'Ensino Médio', short_name: 'EM' },
};

/** School years have the same tag ids in every organisation. */
export const schoolYears = new Map([
  ['5° ano', { id: '6312731120500736', name: '5° ano', segment: segments.initial }],
  ['6° ano', { id: '5186831213658112', name: '6° ano', segment: segments.final }],
  ['7° ano', { id: '5122011567226880', name: '7° ano', segment: segments.final }],
  ['8° ano', { id: '5075454121738240', name: '8° ano', segment: segments.final }],
  ['9° ano', { id: '5194957291782144', name: '9° ano', segment: segments.final }],
  ['1ª série', { id: '5749781167079424', name: '1ª série', segment: segments.secondary }],
  ['2ª série', { id: '5677350838599680', name: '2ª série', segment: segments.secondary }],
  ['3ª série', { id: '5716606839685120', name: '3ª série', segment: segments.secondary }],
]);

/** The weeks with lessons in a school year. */
export const plannedWeeks = 40;

/** The answer of an assignment without exercises stands under these ids. */
export const assignmentAnswer = { exercise_id: '0', question_id: '0-0-0-0-0' };
