import DropletsTab from "../../pages/droplets/DropletsTab";

export default function DropletScreen({ id }: { id?: string }) {
  if (!id) return null;
  return (
    <div className="droplet-screen">
      <DropletsTab view={{ id }} />
    </div>
  );
}
