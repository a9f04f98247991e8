import { settings } from "../core/support/settings";

/** The local platform has no accounts with the services for calls and video: the client brings stand-ins for them. */
export const isLocalPlatform = (): boolean => ["local", "192"].includes(settings.SERVER_PATH);
