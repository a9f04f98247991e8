import { DropletsTab } from "../laterParts";

export default function DropletScreen({ id }: { id?: string }) {
  return id ? <DropletsTab key={id} view={{ id }} /> : null;
}
