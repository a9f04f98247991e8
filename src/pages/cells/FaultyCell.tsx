import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import type { SettingFault } from "./faultySetting";

/** Stands where an org's document says something that a cell can't work with. Admins read what it is. */
export default function FaultyCell({ fault: { setting, shape } }: { fault: SettingFault }) {
  return (
    <div role="alert" className="cell-card cell-fault">
      <FormattedMessage
        id="page.faulty-cell"
        defaultMessage="This part of the page isn't set up correctly."
      />
      {AppContext.isAdmin && (
        <>
          {" "}
          <FormattedMessage
            id="page.faulty-setting"
            defaultMessage="“{setting}” has to be {shape}."
            values={{ setting, shape }}
          />
        </>
      )}
    </div>
  );
}
