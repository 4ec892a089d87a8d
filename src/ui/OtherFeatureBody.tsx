import { memo, type ReactNode, useContext } from 'react';
import { CrashContext } from '@/kit/contexts/CrashContext';
import { BasicPermanentErrorComponent, BasicRetryComponent } from '@/kit/feedback/errorViews';
import { MissingRecordHandler } from '@/kit/gates/MissingRecordHandler';
import { useLoadedComponent } from '@/kit/useLoadedComponent';
import { BodiesContext, type BodyName, type BodyProps } from './BodiesContext';

type OtherFeatureBodyProps = { [Name in BodyName]: { name: Name } & BodyProps[Name] }[BodyName];

/** Written as a method, so that each body may ask for its own props. */
type Body = { draw(props: object): ReactNode }['draw'];

/** What another area draws in this place. When its record is gone, that costs this place alone. */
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
