import type { ReactNode } from 'react';
import { HeaderChoice, TouchableToolbarHeader } from '@/kit/headers/TouchableToolbarHeader';

interface ChooseSyllabusHeaderProps {
  text: string;
  color?: string;
  disableSelector?: boolean;
  onSelectorPressed?: () => void;
  leftIcon?: ReactNode;
}

/** Names the class or subject of a screen. `onSelectorPressed` offers others to choose from. */
export const ChooseSyllabusHeader = ({
  text,
  color,
  disableSelector = false,
  onSelectorPressed,
  leftIcon,
}: ChooseSyllabusHeaderProps) => (
  <TouchableToolbarHeader color={color} leftIcon={leftIcon} onHeaderPressed={onSelectorPressed}>
    <HeaderChoice text={text} hasMore={!disableSelector} />
  </TouchableToolbarHeader>
);
