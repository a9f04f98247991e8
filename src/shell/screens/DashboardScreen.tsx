import { LayoutPage } from "../../ui/embedded";

/** A page that the org uses as its dashboard, for the signed-in person. */
export default function DashboardScreen({ id }: { id?: string }) {
  return <LayoutPage key={id} id={id} scroll />;
}
