import { followActivityTimes } from '@/actions/followActivityTimes';
import { repeatUnsent, watchUnsent } from '@/actions/writes/repeatUnsent';
import { sendUnsent } from '@/actions/writes/sendUnsent';
import { watchLostWrites } from '@/actions/writes/writeInOrder';
import type { User } from '@/model/models/User';
import { folders } from '@/platform/files/files';
import { type AppStore, configureStore } from '@/store/configureStore';
import { disk } from './pretendStorages';
import { startTick } from './pretendTick';

/** One of a student's devices, with the real store. */
export class TestDevice {
  private constructor(
    public user: User,
    private entries: Map<string, string>,
    public store: AppStore,
  ) {}

  static async open(user: User, entries = new Map<string, string>()) {
    disk.entries = entries;
    const device = new TestDevice(user, entries, await configureStore());
    watchUnsent(device.store);
    followActivityTimes(device.store);
    device.signIn(user);
    return device;
  }

  /**
   * The previous person signs out first, whatever is still unsent. With `isSwitch` nobody signs out: the app changes
   * from one membership to another.
   */
  signIn(user: User, isSwitch = false) {
    if (user !== this.user) {
      this.store.dispatch(sendUnsent());
      this.store.dispatch(isSwitch ? { type: 'SWITCH_MEMBERSHIP_SUCCESS', data: user } : { type: 'LOGOUT_SUCCESS' });
      this.user = user;
    }
    this.store.dispatch({ type: 'SAVE_ACTIVE_SESSION_ID' });
    this.store.dispatch({ type: 'LOGIN_SUCCESS', data: this.user });
    this.store.dispatch(watchLostWrites());
    this.store.dispatch(repeatUnsent());
  }

  /** Starts the app again after its process has died. With `isMoved` its folder moves, as after an update on iOS. */
  async restart({ isMoved = false } = {}) {
    const saved = Array.from(this.entries, ([key, text]) => {
      const earlier = '/var/mobile/earlier/Documents/';
      return [key, isMoved ? text.replaceAll(`${folders.documents}/`, earlier) : text] as const;
    });
    // The old store still runs in the test: it saves into the old `entries`, and this logout ends what it awaits.
    this.store.dispatch({ type: 'LOGOUT_SUCCESS' });
    this.entries = new Map(saved);
    disk.entries = this.entries;
    startTick();
    this.store = await configureStore();
    watchUnsent(this.store);
    followActivityTimes(this.store);
    this.signIn(this.user);
  }
}
