import { escape as escapeHtml } from 'es-toolkit';
import { getEmbeddableVideoUri } from '@/common/videoAddresses';
import { getVimeoURL, isVimeoVideo } from '@/model/chapters/videoUtils';
import type { StudyPlanVideo } from '@/model/records/materials';

/** Runs in a video's page, and posts "play" to the app when the student starts the video. */
export const tellOfStart = `
try {
  const video = document.querySelector('video');
  video.setAttribute('controlsList', 'nodownload');
  video.addEventListener('play', () => window.ReactNativeWebView.postMessage('play'));
} catch (error) {
  window.ReactNativeWebView.postMessage(JSON.stringify({ injected: false }));
}
true;`;

/** The page that plays a video: for the file of a Vimeo video it is our own. Null if the address must not be loaded. */
export function getVideoPage(video: StudyPlanVideo, startsByItself: boolean) {
  const file = isVimeoVideo(video) ? getVimeoURL(video.links) : undefined;
  const address = getEmbeddableVideoUri(file ?? video.url, undefined, undefined, startsByItself);
  if (!address || !file) return address ? { address } : null;
  const attributes = `width="100%" height="100%" preload="metadata" controls${startsByItself ? ' autoplay' : ''}`;
  return { html: `<video ${attributes}><source src="${escapeHtml(address)}#t=0.1" type="video/mp4"></video>` };
}
