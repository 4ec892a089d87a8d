import { demoTexts } from './demoTexts';
import { productionTexts } from './productionTexts';
import type { TooltipText } from './tooltipTags';

interface Version {
  text: TooltipText;
  /** Of the popover that shows the text. */
  width: number;
  height: number;
}
export type TooltipName = keyof typeof productionTexts;

const rows: Record<TooltipName, { demo: [number, number]; prod: [number, number] }> = {
  learning_expectation: { demo: [500, 234], prod: [500, 285] },
  chapter_summary: { demo: [500, 156], prod: [500, 220] },
  scientist_viewpoint: { demo: [500, 240], prod: [500, 300] },
  investigating_without_exercises: { demo: [500, 200], prod: [500, 390] },
  it_is_your_turn: { demo: [500, 174], prod: [500, 230] },
  points_of_view: { demo: [540, 200], prod: [530, 240] },
  to_start_and_think_about: { demo: [500, 240], prod: [500, 335] },
  what_to_do: { demo: [500, 240], prod: [500, 350] },
  resume_initial_problem: { demo: [500, 240], prod: [500, 260] },
};
const ownDemoTexts: Partial<Record<TooltipName, TooltipText>> = demoTexts;

export function getTooltip(name: TooltipName, version: 'demo' | 'prod'): Version {
  const [width, height] = rows[name][version];
  const production = productionTexts[name];
  return { width, height, text: version === 'demo' ? (ownDemoTexts[name] ?? production) : production };
}
