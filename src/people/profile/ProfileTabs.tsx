import { Tab, Tabs } from "@mui/material";
import { Suspense, useMemo, useState } from "react";
import { OrgConfig } from "../../core/org/OrgConfig";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import { useFoundPlace, useToldPlace } from "../../ui/layout/usePlaceHere";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import PartBoundary from "../../ui/loading/PartBoundary";
import type { UserRecord } from "../users/UserRecord";
import { type ProfileTabKind, profileTabKinds } from "./profileTabKinds";
import type { TabContentProps } from "./TabContentProps";
import { type VisibleTab, visibleTabs } from "./visibleTabs";
import "./tabs.css";

type ProfileTabsProps = {
  id: string;
  /** Nothing shows without it: the user's groups select the tabs. */
  user?: UserRecord;
  /** Height in px that the host needs around the tabs. */
  margin?: number;
  /** Called when somebody has changed the profile in one of its tabs. */
  onEdit?: () => void;
};

const ignore = () => {};

/** The lower half of a profile: what the org shows of its members. */
export default function ProfileTabs({ user, ...props }: ProfileTabsProps) {
  const groups = user?.groups;
  // What was known of them at first can name a group that they have left. An admin's changes wait for the next visit.
  const group = useMemo(() => OrgConfig.pathFromGroup(OrgConfig.getConfig("profile"), groups), [groups]);
  if (!user) return null;
  return <TabbedContent key={`${props.id} ${group}`} {...props} user={user} />;
}

function TabbedContent(props: ProfileTabsProps & { user: UserRecord }) {
  const { id, user, margin, onEdit = ignore } = props;
  // Tabs that come or go while somebody reads them would only confuse.
  const [tabs] = useState(() => visibleTabs(OrgConfig.profileConfig(user.groups), id));
  const name = `profile tab ${id}`;
  const [index, setIndex] = useState(useFoundPlace<number>(name) ?? tabs[0]?.index);
  useToldPlace(name, () => index);
  // Somebody who changed groups meanwhile can have other tabs.
  const selected = tabs.find((tab) => tab.index === index) ?? tabs[0];
  const height = LayoutMetrics.atLeastAnEntry(
    Platform.isWeb
      ? LayoutMetrics.calcHeightFromView(80, [margin || 250])
      : LayoutMetrics.calcHeight(margin || 240),
  );
  return (
    <>
      <Tabs
        value={selected?.index ?? false}
        onChange={(_event, chosen) => setIndex(chosen)}
        variant="scrollable"
        scrollButtons
        allowScrollButtonsMobile
        textColor="primary"
        indicatorColor="primary"
        className="profile-tabs"
      >
        {tabs.map(({ index, title, show }) => (
          <Tab
            key={index}
            value={index}
            label={title}
            sx={show?.includes("admin") ? { color: "error.main" } : undefined}
          />
        ))}
      </Tabs>
      <div
        className="profile-tab-content"
        role="tabpanel"
        aria-label={selected?.title}
        style={{ minHeight: height }}
      >
        {selected && (
          <PartBoundary key={selected.index} name={selected.title}>
            <Suspense fallback={<ListSkeleton shape="line" rows={4} />}>
              <TabContent tab={selected} id={id} margin={height} onEdit={onEdit} />
            </Suspense>
          </PartBoundary>
        )}
      </div>
    </>
  );
}

function TabContent({ tab, ...props }: Omit<TabContentProps, "options"> & { tab: VisibleTab }) {
  const kind = tab.display ?? "";
  if (!Object.hasOwn(profileTabKinds, kind)) return null;
  const Content = profileTabKinds[kind as ProfileTabKind];
  return <Content {...props} options={tab.options ?? {}} />;
}
