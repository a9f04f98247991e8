import LaterPart from "../../ui/later/LaterPart";

export default function ProgramHistory(_: { userId: string; asDialog?: boolean }) {
  return <LaterPart name="The list of programs" />;
}
