import LaterPart from "../../ui/later/LaterPart";

export default function DropletScreen({ id }: { id?: string }) {
  return id ? <LaterPart key={id} name="This table" /> : null;
}
