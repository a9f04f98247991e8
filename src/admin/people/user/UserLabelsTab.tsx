/*
 * Shows the labels of the viewed person, passing on only the id.
 */
import UserLabelMembership from "../../../people/profile/UserLabelMembership";
import type { AdminTabProps } from "../../frame/AdminTabProps";

export default function UserLabelsTab({ view }: AdminTabProps) {
  return <UserLabelMembership id={view.id} />;
}
