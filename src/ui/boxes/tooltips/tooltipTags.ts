/** What a section works on, and the colour of its tag. */
export const tooltipTags = {
  '#HabilidadesECompetências': '#48da91',
  '#BNCC': '#028fa5',
  '#AprendizagemAtiva': '#03bcd4',
  '#RotinaDePensamento': '#627afd',
  '#Protagonismo': '#ba68c8',
  '#EnsinoPorInvestigação': '#ec3f7a',
  '#EvidênciaDeAprendizagem': '#f35448',
  '#Socioemocional': '#ff6d02',
  Conhecimento: '#48da91',
  'Pensamento Crítico': '#03bcd4',
  'Pensamento Científico': '#03bcd4',
  'Pensamento Criativo': '#03bcd4',
  'Repertório Cultural': '#ff6d02',
  Argumentação: '#ec3f7a',
  Comunicação: '#f35448',
  'Responsabilidade e Cidadania': '#f35448',
  Empatia: '#ba68c8',
} as const;

export interface TooltipText {
  tags: (keyof typeof tooltipTags)[];
  /** What the section is for. As all texts here, HTML without its paragraph. */
  main: string;
  /** How to use it in class. The lines of a list stand close to each other. */
  usage?: (string | string[])[];
  fineprint?: string;
}
