/*
 * Puts a gate in front of a screen: the component is drawn when its resources are there and its
 * query has succeeded. The properties of the screen yield both the resource specs and the query.
 * QueryReply stands outside and hands the state of the query to `renderWith`; ResourceDependency
 * stands inside and hands over the fetched data. The state of the query picks a view within that
 * inner function, so both sources share one set of views, which `bindViews` ties to the current
 * properties.
 */
import type { ComponentType, ReactNode } from 'react';
import { isTransientNetworkError } from '@/common/utils';
import type { GraphQLQueryInfo, QueryResult } from '@/data/graphql/useQuery';
import { isPassing } from '@/data/resources/state/BoxedResourceException';
import { carryStatics } from './carryStatics';
import {
  type AnyFailure,
  type GateViews,
  getLoadingComponent,
  getPermanentErrorComponent,
  getTransientErrorComponent,
  type PassingFailure,
} from './gateViews';
import { QueryReply } from './QueryReply';
import { type Refresh, ResourceDependency } from './ResourceDependency';
import type { FetchedData, ResourceSpecs } from './resourceSpecs';

/** The views of a gate, which are told the properties of the screen too. */
interface ScreenViews<Props> extends Pick<GateViews, 'nonSuccessUiType' | 'escapeButtonType'> {
  onEscape?(told: { props: Props }): void;
  renderLoading?(told: { props: Props }): ReactNode;
  renderPermanentError?(told: { props: Props }): ReactNode;
  renderTransientError?(told: { props: Props } & PassingFailure): ReactNode;
  renderError?(told: { props: Props } & AnyFailure): ReactNode;
}

/**
 * Both functions may be left out: a screen can depend on resources alone, on a query alone, or on
 * neither.
 */
type Options<Props, Specs extends ResourceSpecs, QueryData> = ScreenViews<Props> & {
  getResourceSpecsFromProps?(props: Props): Specs;
  getGraphQLQueryFromProps?(props: Props): GraphQLQueryInfo<QueryData> | null | undefined;
};

/**
 * What the wrapped component receives on top of its own properties.
 */
type Given<Specs extends ResourceSpecs, QueryData> = FetchedData<Specs> & Refresh & { queryData?: QueryData };

/**
 * Keeps a view that was not given undefined instead of wrapping it. A wrapper around nothing would
 * look like a custom view to the gate, and would fail when called.
 */
function bindViews<Props>(views: ScreenViews<Props>, props: Props): GateViews {
  const { onEscape, renderLoading, renderPermanentError, renderTransientError, renderError, ...others } = views;
  return {
    ...others,
    onEscape: onEscape && (() => onEscape({ props })),
    renderLoading: renderLoading && (() => renderLoading({ props })),
    renderPermanentError: renderPermanentError && (() => renderPermanentError({ props })),
    renderTransientError: renderTransientError && ((failure) => renderTransientError({ props, ...failure })),
    renderError: renderError && ((failure) => renderError({ props, ...failure })),
  };
}

/** Shows a screen once its resources and the reply to its query are there, and gives it both. */
export function withDataDependency<Props extends object, const Specs extends ResourceSpecs, QueryData = undefined>({
  getResourceSpecsFromProps,
  getGraphQLQueryFromProps,
  ...views
}: Options<Props, Specs, QueryData>) {
  // The component comes in a second call, so the options have already settled the types of the
  // specs and the query when its properties are checked against them.
  return (Component: ComponentType<Props & Given<Specs, QueryData>>) => {
    function ComponentWithDataDependency(props: Props) {
      const bound = bindViews(views, props);
      const specs = getResourceSpecsFromProps?.(props) ?? ({} as Specs);
      const renderWith = (query: QueryResult<QueryData>) => {
        // What went wrong together is tried again together.
        const renderTransientError = (failure: PassingFailure) =>
          getTransientErrorComponent(bound, {
            ...failure,
            // Runs when the resources have failed. A query that failed as well is started again
            // with them; one that is loading or has succeeded is left alone, so its reply is kept.
            requestRetry() {
              failure.requestRetry();
              if (query.status === 'failed') query.retry();
            },
          });

        return (
          <ResourceDependency resources={specs} {...bound} renderTransientError={renderTransientError}>
            {(data) => {
              // The order narrows the type: after "loading" and "success" only a failed query is
              // left, which has `error` and `retry`.
              if (query.status === 'loading') return getLoadingComponent(bound);
              if (query.status === 'success') {
                // Later spreads win: fetched data replace a property of the same name, and
                // `queryData` replaces both.
                const given = { ...props, ...data, queryData: query.data };
                return <Component {...(given as Props & Given<Specs, QueryData>)} />;
              }
              // This only tells the view what kind of failure it shows. Whether a retry is offered
              // at all depends on `isPassing`.
              const isNetworkError = isTransientNetworkError(query.error);
              return isPassing(query.error)
                ? getTransientErrorComponent(bound, { isNetworkError, requestRetry: query.retry })
                : getPermanentErrorComponent(bound);
            }}
          </ResourceDependency>
        );
      };
      return <QueryReply info={getGraphQLQueryFromProps?.(props)}>{renderWith}</QueryReply>;
    }
    return carryStatics(ComponentWithDataDependency, Component, 'withDataDependencyV2');
  };
}
