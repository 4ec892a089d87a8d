package app.tavrin.rnutils

import android.app.Activity
import android.content.Context
import android.content.Intent
import android.os.Bundle
import android.view.KeyEvent
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactActivityHandler
import expo.modules.core.interfaces.ReactActivityLifecycleListener

/** What only the activity hears: the keys which no view has used, and the links that open the app. */
class RNUtilsPackage : Package {
  override fun createReactActivityHandlers(activityContext: Context): List<ReactActivityHandler> =
    listOf(object : ReactActivityHandler {
      override fun onKeyUp(keyCode: Int, event: KeyEvent): Boolean {
        HardwareKeysModule.tellReleased(keyCode)
        return false
      }
    })

  override fun createReactActivityLifecycleListeners(activityContext: Context): List<ReactActivityLifecycleListener> =
    listOf(object : ReactActivityLifecycleListener {
      // From the list of recent apps, Android opens the app once more by the link that had opened it long ago.
      override fun onCreate(activity: Activity, savedInstanceState: Bundle?) {
        val isOld = (activity.intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
        if (isOld) activity.intent = Intent(activity.intent).setData(null)
      }

      // An app that Android had ended starts again with its first intent. The toolkit looks for the link in that one.
      override fun onNewIntent(intent: Intent?): Boolean {
        if (intent != null) (activityContext as? Activity)?.intent = intent
        return false
      }
    })
}
