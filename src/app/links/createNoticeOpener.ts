import { log } from '@/common/reports/log';
import { syncMandatoryChapters } from '@/offline/syncMandatoryChapters';
import { breadcrumb } from '@/platform/services/crashReports';
import type { Notice } from '@/platform/services/push';
import type { Dispatch } from '@/store/deferredActions';
import type { Links } from './createLinks';
import { getLinkKind } from './deepLinks';

interface App {
  dispatch: Dispatch;
  links: Links;
}

/** Does what a push notice asks for when the user opens it, also when that is what starts the app. */
export function createNoticeOpener() {
  let app: App | undefined;
  let initialUrl: string | undefined;

  return {
    open({ id, data }: Notice) {
      const url = typeof data?.url === 'string' ? data.url : undefined;
      const kind = url && getLinkKind(url);
      const action = getAction(data);
      const text = !data
        ? 'However, this notification has no recognizable data and will be ignored'
        : app
          ? `Navigation stack will be reset. Target url = ${kind}`
          : `App's initial URL will be overriden with: ${kind}`;
      breadcrumb({
        category: 'push-notification',
        message: `Push Notification opened. ${text}`,
        data: { id, link: kind, action },
      });
      log(text);

      // Starts the downloads over with a new list of mandatory chapters: the old one would serve for up to three hours.
      if (action === 'download_mandatory_chapters') app?.dispatch(syncMandatoryChapters);
      if (!url) return;
      if (!app) {
        initialUrl = url;
        return;
      }
      app.links.open(url);
    },

    /** Takes the started app. Gives the address of a notice that was opened before the app had started. */
    connect(started: App): string | undefined {
      app = started;
      return initialUrl;
    },
  };
}

function getAction(data: Notice['data']): string | undefined {
  const inner = data?.data;
  const action = typeof inner === 'object' && inner && 'received_action' in inner ? inner.received_action : undefined;
  return typeof action === 'string' ? action : undefined;
}
