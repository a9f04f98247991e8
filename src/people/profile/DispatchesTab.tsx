import { lazy, Suspense, useState } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import Empty from "../../ui/components/Empty";
import FaIcon from "../../ui/components/FaIcon";
import { IconColorTable } from "../../ui/components/IconColorTable";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import LongList from "../../ui/components/LongList";
import { retriable } from "../../ui/components/retriable";
import { ofUser } from "./ofUser";
import type { TabContentProps } from "./TabContentProps";
import { useAttempts } from "./useAttempts";

const DispatchSourceHOC = lazy(retriable(() => import("../../dispatch/service/DispatchSourceHOC")));

const mostShown = 100;

/** The dispatches of a query, a line each. */
export default function DispatchesTab({ margin, id, options }: TabContentProps<{ query?: string }>) {
  const [dispatches, setDispatches] = useState<Dispatch[]>();
  const { attempt, hasFailed, fail, retry } = useAttempts();
  if (!options.query) return null;

  const query = ofUser(options.query, id);
  return (
    <div className="profile-dispatches" style={{ height: margin }}>
      <Suspense>
        <DispatchSourceHOC
          key={attempt}
          query={query}
          id={query}
          limit={mostShown}
          onData={setDispatches}
          onFailure={fail}
        />
      </Suspense>
      {!dispatches && (hasFailed ? <LoadFailed onRetry={retry} /> : <ListSkeleton />)}
      {dispatches?.length === 0 && (
        <Empty
          icon="stream"
          title={<FormattedMessage id="profile.no-dispatches" defaultMessage="Nothing posted yet." />}
        />
      )}
      {dispatches && dispatches.length > 0 && (
        <LongList items={dispatches} renderItem={(dispatch) => <DispatchRow dispatch={dispatch} />} />
      )}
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
