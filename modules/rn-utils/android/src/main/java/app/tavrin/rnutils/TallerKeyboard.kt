package app.tavrin.rnutils

import android.app.Activity
import android.graphics.Rect
import android.os.Build
import android.view.ViewTreeObserver
import android.view.WindowInsets
import com.facebook.react.ReactApplication
import com.facebook.react.bridge.Arguments

/**
 * Since Android 11, the toolkit tells of a keyboard that comes or goes, but not of one that changes its height: for
 * emojis, or for another field. React Native 0.86 does so again.
 */
class TallerKeyboard(private val activity: Activity) : ViewTreeObserver.OnGlobalLayoutListener {
  /** Null while no keyboard stands. One that floats has none. */
  private var height: Int? = null

  override fun onGlobalLayout() {
    if (Build.VERSION.SDK_INT < Build.VERSION_CODES.R) return
    val window = activity.window.decorView
    val insets = window.rootWindowInsets ?: return
    val keyboard = WindowInsets.Type.ime()
    val now = if (insets.isVisible(keyboard)) insets.getInsets(keyboard).bottom else null
    val before = height
    height = now
    if (before != null && now != null && now != before) tell(Rect().also(window::getWindowVisibleDisplayFrame), now)
  }

  private fun tell(free: Rect, height: Int) {
    val density = activity.resources.displayMetrics.density
    val place = mapOf(
      "screenX" to free.left / density,
      "screenY" to free.bottom / density,
      "width" to free.width() / density,
      "height" to height / density
    )
    val event = mapOf("duration" to 0, "easing" to "keyboard", "endCoordinates" to place)
    val app = activity.application as? ReactApplication
    app?.reactHost?.currentReactContext?.emitDeviceEvent("keyboardDidShow", Arguments.makeNativeMap(event))
  }
}
