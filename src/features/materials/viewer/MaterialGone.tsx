import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';

/** In place of a post that its teacher has deleted, or shares with other classes by now. */
export const MaterialGone = ({ onClose }: { onClose(): void }) => (
  <EscapablePermanentErrorComponent
    buttonType="close"
    helperText="Provavelmente ela foi excluída."
    onEscape={onClose}
    titleText="Ops... Postagem não encontrada."
  />
);
