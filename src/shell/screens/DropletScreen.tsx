import DropletsTab from "../../pages/droplets/DropletsTab";

export default function DropletScreen({ id }: { id?: string }) {
  return id ? <DropletsTab view={{ id }} /> : null;
}
