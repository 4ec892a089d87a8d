package app.tavrin.rnutils

import android.os.SystemClock
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.io.FileOutputStream

class RNUtilsModule : Module() {
  override fun definition() = ModuleDefinition {
    Name("RNUtils")

    Constant("isChromebook") {
      val context = appContext.reactContext ?: throw Exceptions.ReactContextLost()
      context.packageManager.hasSystemFeature("org.chromium.arc")
    }

    // In ms. It goes on while the device sleeps and ignores changes of the date.
    AsyncFunction("getMonotonicClockTime") {
      SystemClock.elapsedRealtime().toDouble()
    }

    // Android writes a file some time after it was closed. Replaced before that, an old text is gone when the battery dies.
    AsyncFunction("syncFile") { path: String ->
      FileOutputStream(path, true).use { it.fd.sync() }
    }
  }
}
