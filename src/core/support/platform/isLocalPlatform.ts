import { settings } from "./settings";

/** The local platform has no accounts with the services for calls, video and purchases: the client brings stand-ins for them. */
export const isLocalPlatform = (): boolean => ["local", "192"].includes(settings.SERVER_PATH);
