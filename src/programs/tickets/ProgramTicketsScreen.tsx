/*
 * Frames a member's programs with a way back and a heading, and leaves the rest to the panel. The
 * panel gets userId only as its key, so another member mounts a fresh panel.
 */
import { FormattedMessage } from "react-intl";
import BackCloseButton from "../../ui/buttons/BackCloseButton";
import { classNames } from "../../ui/layout/classNames";
import ProgramTicketsPanel from "./ProgramTicketsPanel";
import "./tickets.css";

type ProgramTicketsScreenProps = { userId: string; onBack?: () => void; className?: string };

export default function ProgramTicketsScreen({ userId, onBack, className }: ProgramTicketsScreenProps) {
  return (
    <section className={classNames("program-panel", className)}>
      <BackCloseButton onBack={onBack} />
      <h1>
        <FormattedMessage id="program.enrolled" defaultMessage="Enrolled" />
      </h1>
      <ProgramTicketsPanel key={userId} />
    </section>
  );
}
