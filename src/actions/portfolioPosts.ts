import { platformUrl } from '@/common/addresses';
import { path } from '@/data/network/address';
import { portfolioPostAdapter } from '@/model/adapters/portfolioPostAdapter';
import type { PortfolioPost } from '@/model/records/materials';
import type { Deferred } from '@/store/deferredActions';
import { ask, tell } from './ask';

// These actions leave the store as it is: whoever shows the posts fetches them anew.

export const createPortfolioPost =
  (post: PortfolioPost): Deferred<Promise<unknown>> =>
  (_, getState) =>
    ask(getState().user, `${platformUrl}/portfolio_posts`, {
      method: 'POST',
      body: portfolioPostAdapter.toRemote(post),
    });

export const updatePortfolioPost =
  (post: PortfolioPost, portfolioPostId: string): Deferred<Promise<unknown>> =>
  (_, getState) =>
    ask(getState().user, platformUrl + path`/portfolio_posts/update/${portfolioPostId}`, {
      method: 'PUT',
      body: portfolioPostAdapter.toRemote(post),
    });

/** Sends only what `changes` holds. */
export const patchPortfolioPost =
  (changes: Partial<PortfolioPost>, portfolioPostId: string): Deferred<Promise<unknown>> =>
  (_, getState) =>
    ask(getState().user, platformUrl + path`/portfolio_posts/${portfolioPostId}`, {
      method: 'PATCH',
      body: portfolioPostAdapter.toPatchableRemote(changes),
    });

export const deletePortfolioPost =
  (portfolioPostId: string): Deferred<Promise<Response>> =>
  (_, getState) =>
    tell(getState().user, platformUrl + path`/portfolio_posts/delete/${portfolioPostId}`, { method: 'DELETE' });
