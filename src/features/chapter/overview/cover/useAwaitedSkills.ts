import { useContext, useEffect, useEffectEvent } from 'react';
import { logError } from '@/common/reports/log';
import { fetchResources } from '@/data/resources/fetchResources';
import { getBnccSkillsResourceSelector } from '@/data/selectors/bnccSkills';
import { PlaceContext } from '@/kit/contexts/PlaceContext';
import type { Chapter } from '@/model/models/Chapter';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';

/**
 * Whether the reader waits for the list of skills, which opens by itself once it is loaded. `giveUp` ends the wait when
 * the reader leaves the cover, or when loading fails. After a failure the list is fetched again, so that the reader's
 * next try may find it.
 */
export function useAwaitedSkills({ id, bnccSkillIds }: Chapter, isAskedFor: boolean, giveUp: () => void) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const { isOnTop, onChange } = useContext(PlaceContext);
  const skills = useAppSelector(getBnccSkillsResourceSelector(id, bnccSkillIds));
  const hasFailed = skills.status === 'transient_error' || skills.status === 'permanent_error';
  const isAwaited = isAskedFor && !skills.data && !hasFailed;

  const leave = useEffectEvent(() => {
    if (!isOnTop()) giveUp();
  });
  useEffect(() => (isAwaited ? onChange(() => leave()) : undefined), [isAwaited, onChange]);

  const isInVain = isAskedFor && hasFailed;
  const tellFailure = useEffectEvent(() => {
    giveUp();
    dispatch(triggerNotification('Erro ao atualizar os dados.', 'error'));
    fetchResources([skills], dispatch, getState().user, { force: true }).catch(logError);
  });
  useEffect(() => {
    if (isInVain) tellFailure();
  }, [isInVain]);
  return isAwaited;
}
