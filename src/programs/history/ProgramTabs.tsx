import { Tab, Tabs } from "@mui/material";
import type { ComponentType } from "react";
import { FormattedMessage } from "react-intl";
import type { ProgramMeta } from "../../core/programs/programDays";
import { useAppContext } from "../../core/server/useSession";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { useDispatches } from "../../dispatch/service/useDispatches";
import IncompleteNote, { type IncompleteNoteProps } from "../../ui/loading/IncompleteNote";
import type { MemberProgram } from "../services/useProgramList";
import ProgramActivityTab from "./ProgramActivityTab";
import ProgramClanTab from "./ProgramClanTab";
import ProgramContentTab from "./ProgramContentTab";
import ProgramLessonsTab from "./ProgramLessonsTab";
import ProgramPhotosTab from "./ProgramPhotosTab";
import ProgramStats from "./ProgramStats";
import type { OpenedProgram } from "./useOpenedProgram";

export type ProgramTabProps = {
  program: MemberProgram;
  userId: string;
  meta: ProgramMeta;
  /** The program's dispatches; missing while they aren't known. */
  ls?: readonly Dispatch[];
  state: IncompleteNoteProps;
  /** A tab's height, as a style length. */
  margin: string;
  opened: OpenedProgram;
};

const tabs = {
  stats: { id: "programs.tab.stats", text: "Stats", Content: ProgramStats },
  photos: { id: "programs.tab.photos", text: "Photos", Content: ProgramPhotosTab },
  content: { id: "programs.tab.content", text: "Content", Content: ProgramContentTab },
  lessons: { id: "programs.tab.lessons", text: "Lessons", Content: ProgramLessonsTab },
  clan: { id: "programs.tab.clan", text: "Clan", Content: ProgramClanTab },
  posts: { id: "programs.tab.activity", text: "Activity", Content: ProgramActivityTab },
} satisfies Record<string, { id: string; text: string; Content: ComponentType<ProgramTabProps> }>;

type TabName = keyof typeof tabs;

const ownTabs: TabName[] = ["stats", "photos", "content", "lessons", "clan", "posts"];
const othersTabs: TabName[] = ["stats", "posts", "clan"];

type ProgramTabsProps = Omit<ProgramTabProps, "userId" | "ls" | "state"> & { userId?: string };

export default function ProgramTabs(props: ProgramTabsProps) {
  const { userId: ownId } = useAppContext();
  const { program, userId = ownId, opened } = props;
  const isOwn = userId === ownId;
  const names = isOwn ? ownTabs : othersTabs;
  const shown = names.find((name) => name === opened.tab) ?? "stats";
  const span = `from ${program.startDate} to +${program.duration} days`;
  const { data: ls, ...state } = useDispatches({ query: isOwn ? `current user ${span}` : undefined });
  const { Content } = tabs[shown];
  return (
    <>
      <Tabs
        variant="scrollable"
        allowScrollButtonsMobile
        value={shown}
        onChange={(_, name: TabName) => opened.showTab(name)}
      >
        {names.map((name) => (
          <Tab
            key={name}
            value={name}
            label={<FormattedMessage id={tabs[name].id} defaultMessage={tabs[name].text} />}
          />
        ))}
      </Tabs>
      {shown === "stats" && <IncompleteNote {...state} />}
      <Content {...props} userId={userId} ls={ls} state={state} />
    </>
  );
}
