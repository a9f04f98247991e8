import type { ComponentType } from "react";
import { Log } from "../../core/support/Log";
import { useLatest } from "../../core/support/state/useLatest";
import LoadFailed from "./LoadFailed";

// biome-ignore lint/suspicious/noExplicitAny: each part has properties of its own
type Part = ComponentType<any>;
type Load<P extends Part> = () => Promise<{ default: P }>;

/**
 * For `lazy`: a part whose code can't be fetched would take the whole client down, and could never be fetched again.
 * With this it says so in its place, and is fetched again whenever it is shown or asked to.
 */
export function retriable<P extends Part>(load: Load<P>): Load<P> {
  const standIn = ((props: object) => <Retry load={load} props={props} />) as unknown as P;
  return () =>
    load().catch((failure) => {
      Log.error(failure);
      return { default: standIn };
    });
}

function Retry({ load, props }: { load: Load<Part>; props: object }) {
  const { data, error, loading, retry } = useLatest(load, [load]);
  if (data) return <data.default {...props} />;
  return error && !loading ? <LoadFailed error={error} onRetry={retry} /> : null;
}
