import { KebabMenu } from '@/kit/lists/KebabMenu';

/** What teachers may do with a post. */
export const PortfolioPostKebabMenu = ({ onEditPortfolioPostPress }: { onEditPortfolioPostPress(): void }) => (
  <KebabMenu
    options={[
      { key: 'edit', text: 'Editar publicação', iconName: 'edit', onPress: onEditPortfolioPostPress },
      // Does nothing here: posts are deleted on a computer.
      { key: 'delete', text: 'Excluir publicação', iconName: 'delete', onPress: () => undefined },
    ]}
  />
);
