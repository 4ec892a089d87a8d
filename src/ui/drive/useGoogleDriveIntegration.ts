import { useCallback, useEffect, useRef } from 'react';
import { useDispatch } from 'react-redux';
import { getDriveAccessToken } from '@/actions/googleDrive/getDriveAccessToken';
import { addReadingPermissionForAnyone } from '@/actions/googleDrive/shareDriveFiles';
import type { Dispatch } from '@/store/deferredActions';

/** Access to the person's Google Drive. If their consent is awaited as the component goes away, the wait ends. */
export function useGoogleDriveIntegration() {
  const dispatch = useDispatch<Dispatch>();
  const life = useRef<AbortController | null>(null);
  useEffect(() => {
    const controller = new AbortController();
    life.current = controller;
    return () => controller.abort();
  }, []);
  const getAccessToken = useCallback(() => dispatch(getDriveAccessToken(life.current?.signal)), [dispatch]);
  return { getDriveAccessToken: getAccessToken, addReadingPermissionForAnyone };
}
