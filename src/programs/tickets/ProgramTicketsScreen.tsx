import LaterPart from "../../ui/later/LaterPart";

export default function ProgramTicketsScreen(_: { userId: string }) {
  return <LaterPart name="Your list of programs" />;
}
