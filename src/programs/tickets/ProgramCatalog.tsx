import LaterPart from "../../ui/later/LaterPart";

export default function ProgramCatalog(_: { userId: string }) {
  return <LaterPart name="The catalog" />;
}
