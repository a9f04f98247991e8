import LaterPart from "../ui/later/LaterPart";

type LayoutPageProps = { id?: string; context?: string; date?: Date; scroll?: boolean };
type DialogProps = { opts?: object; open: boolean; close: () => void };

// What the shell shows of parts that this version lacks. Building one replaces its line by a lazy import.
export const DispatchEditor = (_: DialogProps) => <LaterPart name="The editor" />;
export const DropletsTab = (_: { view: { id: string } }) => <LaterPart name="This table" />;
export const LayoutPage = (_: LayoutPageProps) => <LaterPart name="This page" />;
export const ManagedLayoutDialog = (_: DialogProps) => <LaterPart name="This form" />;
export const ProgramCatalog = (_: { userId: string }) => <LaterPart name="The catalog" />;
export const ProgramTicketsScreen = (_: { userId: string }) => <LaterPart name="Your list of programs" />;
export const WorkflowInbox = (_: { opts?: object }) => <LaterPart name="The inbox" />;
