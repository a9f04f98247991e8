import { WikiPageView } from "../../ui/embedded";

/** The org's own words to a new member. */
export default function WelcomeStep({ id }: { id: string }) {
  return (
    <section className="wizard-form">
      <WikiPageView id={id} scroll={false} />
    </section>
  );
}
