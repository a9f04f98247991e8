/*
 * Shows a general message to everybody and adds the faulty setting for admins. With a `shape` it
 * says what the setting has to be; without one it lists what is missing, so `setting` "a" with
 * `others` ["b"] reads "Missing: a, b".
 */
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import type { SettingFault } from "./faultySetting";

/**
 * `title` is unknown because it comes from the same document that is at fault: anything but a
 * string is left out.
 */
type FaultyCellProps = { title?: unknown } & Pick<SettingFault, "setting" | "others" | "shape">;

/** Stands where an org's document says something that a cell can't work with. Admins read what it is. */
export default function FaultyCell({ title, setting, others = [], shape }: FaultyCellProps) {
  return (
    <div role="alert" className="cell-card cell-fault">
      {typeof title === "string" && <h2 className="cell-title">{title}</h2>}
      <FormattedMessage
        id="page.faulty-cell"
        defaultMessage="This part of the page isn't set up correctly."
      />
      {AppContext.isAdmin && (
        <>
          {" "}
          {shape ? (
            <FormattedMessage
              id="page.faulty-setting"
              defaultMessage="“{setting}” has to be {shape}."
              values={{ setting, shape }}
            />
          ) : (
            <FormattedMessage
              id="canvas.missing"
              defaultMessage="Missing: {name}"
              values={{ name: [setting, ...others].join(", ") }}
            />
          )}
        </>
      )}
    </div>
  );
}
