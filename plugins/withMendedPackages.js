const { readFileSync, rmSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');
const { withDangerousMod } = require('expo/config-plugins');

/**
 * What ends or stops the app, or keeps photos out of it. Expo 58 and 59 mend it. Of a package that comes with a finished
 * build, the source counts only if package.json names it under `buildFromSource`.
 */
const faults = [
  {
    // On iOS 27.1 the first of these questions ends the app for whoever chose a photo. The second one spares it.
    file: 'expo-image-picker/ios/MediaHandler.swift',
    from: 'itemProvider.canLoadObject(ofClass: PHLivePhoto.self) && options.mediaTypes.contains(.livePhotos)',
    to: 'options.mediaTypes.contains(.livePhotos) && itemProvider.canLoadObject(ofClass: PHLivePhoto.self)',
  },
  {
    // When the phone turns, what runs on this queue waits for the main thread, which may be waiting for the queue.
    file: 'expo-screen-orientation/ios/ScreenOrientationRegistry.swift',
    from: ' queue.async {',
    to: ' DispatchQueue.main.async {',
  },
  {
    // Android opens the app's screen anew in the same run, as when the size of things is changed: the camera and the
    // gallery must not be forgotten with the old one.
    file: 'expo-modules-core/android/src/main/java/expo/modules/kotlin/activityresult/AppContextActivityResultRegistry.kt',
    from: 'if (!launchedKeys.contains(key)) {',
    to: 'if (false) {',
  },
  {
    // A key or a file that a call is given may seem gone while another thread notes down a new one.
    file: 'expo-modules-core/android/src/main/java/expo/modules/kotlin/sharedobjects/SharedObjectRegistry.kt',
    from: 'native = pairs[id.ensureWasNotRelease()]?.first',
    to: 'native = synchronized(this) { pairs[id.ensureWasNotRelease()]?.first }',
  },
  {
    // What came back from the camera to a screen that was gone ends the next start, as Android doesn't know its kind.
    file: 'expo-modules-core/android/src/main/java/expo/modules/kotlin/activityresult/DataPersistor.kt',
    from: 'readBundle(null)',
    to: 'readBundle(DataPersistor::class.java.classLoader)',
  },
  {
    // iPhones end the app at its start over recordings of the screen, which nobody asks for. Version 8.6 mends it.
    file: '@sentry/react-native/ios/RNSentry.mm',
    from: '    [RNSentryReplay postInit];',
    to: '    if (isSessionReplayEnabled) [RNSentryReplay postInit];',
  },
  {
    // Where Android has no camera to give, as on some Chromebooks, opening the scanner of codes would end the app.
    file: 'expo-camera/android/src/main/java/expo/modules/camera/ExpoCameraView.kt',
    from: 'CoroutineScope(Dispatchers.Main)',
    to: 'CoroutineScope(Dispatchers.Main + kotlinx.coroutines.SupervisorJob() + kotlinx.coroutines.CoroutineExceptionHandler { _, _ -> })',
  },
  {
    // Some phones of Samsung and Motorola lack this call, so that any video would end the app. Ours stop with the app.
    file: 'expo-video/android/src/main/java/expo/modules/video/utils/PictureInPictureUtils.kt',
    from: 'paramsBuilder.setAutoEnterEnabled(autoEnterPiP)',
    to: 'if (autoEnterPiP) paramsBuilder.setAutoEnterEnabled(true)',
  },
];

function mend(project) {
  for (const { file, from, to } of faults) {
    const path = join(project.modRequest.projectRoot, 'node_modules', file);
    const source = readFileSync(path, 'utf8');
    if (source.includes(to)) continue;
    if (!source.includes(from)) throw new Error(`${file} has changed: is it still to be mended?`);
    // Other projects may share the file.
    rmSync(path);
    writeFileSync(path, source.replace(from, to));
  }
  return project;
}

module.exports = (config) => withDangerousMod(withDangerousMod(config, ['ios', mend]), ['android', mend]);
module.exports.faults = faults;
