import { AppContext } from "../../core/server/AppContext";
import { historySteps } from "../../core/support/platform/historySteps";
import { useLeaveTo } from "./useLeaveTo";

/** Goes back to where a screen was opened from; one that was opened by its address leads to `start`, or the start page. */
export const useLeaveScreen = (start = `/${AppContext.orgId}/start`): (() => void) =>
  useLeaveTo(historySteps.from ?? start);
