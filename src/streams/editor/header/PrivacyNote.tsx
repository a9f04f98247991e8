import { FormattedMessage } from "react-intl";
import { AppContext } from "../../../core/server/AppContext";
import { DispatchSecurity } from "../../cards/DispatchSecurity";
import { useEditor } from "../EditorContext";

/** "Private" keeps an entry from the org, but not from those whom it is about. */
export default function PrivacyNote() {
  const { dispatch, recipients, trackerOptions } = useEditor().state;
  const level = dispatch.security || trackerOptions?.security?.setting;
  const isAboutOthers = [...recipients, dispatch.userId].some((id) => id && id !== AppContext.userId);
  if (level !== DispatchSecurity.Private || dispatch.swimlaneId || !isAboutOthers) return null;
  return (
    <p className="text-muted">
      <FormattedMessage
        id="security.private-readers"
        defaultMessage="The person whom this is about can read it, too."
      />
    </p>
  );
}
