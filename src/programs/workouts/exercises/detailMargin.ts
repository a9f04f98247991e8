import { Platform } from "../../../core/support/Platform";

/** What surrounds a dialog's content, in px. */
export const detailMargin = (): number => (Platform.isMobile ? 65 : 180);
