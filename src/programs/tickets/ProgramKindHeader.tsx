import { FormattedMessage } from "react-intl";
import { ProgramIcons } from "../../core/programs/ProgramIcons";
import "./tickets.css";

type ProgramKindHeaderProps = {
  handle?: string | null;
  name?: string | null;
  /** Days. */
  duration?: number | null;
};

export default function ProgramKindHeader({ handle, name, duration }: ProgramKindHeaderProps) {
  const icon = ProgramIcons.iconFromProgram(handle);
  return (
    <div className="program-kind">
      {icon && <img src={icon} alt="stats" width={32} height={32} />}
      <h3>
        <bdi>{name}</bdi>
      </h3>
      {duration ? (
        <small className="text-muted">
          <FormattedMessage
            id="dateSpan.d"
            defaultMessage="{count, plural, one {# day} other {# days}}"
            values={{ count: duration }}
          />
        </small>
      ) : null}
    </div>
  );
}
