/** The kinds of steps that a study plan has. All their buttons show "Ver", so the screen reader gets a longer text. */
export const activitiesInfo = {
  watch_video: {
    title: 'Vídeo',
    callToActionAriaLabel: 'Ir para a lista de vídeos',
  },
  not_delivered_homework: {
    title: 'Atividades que ficaram para trás!',
    callToActionAriaLabel: 'Ir para atividades que ficaram para trás',
  },
  vantel_exercise_list: {
    title: 'Lista com novos desafios!',
    callToActionAriaLabel: 'Ir para lista com novos desafios',
  },
  low_performance_exercise_list: {
    title: 'Questões erradas em atividades',
    callToActionAriaLabel: 'Ir para questões erradas em atividades',
  },
  practice_exercise_list: {
    title: 'Pratique',
    callToActionAriaLabel: 'Ir para a seção pratique do capítulo',
  },
  it_is_your_turn: {
    title: 'Agora é com você',
    callToActionAriaLabel: 'Ir para a seção agora é com você do capítulo',
  },
  read_chapter: {
    title: 'Revisão do capítulo',
    callToActionAriaLabel: 'Ir para a primeira página do capítulo',
  },
  self_assessment: {
    title: 'Consolidando o aprendizado',
    callToActionAriaLabel: 'Ir para a atividade consolidando o aprendizado',
  },
} as const;

export type StudyPlanActivityType = keyof typeof activitiesInfo;

/** A newer service may know more kinds: those are not shown. */
export const isValidActivityType = (type: string): type is StudyPlanActivityType => Object.hasOwn(activitiesInfo, type);
