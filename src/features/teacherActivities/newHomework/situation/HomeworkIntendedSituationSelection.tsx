import type { HomeworkIntendedSituationSelectionProps } from '../pageProps';
import { StepPage } from '../StepPage';
import { SituationOption } from './SituationOption';

const options = [
  { title: 'Em sala de aula', icon: 'border-color', situation: 'classroom' },
  { title: 'Em casa', icon: 'home', situation: 'home' },
] as const;

const question = [
  'Agora que você já escolheu as questões,',
  ' em que momento ',
  'você quer essa atividade seja realizada?',
];

/** Whether the homework is done in the classroom or at home. */
export const HomeworkIntendedSituationSelection = ({
  intendedSituation,
  onSelectSituation,
  ...step
}: HomeworkIntendedSituationSelectionProps) => (
  <StepPage {...step} currentStep={2} question={question} rightButtonDisabled={!intendedSituation} title="Momento">
    {options.map(({ situation, ...option }) => (
      <SituationOption
        {...option}
        key={situation}
        onPress={() => onSelectSituation(situation)}
        primaryColor={step.primaryColor}
        selected={situation === intendedSituation}
      />
    ))}
  </StepPage>
);
