import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import { WikiPageView } from "../laterParts";

/** The org's own words to a new member. */
export default function WelcomeStep({ id }: { id: string }) {
  return <WikiPageView id={id} margin={LayoutMetrics.standardHeader + 50} />;
}
