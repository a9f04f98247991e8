import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchAdminDeleteModel } from "../../dispatch/service/DispatchAdminDeleteModel";
import { DispatchService } from "../../dispatch/service/DispatchService";
import { FollowingCache } from "../../people/users/FollowingCache";
import { DispatchDisplayAction } from "../cards/DispatchDisplayAction";
import type { DispatchMenuAction } from "./DispatchDisplayRules";

/** What the screen around the menu does itself. */
type ShownAction = Exclude<DispatchMenuAction, "follow" | "unFollow" | "destroy" | "adminDestroy">;

type Surroundings = {
  /** Asked before something is deleted. */
  question: string;
  show?: (action: ShownAction, id?: string) => void;
};

/** Does what a menu entry of a dispatch says. False: the person thought better of it. */
export function runMenuAction(
  action: DispatchMenuAction,
  dispatch: Dispatch,
  { question, show }: Surroundings,
): boolean {
  const { id, userId, linkedId } = dispatch;
  switch (action) {
    case "follow":
    case "unFollow":
      if (userId) void FollowingCache.Instance.follow(userId, action === "follow");
      return true;
    case "destroy":
    case "adminDestroy":
      if (!id || !window.confirm(question)) return false;
      if (action === "destroy") DispatchService.Instance.deleteDispatch(id, linkedId);
      else DispatchAdminDeleteModel.Instance.delete({ id, linkedId });
      show?.(DispatchDisplayAction.Delete);
      return true;
    case "linked-open":
    case "linked-edit":
      show?.(action, linkedId ?? undefined);
      return true;
    default:
      show?.(action);
      return true;
  }
}
