import { uniqBy } from 'es-toolkit';
import { useEffect, useReducer, useRef } from 'react';
import { type DriveFile, listFiles } from '@/actions/googleDrive/driveFiles';

/** Between the last letter and the search. In ms. */
const PAUSE = 700;

interface Search {
  files: readonly DriveFile[];
  loading: boolean;
  hasError: boolean;
  /** Null after the last page. */
  nextPageToken: string | null;
}

type Step =
  | { type: 'changed search text' | 'requested more files' | 'error' }
  | { type: 'loaded files'; page: Pick<Search, 'files' | 'nextPageToken'> };

const start: Search = { files: [], loading: true, hasError: false, nextPageToken: null };

function reduce(search: Search, step: Step): Search {
  switch (step.type) {
    case 'changed search text':
      return start;
    case 'requested more files':
      return { ...search, loading: true };
    case 'loaded files': {
      const files = uniqBy([...search.files, ...step.page.files], ({ id }) => id);
      return { ...search, files, loading: false, nextPageToken: step.page.nextPageToken };
    }
    case 'error':
      return { ...start, loading: false, hasError: true };
  }
}

/** In Google's language for queries: all files outside of the bin, and no folders. */
function getQuery(text: string): string {
  const files = "trashed = false AND mimeType != 'application/vnd.google-apps.folder'";
  return text ? `${files} and name contains '${text.replace(/[\\']/g, '\\$&')}'` : files;
}

/** The files of the person's Drive whose names hold the text, page by page. Without a token nothing is searched. */
export function useDriveSearch(text: string, accessToken: string | null) {
  const [search, dispatch] = useReducer(reduce, start);
  /** Loads a page of the search under way. */
  const load = useRef<((pageToken?: string) => void) | null>(null);

  useEffect(() => {
    if (!accessToken) return;
    dispatch({ type: 'changed search text' });
    const life = new AbortController();
    const { signal } = life;
    load.current = (pageToken) => {
      const page = { q: getQuery(text), orderBy: 'name_natural', pageSize: '50', ...(pageToken && { pageToken }) };
      listFiles(accessToken, page, signal).then(
        (found) => {
          if (signal.aborted) return;
          // Google may send empty pages before the last one. An empty list has no end that could ask for the next.
          if (found.nextPageToken && found.files.length === 0) load.current?.(found.nextPageToken);
          else dispatch({ type: 'loaded files', page: found });
        },
        () => signal.aborted || dispatch({ type: 'error' }),
      );
    };
    const timer = setTimeout(load.current, PAUSE);
    return () => {
      clearTimeout(timer);
      life.abort();
    };
  }, [text, accessToken]);

  const loadMore = () => {
    if (!search.nextPageToken) return;
    dispatch({ type: 'requested more files' });
    load.current?.(search.nextPageToken);
  };
  return { ...search, loadMore };
}
