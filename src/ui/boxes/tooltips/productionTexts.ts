import type { TooltipText } from './tooltipTags';

/** Tooltips of a chapter's boxes, for all but students. A feature flag shows teachers `demoTexts` instead. */
export const productionTexts = {
  learning_expectation: {
    tags: ['Conhecimento'],
    main: '<b>Objetivos de aprendizagem</b> apresenta o que os estudantes devem saber e saber fazer ao final do capítulo. Conhecer esses objetivos desde o início ajuda a turma a acompanhar o próprio progresso.',
    usage: [
      'Leia os objetivos com a turma antes de começar e pergunte o que cada estudante já sabe sobre eles. Peça que escolham o que lhes parece mais difícil e anotem no caderno. Ao terminar o capítulo, voltem à lista: cada um marca o que alcançou, com um exemplo do que aprendeu, e diz em que ainda precisa de ajuda. Use essas respostas para planejar a revisão.',
    ],
  },
  chapter_summary: {
    tags: ['Conhecimento', 'Pensamento Crítico'],
    main: '<b>Neste capítulo, estudamos...</b> retoma as ideias principais do capítulo e a relação entre elas.',
    usage: [
      'Antes da leitura, peça aos estudantes que escrevam, sem consultar o texto, as três ideias que consideram mais importantes. Depois, comparem as listas com o resumo: o que ficou de fora? O que eles incluiriam? Aproveite as diferenças para tirar dúvidas.',
    ],
  },
  scientist_viewpoint: {
    tags: ['Pensamento Científico', 'Repertório Cultural'],
    main: '<b>Olhar de cientista</b> convida os estudantes a observar uma situação do cotidiano como faria um cientista: descrever o que veem, fazer perguntas e propor explicações que possam ser testadas.',
    usage: [
      'Reserve alguns minutos para a observação em silêncio. Em seguida, peça que separem o que viram do que imaginaram e anotem uma pergunta. Em duplas, eles escolhem uma hipótese e dizem como a testariam. Guarde as anotações: ao final do capítulo, volte a <b>Olhar de cientista</b> para que a turma compare as primeiras explicações com o que aprendeu.',
    ],
  },
  investigating_without_exercises: {
    tags: ['Pensamento Científico'],
    main: '<b>Investigando</b> propõe uma pesquisa ou um experimento em que os estudantes buscam respostas por conta própria, com base em dados.',
    usage: [
      'Organize a turma em grupos de três ou quatro estudantes e acompanhe cada etapa:',
      [
        '1. Leiam juntos a pergunta e registrem o que cada um espera descobrir.',
        '2. Confiram os materiais e combinem quem faz o quê.',
        '3. Anotem tudo o que observarem, também o que não deu certo.',
        '4. Comparem os resultados com as previsões e escrevam uma conclusão.',
      ],
      'Termine com uma conversa entre os grupos. Se os resultados forem diferentes, ajude a turma a descobrir por quê: essa é uma das partes mais ricas de uma investigação.',
    ],
  },
  it_is_your_turn: {
    tags: ['Conhecimento', 'Argumentação', 'Comunicação'],
    main: '<b>Agora é com você</b> traz questões para que os estudantes apliquem o que acabaram de estudar.',
    usage: [
      'Dê um tempo para que cada um responda sozinho. Depois, em duplas, eles comparam as respostas e explicam como pensaram. Leve para a turma toda as questões que geraram mais dúvidas e valorize os diferentes caminhos até a solução.',
    ],
  },
  points_of_view: {
    tags: ['Empatia', 'Responsabilidade e Cidadania', 'Argumentação'],
    main: '<b>Pontos de vista</b> reúne opiniões diferentes sobre um tema que divide as pessoas.',
    usage: [
      'Peça que os estudantes resumam cada opinião com as próprias palavras antes de dizer se concordam. Divida a turma em grupos, e cada grupo defende uma posição, mesmo que não seja a sua. Na troca, combine que só se responde depois de repetir o que o colega disse. Para encerrar <b>Pontos de vista</b>, cada um conta se mudou de ideia e por quê.',
    ],
  },
  to_start_and_think_about: {
    tags: ['Pensamento Crítico', 'Repertório Cultural'],
    main: '<b>Para começar e refletir</b> abre o capítulo com uma imagem, um texto ou uma situação que desperta a curiosidade e traz à tona o que os estudantes já sabem sobre o tema.',
    usage: [
      [
        'Use <b>Para começar e refletir</b> como uma conversa, sem corrigir as respostas. O objetivo é ouvir as ideias da turma e registrar no quadro aquelas que voltarão a ser discutidas ao longo do capítulo.',
      ],
      'Três perguntas ajudam a conduzir a conversa: O que vocês veem ou leem aqui? O que isso faz vocês pensarem? O que vocês gostariam de descobrir? Dê um minuto de silêncio antes de cada rodada, para que todos tenham o que dizer, e convide também os mais tímidos a participar.',
    ],
  },
  what_to_do: {
    tags: ['Pensamento Criativo', 'Repertório Cultural'],
    main: '<b>O que fazer?</b> apresenta um problema que os estudantes tentam resolver com o que já sabem, antes de estudar o conteúdo do capítulo.',
    usage: [
      'Deixe claro que ainda não existe resposta certa. Em pequenos grupos, peça que:',
      [
        '– contem o problema com as próprias palavras;',
        '– proponham ao menos duas soluções, por mais diferentes que sejam;',
        '– escolham uma delas e expliquem a escolha.',
      ],
      'Guarde as propostas em um cartaz ou no caderno. Elas serão retomadas ao final do capítulo, quando a turma poderá ver o quanto aprendeu e melhorar a solução.',
    ],
  },
  resume_initial_problem: {
    tags: ['Conhecimento', 'Pensamento Crítico'],
    main: '<b>Retomando o problema</b> volta à situação do início do capítulo para que os estudantes a resolvam com o que aprenderam.',
    usage: [
      'Comece relendo as propostas que a turma fez no início. Em grupos, os estudantes decidem o que manteriam, o que mudariam e que ideias do capítulo justificam cada mudança. Peça que apresentem a nova solução aos colegas, que podem fazer perguntas. Por fim, cada um escreve uma frase sobre o que hoje faria de outra forma: esse registro mostra, a você e a eles, o caminho percorrido.',
    ],
  },
} satisfies Record<string, TooltipText>;
