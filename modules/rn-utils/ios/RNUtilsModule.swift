import ExpoModulesCore

public class RNUtilsModule: Module {
  public func definition() -> ModuleDefinition {
    Name("RNUtils")

    Constant("isChromebook") {
      false
    }

    // In ms. It goes on while the device sleeps and ignores changes of the date.
    AsyncFunction("getMonotonicClockTime") { () -> Double in
      Double(clock_gettime_nsec_np(CLOCK_MONOTONIC)) / 1_000_000
    }
  }
}
