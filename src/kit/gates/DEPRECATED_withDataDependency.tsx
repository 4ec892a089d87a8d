import type { ComponentType, ReactNode } from 'react';
import type { GraphQLQueryInfo, QueryResult } from '@/data/graphql/useQuery';
import { isPassing } from '@/data/resources/state/BoxedResourceException';
import { BasicPermanentErrorComponent, BasicRetryComponent } from '../feedback/errorViews';
import { Spinner } from '../feedback/Spinner';
import { carryStatics } from './carryStatics';
import { DEPRECATED_ResourceDependency, type ResourceList } from './DEPRECATED_ResourceDependency';
import { QueryReply } from './QueryReply';

interface Options<Props, QueryData> {
  getResourcesFromProps?(props: Props): ResourceList;
  check?(resources: ResourceList, props: Props): boolean;
  renderLoading?(props: Props): ReactNode;
  renderError?(props: Props): ReactNode;
  renderRetry?(props: Props, performRetry: () => void): ReactNode;
  getGraphQLQueryFromProps?(props: Props): GraphQLQueryInfo<QueryData>;
}

interface Given<QueryData> {
  queryData?: QueryData;
  isRefreshing: boolean;
  performRefresh(): void;
}

/** Shows an older screen once its data are there. New ones use `withDataDependency`. */
export function DEPRECATED_withDataDependency<Props extends object, QueryData = undefined>(
  options: Options<Props, QueryData>,
) {
  return (Component: ComponentType<Props & Given<QueryData>>) => {
    function ComponentWithDataDependency(props: Props) {
      const renderLoading = () => (options.renderLoading ? options.renderLoading(props) : <Spinner />);
      const renderPermanentError = () =>
        options.renderError ? options.renderError(props) : <BasicPermanentErrorComponent />;
      const renderRetry = (performRetry: () => void) =>
        options.renderRetry ? (
          options.renderRetry(props, performRetry)
        ) : (
          <BasicRetryComponent performRetry={performRetry} />
        );

      const renderContent = (query: QueryResult<QueryData>, isRefreshing: boolean) => (performRefresh: () => void) => {
        if (query.status === 'loading') return renderLoading();
        if (query.status === 'failed') {
          return isPassing(query.error) ? renderRetry(query.retry) : renderPermanentError();
        }
        return (
          <Component {...props} queryData={query.data} isRefreshing={isRefreshing} performRefresh={performRefresh} />
        );
      };

      return (
        <QueryReply info={options.getGraphQLQueryFromProps?.(props)}>
          {(query) => (
            <DEPRECATED_ResourceDependency
              resources={options.getResourcesFromProps?.(props) ?? []}
              check={(resources) => options.check?.(resources, props) ?? true}
              renderLoading={renderLoading}
              renderPermanentError={renderPermanentError}
              renderRetry={renderRetry}
              renderSuccess={renderContent(query, false)}
              renderRefreshing={renderContent(query, true)}
            />
          )}
        </QueryReply>
      );
    }
    return carryStatics(ComponentWithDataDependency, Component, 'DEPRECATED_withDataDependency');
  };
}
