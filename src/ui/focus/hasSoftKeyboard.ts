import { Platform } from "../../core/support/platform/Platform";

/** Whoever goes into a text here gets a keyboard over the page, and over what they may have come to read. */
export const hasSoftKeyboard = () => Platform.isMobile || Boolean(matchMedia?.("(pointer: coarse)").matches);
