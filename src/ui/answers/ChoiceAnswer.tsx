import { Text } from 'react-native';
import { answerStyles } from './answerStyles';

export const ChoiceAnswer = ({ letter, scale = 1 }: { letter?: string | null; scale?: number }) => {
  const { text, bold } = answerStyles.get(scale);
  return (
    <Text style={text}>
      {letter ? 'Alternativa ' : 'Sem resposta'}
      {!!letter && <Text style={bold}>{letter}</Text>}
    </Text>
  );
};
