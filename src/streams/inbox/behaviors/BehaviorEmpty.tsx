import { useEffect } from "react";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import { notices } from "../../../ui/notices/notices";
import type { InboxBehaviorProps } from "./InboxBehaviorHost";

/** The step names a behaviour that it doesn't hold, or one of a kind that is none. */
export default function BehaviorEmpty({ info, complete }: InboxBehaviorProps) {
  // What happens by itself may also be the server's to do.
  const isChosen = info.behavior?.behavior !== "automatic";
  const end = useStableCallback(complete);
  useEffect(() => {
    if (isChosen) {
      notices.show({
        id: "inbox.no-behavior",
        defaultMessage: "This choice is not set up correctly. Please tell your admins.",
      });
    }
    end(false);
  }, [isChosen, end]);
  return null;
}
