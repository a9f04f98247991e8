/*
 * Shows the records of one kind at a time in a dialog, with a tab for each entry of referenceTabs.
 * The chosen tab is kept as an index, which the bar highlights and the list is looked up by.
 * ReferenceList is keyed by that index, so another tab mounts a new list with its own load instead
 * of handing a new `of` to the one in place.
 */
import { IconButton } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import FaIcon from "../../ui/icons/FaIcon";
import TabBar from "../../ui/layout/TabBar";
import ReferenceList from "./ReferenceList";
import { referenceTabs } from "./referenceTabs";
import "./reference.css";

/**
 * The position in referenceTabs is the tab's value, so the number that TabBar reports picks the
 * entry directly: 0 is Trackers, 3 is User labels.
 */
const tabs = referenceTabs.map(({ id, text }, value) => ({ id, text, value }));

type Props = { show: boolean; onClose: () => void };

/** Names and handles of the org's records, for whoever writes them into a document or a query. */
export default function BuilderHelpDialog({ show, onClose }: Props) {
  const { formatMessage } = useIntl();
  const [tab, setTab] = useState(0);
  return (
    <ResponsiveDialog
      open={show}
      close={onClose}
      label={formatMessage({ id: "builder.reference", defaultMessage: "Names for reference" })}
      header={
        <header className="reference-header">
          <IconButton
            aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
            onClick={onClose}
          >
            <FaIcon icon="far fa-times" />
          </IconButton>
          <TabBar tabs={tabs} value={tab} onChange={setTab} />
        </header>
      }
    >
      <ReferenceList key={tab} of={referenceTabs[tab]!} />
    </ResponsiveDialog>
  );
}
