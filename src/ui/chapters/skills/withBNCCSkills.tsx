import type { ComponentType } from 'react';
import { getBnccSkillsResourceSelector } from '@/data/selectors/bnccSkills';
import { carryStatics } from '@/kit/gates/carryStatics';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { BnccSkill } from '@/model/records/chapter';
import { useAppSelector } from '@/store/hooks';

interface ChapterWithSkills {
  chapterId: string;
  /** The chapter's own list. With a new copy at each drawing, the skills would be fetched each time. */
  bnccSkillIds: string[];
}

const drawNothing = () => null;

/** Gives a component the skills of a chapter. Nothing is drawn until they are loaded. */
export function withBNCCSkills<Props extends object>(
  Component: ComponentType<Props & ChapterWithSkills & { bnccSkills: BnccSkill[] }>,
) {
  function WithLoadedSkills(props: Props & ChapterWithSkills) {
    const resource = useAppSelector(getBnccSkillsResourceSelector(props.chapterId, props.bnccSkillIds));
    return (
      <ResourceDependency renderError={drawNothing} renderLoading={drawNothing} resources={{ resource }}>
        {() => <Component bnccSkills={resource.data ?? []} {...props} />}
      </ResourceDependency>
    );
  }
  const WithBNCCSkills = (props: Props & ChapterWithSkills) =>
    props.bnccSkillIds.length > 0 && <WithLoadedSkills {...props} />;
  return carryStatics(WithBNCCSkills, Component, 'WithBNCCSkills');
}
