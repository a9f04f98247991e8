import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates";
import { ofUser } from "../../people/profile/ofUser";
import type { TabContentProps } from "../../people/profile/TabContentProps";
import Empty from "../../ui/components/Empty";
import FaIcon from "../../ui/components/FaIcon";
import { IconColorTable } from "../../ui/components/IconColorTable";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LongList from "../../ui/components/LongList";
import WhenLoaded from "../../ui/components/WhenLoaded";
import type { Dispatch } from "../record/Dispatch";
import { useDispatches } from "../service/useDispatches";

const mostShown = 100;

/** The dispatches of a query, a line each. */
export default function DispatchesTab({ margin, id, options }: TabContentProps<{ query?: string }>) {
  const { query } = options;
  const latest = useDispatches({ query: query && ofUser(query, id), limit: mostShown });
  if (!query) return null;
  return (
    <div className="profile-dispatches" style={{ height: margin }}>
      <WhenLoaded of={latest} skeleton={<ListSkeleton />}>
        {(dispatches) =>
          dispatches.length === 0 ? (
            <Empty
              icon="stream"
              title={<FormattedMessage id="profile.no-dispatches" defaultMessage="Nothing posted yet." />}
            />
          ) : (
            <LongList items={dispatches} renderItem={(dispatch) => <DispatchRow dispatch={dispatch} />} />
          )
        }
      </WhenLoaded>
    </div>
  );
}

function DispatchRow({ dispatch }: { dispatch: Dispatch }) {
  const { icon, trackerName, displayName, header, materializedDisplay, body, when } = dispatch;
  return (
    <div className="profile-dispatch">
      <FaIcon icon={IconColorTable.iconClass(icon || "comment-alt") ?? ""} />
      <div className="profile-dispatch-lines">
        <div dir="auto">
          <strong>{trackerName || header || displayName}</strong>
        </div>
        <div className="text-muted" dir="auto">
          {materializedDisplay || body}
        </div>
      </div>
      <time dateTime={when}>{dayjs(when).format("ll")}</time>
    </div>
  );
}
