import type { UserDevicesReply } from "./AdminUserService";

/** A device that a user signed in on. */
export type UserDevice = NonNullable<UserDevicesReply["userDevices"]>[number];
