package app.tavrin.rnutils

import android.content.Context
import android.view.KeyEvent
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactActivityHandler

/** The activity is the only place that hears the keys which no view has used. */
class RNUtilsPackage : Package {
  override fun createReactActivityHandlers(activityContext: Context): List<ReactActivityHandler> =
    listOf(object : ReactActivityHandler {
      override fun onKeyUp(keyCode: Int, event: KeyEvent): Boolean {
        HardwareKeysModule.tellReleased(keyCode)
        return false
      }
    })
}
