import { Store } from "../state/Store";

class DeviceRoom extends Store<boolean> {
  /** Something couldn't be kept. */
  end(): void {
    if (this.state) this.set(false);
  }
}

/** False from the moment on when the device has no room left: what it didn't take is gone when the client closes. */
export const deviceRoom = new DeviceRoom(true);
