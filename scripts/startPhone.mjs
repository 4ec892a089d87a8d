// node --import tsx scripts/startPhone.mjs <android|ios> <bundle with its source map>
// Runs a phone's bundle with nothing but the language and a stand-in for the native side, signs in at the sample school
// and waits for the home. Tests and the page use other forms of many modules: only this sees whether phones start.
import { readFileSync } from 'node:fs';
import { SourceMap } from 'node:module';
import { createContext, runInContext } from 'node:vm';
import { createSchool } from '../school/service.ts';
import { samplePassword } from '../school/state/people.ts';
import { intl, lacking } from './phoneEngine.mjs';

const [platform, bundle] = process.argv.slice(2);
const longestMs = 120_000;

function fail(error) {
  const map = new SourceMap(JSON.parse(readFileSync(`${bundle}.map`, 'utf8')));
  const told = String(error?.stack ?? error).replace(/app:(\d+):(\d+)/g, (_, line, column) => {
    const { originalSource, originalLine } = map.findEntry(line - 1, column - 1);
    return `${originalSource}:${originalLine + 1}`;
  });
  console.error(`The ${platform} app does not reach its home. ${told}`);
  process.exit(1);
}
process.on('uncaughtException', fail);

/** Stands for all that has no entry below: classes, and methods, which return a promise of nothing. */
function Unknown() {
  return new.target ? this : Promise.resolve();
}
function standIn(entries, other = () => Unknown) {
  const known = { addListener: () => ({ remove() {} }), ...entries };
  const isKnown = (name) => name in known || name === 'then' || typeof name === 'symbol';
  return new Proxy(known, { get: (_, name) => (isKnown(name) ? known[name] : other()) });
}
Unknown.prototype = standIn();
const withConstants = (constants) => standIn({ getConstants: () => constants });

const school = createSchool();
const callable = {};
async function send(id, method, url, headers, { string, formData }) {
  const form = new FormData();
  for (const part of formData ?? []) form.append(part.fieldName, part.string);
  const reply = await school.fetch(new Request(url, { method, headers, body: formData ? form : string }));
  const tell = (event, ...about) => callable.RCTDeviceEventEmitter().emit(event, [id, ...about]);
  tell('didReceiveNetworkResponse', reply.status, Object.fromEntries(reply.headers), url);
  // Here the id of a blob is its whole text.
  tell('didReceiveNetworkData', { blobId: await reply.text(), offset: 0, size: 1 });
  tell('didCompleteNetworkResponse', null, false);
}
let requests = 0;
const sendRequest = {
  android: (method, url, id, headers, data) => send(id, method, url, headers, data),
  ios({ method, url, headers, data }, tellId) {
    tellId(++requests);
    send(requests, method, url, Object.entries(headers), data);
  },
};

const files = new Map();
const area = { x: 0, y: 0, width: 360, height: 740, scale: 2, fontScale: 1 };
const insets = { top: 24, right: 0, bottom: 0, left: 0 };

/** The native modules from which the start needs an answer. Null: a released app has none. */
const modules = {
  EXDevLauncher: null,
  NativePerformanceCxx: standIn({ now: () => performance.now() }),
  NativeReactNativeFeatureFlagsCxx: {},
  NativeMicrotasksCxx: { queueMicrotask },
  DeviceInfo: withConstants({ Dimensions: { window: area, screen: area } }),
  RNCSafeAreaContext: withConstants({ initialWindowMetrics: { frame: area, insets } }),
  ExpoApplication: standIn({ nativeApplicationVersion: '8.0.0' }),
  ExpoNetwork: standIn({ getNetworkStateAsync: async () => ({ type: 'WIFI', isConnected: true }) }),
  Networking: standIn({ sendRequest: sendRequest[platform] }),
  FileReaderModule: standIn({ readAsText: async ({ blobId }) => blobId }),
  PlatformLocalStorage: standIn({
    getAllKeys: (done) => done(null, []),
    multiGet: (_, done) => done(null, []),
  }),
  ExponentFileSystem: standIn({
    documentDirectory: 'file:///documents/',
    cacheDirectory: 'file:///cache/',
    bundleDirectory: 'file:///bundle/',
    getFreeDiskStorageAsync: async () => 8e9,
    readAsStringAsync: async (address) => files.get(address),
    writeAsStringAsync: async (address, text) => files.set(address, text),
    moveAsync: async ({ from, to }) => files.set(to, files.get(from)),
  }),
  ExpoSecureStore: standIn({ getValueWithKeyAsync: async () => 'a key' }),
  ExpoCryptoAES: standIn({
    encryptAsync: async (bytes) => ({ combined: async () => Buffer.from(bytes).toString('base64') }),
    decryptAsync: async (bytes) => bytes,
    EncryptionKey: Object.assign(class {}, { import: async () => undefined }),
    SealedData: Object.assign(class {}, { fromCombined: (bytes) => bytes }),
  }),
};
const nativeModules = standIn(modules, standIn);

