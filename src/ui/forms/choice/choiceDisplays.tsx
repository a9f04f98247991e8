import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import FaIcon from "../../icons/FaIcon";
import type { FieldValueDisplayProps } from "../FieldKindRecord";
import { LanguageList } from "../LanguageList";
import { asText } from "../text/asText";

export const LanguageDisplay = ({ value }: FieldValueDisplayProps) => (
  <>{value ? LanguageList.languages()[asText(value)] : "---"}</>
);

export const StatusDisplay = ({ value }: FieldValueDisplayProps) => (
  <Status
    isActive={value === "active"}
    otherwise={<FormattedMessage id="admin.dashboard.retired" defaultMessage="Retired" />}
  />
);

export const EntityStatusDisplay = ({ value }: FieldValueDisplayProps) => (
  <Status
    isActive={value === "active"}
    otherwise={<FormattedMessage id="status.disabled" defaultMessage="Disabled" />}
  />
);

function Status({ isActive, otherwise }: { isActive: boolean; otherwise: ReactNode }) {
  return (
    <>
      <FaIcon icon={isActive ? "fas fa-check" : "fas fa-times"} className="me-2" />
      {isActive ? <FormattedMessage id="admin.dashboard.active" defaultMessage="Active" /> : otherwise}
    </>
  );
}
