import { type ComponentType, Suspense, useState } from "react";
import TabBar from "../../../ui/layout/TabBar";
import ListSkeleton from "../../../ui/loading/ListSkeleton";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import "./activity.css";

type InnerTab = {
  value: string;
  /** Message id and English text. */
  id: string;
  text: string;
  Part: ComponentType<{ userId: string }>;
};

/** Tabs within a person's tab. The first one is open at first. */
export default function InnerTabs({ tabs, view }: { tabs: readonly InnerTab[] } & AdminTabProps) {
  const [value, setValue] = useState(tabs[0]!.value);
  const { Part } = tabs.find((tab) => tab.value === value)!;
  return (
    <div className="inner-tabs">
      <TabBar tabs={tabs} value={value} onChange={setValue} />
      <div className="inner-tab">
        <Suspense fallback={<ListSkeleton shape="line" />}>
          <Part userId={view.id} />
        </Suspense>
      </div>
    </div>
  );
}
