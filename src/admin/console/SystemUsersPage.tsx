import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import UserSearch from "../../people/search/UserSearch";

export default function SystemUsersPage() {
  return (
    <div className="system-users" style={{ height: LayoutMetrics.calcHeight(200) }}>
      <UserSearch />
    </div>
  );
}
