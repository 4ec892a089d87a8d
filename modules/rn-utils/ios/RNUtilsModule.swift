import ExpoModulesCore
import Foundation

public class RNUtilsModule: Module {
  public func definition() -> ModuleDefinition {
    Name("RNUtils")

    OnCreate {
      self.leaveFetchedOutOfBackups()
    }
    // The app makes these folders when it first needs them, and some anew.
    OnAppEntersBackground {
      self.leaveFetchedOutOfBackups()
    }

    Constant("isChromebook") {
      false
    }

    // In ms. It goes on while the device sleeps and ignores changes of the date.
    AsyncFunction("getMonotonicClockTime") { () -> Double in
      Double(clock_gettime_nsec_np(CLOCK_MONOTONIC)) / 1_000_000
    }
  }

  // The folders of src/offline/bundleFolders.ts, src/store/persistence/storages.ts and src/offline/httpCache.ts. Apple
  // refuses apps that fill backups with what can be fetched again, and pupils' names do not belong into a teacher's iCloud.
  private func leaveFetchedOutOfBackups() {
    var values = URLResourceValues()
    values.isExcludedFromBackup = true
    for name in ["contentData", "fetched", "httpcache"] {
      var folder = appContext?.config.documentDirectory?.appendingPathComponent(name)
      // It fails for a folder that is not there yet.
      try? folder?.setResourceValues(values)
    }
  }
}
