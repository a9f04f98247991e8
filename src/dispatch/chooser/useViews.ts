import { useEffect, useState } from "react";
import { programQuery } from "../../core/programs/programQuery";
import { SessionService } from "../../core/server/SessionService";
import { Log } from "../../core/support/Log";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { programView, type View, viewsOf } from "./programViews";
import type { ViewChooserEntry } from "./ViewChooserEntry";

/** The views to choose from, made of the first entries that the owner has. Only a sheet has room for queried programs. */
export function useViews(ls: readonly ViewChooserEntry[] | null | undefined, isSheet: boolean) {
  const [views, setViews] = useState<View[]>();
  if (!views && ls?.length) {
    const made = viewsOf(ls, SessionService.Instance.getPrograms());
    setViews(
      made.map((view) => (isSheet && view.kind === "query-program" ? { ...view, state: "pending" } : view)),
    );
  }

  const ask = useStableCallback(async (view: View) => {
    const replace = (next: View[]) =>
      setViews((now) => now?.flatMap((other) => (other.id === view.id ? next : [other])));
    replace([{ ...view, state: "pending" }]);
    try {
      const { data } = await programQuery(view.list ?? "");
      replace((data?.programQuery?.entries ?? []).map((program) => programView(view, program)));
    } catch (failure) {
      Log.error((failure as Error).message);
      replace([{ ...view, state: "error" }]);
    }
  });

  const isMade = views !== undefined;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each view asks once, and again when somebody wants it to
  useEffect(() => {
    for (const view of views ?? []) if (view.state === "pending") ask(view);
  }, [isMade]);

  return { views, ask };
}
