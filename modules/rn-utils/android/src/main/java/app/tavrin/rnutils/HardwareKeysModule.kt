package app.tavrin.rnutils

import android.view.KeyEvent
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

private const val ON_RELEASED = "onReleased"

class HardwareKeysModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("HardwareKeys")

    Events(ON_RELEASED)

    Constant("codes") {
      mapOf(
        "esc" to KeyEvent.KEYCODE_ESCAPE,
        "left" to KeyEvent.KEYCODE_DPAD_LEFT,
        "up" to KeyEvent.KEYCODE_DPAD_UP,
        "right" to KeyEvent.KEYCODE_DPAD_RIGHT,
        "down" to KeyEvent.KEYCODE_DPAD_DOWN
      )
    }

    OnStartObserving(ON_RELEASED) {
      observer = this@HardwareKeysModule
    }

    OnStopObserving(ON_RELEASED) {
      stopObserving()
    }

    OnDestroy {
      stopObserving()
    }
  }

  // After a reload the new module may already observe when the old one is destroyed.
  private fun stopObserving() {
    if (observer === this) observer = null
  }

  companion object {
    @Volatile
    private var observer: HardwareKeysModule? = null

    fun tellReleased(code: Int) {
      observer?.sendEvent(ON_RELEASED, mapOf("code" to code))
    }
  }
}
