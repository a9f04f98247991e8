import DashboardPageScreen from "../../streams/calendar/DashboardPageScreen";

/** A page that the org uses as its dashboard, for the signed-in person. */
export default function DashboardScreen({ id }: { id?: string }) {
  return <DashboardPageScreen key={id} id={id} />;
}
