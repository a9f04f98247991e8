import { useEffect } from "react";
import { useLatest } from "../../core/support/state/useLatest";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import LoadFailed from "../../ui/loading/LoadFailed";
import { loadTracker } from "../loadTracker";
import type { Dispatch } from "../record/Dispatch";
import type { Tracker } from "../trackers/Tracker";
import TrackerValues from "./TrackerValues";

type TrackerValuesViewProps = {
  dispatch: Dispatch;
  /** Called when there is nothing more to wait for, also when the tracker can't be had. */
  ready?: () => void;
  onTracker?: (tracker: Tracker) => void;
};

/** The values of a tracker entry; nothing for a plain post. */
export default function TrackerValuesView({ dispatch, ready, onTracker }: TrackerValuesViewProps) {
  const { trackerId } = dispatch;
  const {
    data: tracker,
    error,
    loading,
    retry,
  } = useLatest(() => (trackerId ? loadTracker(trackerId) : undefined), [trackerId]);
  const announce = useStableCallback((loaded?: Tracker) => {
    ready?.();
    if (loaded) onTracker?.(loaded);
  });

  useEffect(() => {
    if (!loading) announce(tracker);
  }, [loading, tracker, announce]);

  if (!tracker) return error ? <LoadFailed error={error} onRetry={retry} /> : null;
  return <TrackerValues tracker={tracker} dispatch={dispatch} />;
}
