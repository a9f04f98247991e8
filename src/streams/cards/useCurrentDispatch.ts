import { useSyncExternalStore } from "react";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";

/** The dispatch as it is known on this device by now, with the author's unsent changes. */
export const useCurrentDispatch = (dispatch: Dispatch): Dispatch =>
  useSyncExternalStore(LocalDispatches.listen, () => LocalDispatches.current(dispatch));
