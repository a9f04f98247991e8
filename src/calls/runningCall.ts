import { Store } from "../core/support/state/Store";
import type { CallState } from "./phone/CallStateMachine";

/** The telephone call of this device, for those who need nothing else of its telephone. */
export const runningCall = new Store<{ status: CallState; number: string }>({ status: "idle", number: "" });
