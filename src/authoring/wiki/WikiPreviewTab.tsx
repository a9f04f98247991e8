import { useState } from "react";
import { FormattedMessage } from "react-intl";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import WikiPageView from "../../programs/wiki/WikiPageView";
import DeviceModeSwitcher, { type DeviceMode } from "../../ui/layout/DeviceModeSwitcher";
import "./wikiEditing.css";

/** The stored page as members read it. */
export default function WikiPreviewTab({ view, draft }: AdminTabProps) {
  const [mode, setMode] = useState<DeviceMode>("mobile");
  return (
    <div className="wiki-preview">
      <DeviceModeSwitcher mode={mode} onChange={setMode} />
      {"display" in draft.changes && (
        <p>
          <FormattedMessage
            id="console.preview-saved"
            defaultMessage="This is the page as it was last saved."
          />
        </p>
      )}
      <div className={mode === "mobile" ? "wiki-frame is-phone" : "wiki-frame"}>
        <WikiPageView key={String(view.display)} id={view.id} networkOnly height={550} />
      </div>
    </div>
  );
}
