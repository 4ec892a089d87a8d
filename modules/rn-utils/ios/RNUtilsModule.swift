import ExpoModulesCore
import Foundation

public class RNUtilsModule: Module {
  public func definition() -> ModuleDefinition {
    Name("RNUtils")

    OnCreate {
      self.leaveChaptersOutOfBackups()
    }

    Constant("isChromebook") {
      false
    }

    // In ms. It goes on while the device sleeps and ignores changes of the date.
    AsyncFunction("getMonotonicClockTime") { () -> Double in
      Double(clock_gettime_nsec_np(CLOCK_MONOTONIC)) / 1_000_000
    }
  }

  // The folder of src/offline/bundleFolders.ts. Apple refuses apps that fill backups with what can be fetched again.
  private func leaveChaptersOutOfBackups() {
    guard var folder = appContext?.config.documentDirectory?.appendingPathComponent("contentData") else {
      return
    }
    var values = URLResourceValues()
    values.isExcludedFromBackup = true
    // It fails while there are no chapters.
    try? folder.setResourceValues(values)
  }
}
