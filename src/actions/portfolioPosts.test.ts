import { portfolioPostAdapter } from '@/model/adapters/portfolioPostAdapter';
import { createPortfolioPost, deletePortfolioPost, patchPortfolioPost, updatePortfolioPost } from './portfolioPosts';
import { find, openAs } from './testing/openAs';

jest.mock('@/store/persistence/storages', () => jest.requireActual('@/actions/testing/pretendStorages'));

test('a post is written, changed and deleted by its teacher', async () => {
  const { dispatch, school } = await openAs('celia');
  const title = 'Uma maquete da praia';
  const atSchool = () =>
    school.state.portfolioPosts.flatMap((one) => (one.title.startsWith(title) ? [[one.title, one.description]] : []));
  const post = portfolioPostAdapter.fromRemote(find(school.state.portfolioPosts, { title: 'O varal da turma' }));
  await dispatch(createPortfolioPost({ ...post, title, description: 'Com areia' }));
  expect(atSchool()).toEqual([[title, 'Com areia']]);

  const { id } = find(school.state.portfolioPosts, { title });
  await dispatch(patchPortfolioPost({ title: `${title}, pintada` }, id));
  expect(atSchool()).toEqual([[`${title}, pintada`, 'Com areia']]);
  await dispatch(updatePortfolioPost({ ...post, title, description: 'Com conchas' }, id));
  expect(atSchool()).toEqual([[title, 'Com conchas']]);

  school.control.fault({ kind: 'fail', status: 500, path: '/portfolio_posts', times: 1 });
  await expect(dispatch(deletePortfolioPost(id))).rejects.toThrow();
  await dispatch(deletePortfolioPost(id));
  expect(atSchool()).toEqual([]);
});
