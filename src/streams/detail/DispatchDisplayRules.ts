import { AppContext } from "../../core/server/AppContext";
import { dayjs } from "../../core/support/dates/dates";
import { LanguageDateFormats } from "../../core/support/dates/LanguageDateFormats";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { localDay } from "../../dispatch/record/localDay";
import type { TrackerOptions } from "../../dispatch/trackers/TrackerOptions";
import { FollowingCache } from "../../people/users/FollowingCache";
import { DispatchDisplayAction } from "../cards/DispatchDisplayAction";
import { timeAgo } from "./timeAgo";

export type DispatchMenuAction =
  | DispatchDisplayAction
  | "follow"
  | "unFollow"
  | "destroy"
  | "adminDestroy"
  | "participants"
  | "localInfo"
  | "localView";

type DispatchActionEntry = {
  action: DispatchMenuAction;
  /** Default text of the message `id`; by itself where the org wrote the text. */
  title: string;
  id?: string;
  /** Icon classes. */
  icon: string;
  available: boolean;
};

/** Entries that only the opened dispatch can follow. */
const localActions: readonly DispatchMenuAction[] = ["localInfo", "localView"];

/** What everybody may do with a dispatch, and how its date reads. */
export const DispatchDisplayRules = {
  /** An entry without a tracker, or one whose tracker isn't known yet, is changed by admins alone. */
  mayEdit(dispatch: Dispatch, options?: TrackerOptions): boolean {
    if (!options) return false;
    const { author = true, user = false } = options.edit ?? {};
    const me = AppContext.userId;
    return (author && dispatch.authorId === me) || (user && dispatch.userId === me);
  },

  getDispatchActions(dispatch: Dispatch, skipLocal = false, options?: TrackerOptions): DispatchActionEntry[] {
    const { isAdmin, userId: me } = AppContext;
    const mayEdit = DispatchDisplayRules.mayEdit(dispatch, options);
    const isOwn = mayEdit && dispatch.authorId === me;
    const isOthers = Boolean(dispatch.userId) && dispatch.userId !== me;
    const follows = FollowingCache.Instance.isFollowing(dispatch.userId);
    const { action: linked, message } = options?.linkedDispatch ?? {};
    const opensLinked = linked === "open" || linked === "edit";

    const entry = (
      action: DispatchMenuAction,
      id: string | undefined,
      title: string,
      icon: string,
      available: boolean,
    ): DispatchActionEntry => ({ action, id, title, icon: `fal fa-${icon} fa-fw`, available });
    const entries = [
      entry("profile", "dispatch.edit.profile", "Profile", "user", Boolean(dispatch.userId)),
      entry("follow", "dispatch.edit.follow", "Follow", "user-plus", isOthers && !follows),
      entry("unFollow", "dispatch.edit.unFollow", "Stop following", "user-minus", isOthers && follows),
      entry("edit", "dispatch.edit.editEntry", "Edit", "edit", mayEdit),
      entry(
        linked === "edit" ? DispatchDisplayAction.LinkedEdit : DispatchDisplayAction.LinkedOpen,
        message ? undefined : `dispatch.linked.${linked}`,
        message || (linked === "edit" ? "Edit linked dispatch" : "Open linked dispatch"),
        "link",
        Boolean(dispatch.linkedId) && opensLinked,
      ),
      entry("destroy", "dispatch.edit.delete", "Delete", "trash", isOwn),
      entry("localInfo", "dispatch.edit.moreInfo", "More info", "info-circle", isOwn),
      // What admins may do beyond that stands out.
      entry(
        "localInfo",
        "dispatch.edit.moreInfo",
        "More info",
        "info-circle text-danger",
        isAdmin && !mayEdit,
      ),
      entry("edit", "dispatch.edit.editAdmin", "Edit", "edit text-danger", isAdmin && !mayEdit),
      entry(
        "participants",
        "dispatch.edit.participants",
        "Participants",
        "user-friends text-danger",
        isAdmin,
      ),
      entry("clone", "dispatch.edit.cloneAdmin", "Clone", "clone text-danger", isAdmin),
      entry("adminDestroy", "dispatch.edit.deleteAdmin", "Delete", "trash text-danger", isAdmin && !isOwn),
      entry("localView", "dispatch.edit.viewAdmin", "View data", "search text-danger", isAdmin),
    ];
    return entries.filter(
      ({ action, available }) => available && !(skipLocal && localActions.includes(action)),
    );
  },

  /** Fresh entries tell how long ago, later ones their day; one written for another day tells that day. */
  getDateDisplay(dispatch?: Dispatch | null): string | undefined {
    if (!dispatch) return undefined;
    const when = dayjs(localDay(dispatch));
    const written = dayjs(dispatch.createdAt ?? undefined);
    const age = Math.abs(dayjs().diff(written, "day"));
    const isForAnotherDay = !when.isSame(written, "day") && Math.abs(when.diff(written, "hour")) > 40;
    if (isForAnotherDay) return DispatchDisplayRules.asDate(dispatch);
    if (age < 5) return DispatchDisplayRules.friendlyDate(dispatch);
    return age < 90 ? DispatchDisplayRules.sinceDate(dispatch) : DispatchDisplayRules.asDate(dispatch);
  },

  asDate: (dispatch?: Dispatch | null): string | undefined =>
    dispatch ? dayjs(localDay(dispatch)).format("ll") : undefined,

  friendlyDate: ({ updatedAt }: Dispatch): string => timeAgo(updatedAt),

  sinceDate: (dispatch: Dispatch): string =>
    dayjs(localDay(dispatch)).format(LanguageDateFormats.formatForLang("day")),
};
