import { Platform } from "../../core/support/platform/Platform";

/** The least side of what can be pressed: for a mouse or for a thumb. */
export const targetSize = () => (Platform.isWeb ? 36 : 44);
