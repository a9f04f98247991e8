import { useState } from "react";
import { FormattedMessage } from "react-intl";
import type { RecordDraft } from "../../core/saving/RecordDraft";
import type { AdminEntity } from "./AdminEntity";

/** Tells whoever doesn't see the save bar go that all is stored. */
export default function SavedStatus({ draft }: { draft: RecordDraft<AdminEntity> }) {
  const { isChanged, isSaving, failure, isGone } = draft;
  const [wasSent, setSent] = useState(false);
  if (wasSent !== isSaving && (isSaving || isChanged)) setSent(isSaving);
  const isStored = wasSent && !isSaving && !failure && !isGone;
  return (
    // Only what changes in a place that was there before is read out.
    <span role="status" className="visually-hidden">
      {isStored && <FormattedMessage id="console.saved" defaultMessage="Saved" />}
    </span>
  );
}
