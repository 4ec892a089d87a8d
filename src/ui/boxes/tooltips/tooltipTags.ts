/** The tags that a box can have, each with its colour. */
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
  /** What the box is for. HTML without the `<p>` around it, as all texts here. */
  main: string;
  /** How to use it in class. The texts of an inner array are drawn close to each other, as lines of a list. */
  usage?: (string | string[])[];
  fineprint?: string;
}
