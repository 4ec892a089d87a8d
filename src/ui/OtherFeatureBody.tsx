import { memo, type ReactNode, useContext } from 'react';
import { CrashContext } from '@/kit/contexts/CrashContext';
import { BasicPermanentErrorComponent, BasicRetryComponent } from '@/kit/feedback/errorViews';
import { MissingRecordHandler } from '@/kit/gates/MissingRecordHandler';
import { useLoadedComponent } from '@/kit/useLoadedComponent';
import { BodiesContext, type BodyName, type BodyProps } from './BodiesContext';

type OtherFeatureBodyProps = { [Name in BodyName]: { name: Name } & BodyProps[Name] }[BodyName];

/** A method: with a function type, TypeScript would refuse each body that needs props of its own. */
type Body = { draw(props: object): ReactNode }['draw'];

/**
 * Draws what another folder of `src/features` shows in this place. If a record that it needs is gone, only this place
 * shows an error.
 */
export const OtherFeatureBody = memo(function OtherFeatureBody({ name, ...props }: OtherFeatureBodyProps) {
  const load: (() => Promise<Body>) | undefined = useContext(BodiesContext)[name];
  const onCrash = useContext(CrashContext);
  if (!load) return null;
  return (
    <MissingRecordHandler onCrash={onCrash} whenGone={<BasicPermanentErrorComponent />}>
      <LoadedBody load={load} props={props} />
    </MissingRecordHandler>
  );
});

function LoadedBody({ load, props }: { load: () => Promise<Body>; props: object }) {
  const { Component, hasFailed, retry } = useLoadedComponent(load);
  if (hasFailed) return <BasicRetryComponent performRetry={retry} />;
  return Component && <Component {...props} />;
}
