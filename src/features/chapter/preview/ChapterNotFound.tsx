import { BaseErrorComponent } from '@/kit/feedback/errorViews';

interface ChapterNotFoundProps {
  onRetry(): void;
  onClose(): void;
}

/** For a link that leads nowhere, or a lost connection. */
export const ChapterNotFound = ({ onRetry, onClose }: ChapterNotFoundProps) => (
  <BaseErrorComponent
    helperText="Verifique se o link está correto ou sua conexão com a internet."
    primaryBtnConfig={{ text: 'Tentar novamente', action: onRetry }}
    secondaryBtnConfig={{ text: 'ACESSAR ORVANA', action: onClose }}
    titleText="Capítulo não encontrado"
  />
);