let drawn = [];
let sendEvent;
const screen = standIn({
  createNode: (_tag, _name, _root, props, handle) => ({ props, handle, children: [] }),
  cloneNodeWithNewChildren: (node, children = []) => ({ ...node, children }),
  cloneNodeWithNewProps: (node, props) => ({ ...node, props: { ...node.props, ...props } }),
  // The children may be missing here: then they come one by one.
  cloneNodeWithNewChildrenAndProps(node, ...changes) {
    const props = { ...node.props, ...changes.pop() };
    return { ...node, props, children: changes.pop() ?? [] };
  },
  appendChild: (node, child) => node.children.push(child),
  createChildSet: () => [],
  appendChildToSet: (set, child) => set.push(child),
  completeRoot: (_, set) => (drawn = set),
  registerEventHandler: (handler) => (sendEvent = handler),
});

const phone = createContext({
  RN$Bridgeless: true,
  RN$handleException: fail,
  RN$registerCallableModule: (name, make) => (callable[name] = make),
  nativeModuleProxy: nativeModules,
  nativeFabricUIManager: screen,
  nativeLoggingHook() {},
  expo: standIn({ modules: nativeModules }),
  HermesInternal: standIn(),
  ...{ TextEncoder, TextDecoder, atob, btoa, setTimeout, clearTimeout, setInterval, clearInterval },
  requestAnimationFrame: (draw) => setTimeout(() => draw(performance.now()), 16),
  cancelAnimationFrame: clearTimeout,
});
// Node's engine has these, that of phones lacks them.
for (const name of [...lacking, 'WebAssembly', 'SharedArrayBuffer', 'Atomics']) runInContext(`delete ${name}`, phone);
runInContext(`Intl = { ${intl.map((name) => `${name}: Intl.${name}`)} }`, phone);
// For the app, an error of the stand-in is an `Error`, too.
Object.setPrototypeOf(Error.prototype, runInContext('Error.prototype', phone));

const nodes = (from = drawn) => from.flatMap((node) => [node, ...nodes(node.children)]);
async function see(testID) {
  while (performance.now() < longestMs) {
    await new Promise((resolve) => setTimeout(resolve, 20));
    const found = nodes().find(({ props }) => props?.testID === testID);
    if (found) return found.handle;
  }
  const texts = nodes().flatMap(({ props }) => props?.text ?? []);
  fail(`It shows no "${testID}", but: ${texts.join(' | ')}`);
}

// If the app keeps the engine busy for ever, nothing but this line is printed.
console.log(`The ${platform} app starts.`);
runInContext(readFileSync(bundle, 'utf8'), phone, { filename: 'app' });
phone.RN$AppRegistry.runApplication('main', { rootTag: 1, initialProps: {}, fabric: true });
sendEvent(await see('username-input'), 'topChange', { text: 'lia' });
sendEvent(await see('password-input'), 'topChange', { text: samplePassword });
sendEvent(await see('login-btn'), 'topClick', {});
await see('student-week');
process.exit();
