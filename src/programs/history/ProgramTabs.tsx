import { Tab, Tabs } from "@mui/material";
import { type ComponentType, useState } from "react";
import type { ProgramMeta } from "../../core/programs/programDays";
import { useAppContext } from "../../core/server/useSession";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import DispatchSourceHOC from "../../dispatch/service/DispatchSourceHOC";
import type { MemberProgram } from "../services/useProgramList";
import ProgramActivityTab from "./ProgramActivityTab";
import ProgramClanTab from "./ProgramClanTab";
import ProgramContentTab from "./ProgramContentTab";
import ProgramLessonsTab from "./ProgramLessonsTab";
import ProgramPhotosTab from "./ProgramPhotosTab";
import ProgramStats from "./ProgramStats";

export type ProgramTabProps = {
  program: MemberProgram;
  userId: string;
  meta: ProgramMeta;
  /** The program's dispatches, once they are there. */
  ls?: readonly Dispatch[];
  /** A tab's height, as a style length. */
  margin: string;
};

const tabs = {
  stats: { title: "Stats", Content: ProgramStats },
  photos: { title: "Photos", Content: ProgramPhotosTab },
  content: { title: "Content", Content: ProgramContentTab },
  lessons: { title: "Lessons", Content: ProgramLessonsTab },
  clan: { title: "Clan", Content: ProgramClanTab },
  posts: { title: "Activity", Content: ProgramActivityTab },
} satisfies Record<string, { title: string; Content: ComponentType<ProgramTabProps> }>;

type TabName = keyof typeof tabs;

const ownTabs: TabName[] = ["stats", "photos", "content", "lessons", "clan", "posts"];
const othersTabs: TabName[] = ["stats", "posts", "clan"];

const mostDispatches = 5000;

export default function ProgramTabs(props: Omit<ProgramTabProps, "userId" | "ls"> & { userId?: string }) {
  const { userId: ownId } = useAppContext();
  const { program, userId = ownId } = props;
  const [shown, setShown] = useState<TabName>("stats");
  const [ls, setLs] = useState<Dispatch[]>();
  const isOwn = userId === ownId;
  const query = `current user from ${program.startDate} to +${program.duration} days`;
  const { Content } = tabs[shown];
  return (
    <>
      {isOwn && <DispatchSourceHOC query={query} id={query} limit={mostDispatches} onData={setLs} />}
      <Tabs
        variant="scrollable"
        allowScrollButtonsMobile
        value={shown}
        onChange={(_, name: TabName) => setShown(name)}
      >
        {(isOwn ? ownTabs : othersTabs).map((name) => (
          <Tab key={name} value={name} label={tabs[name].title} />
        ))}
      </Tabs>
      <Content {...props} userId={userId} ls={ls} />
    </>
  );
}
