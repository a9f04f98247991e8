import { IconButton } from "@mui/material";
import { Suspense, useState } from "react";
import { useIntl } from "react-intl";
import FaIcon from "../../ui/icons/FaIcon";
import { lazyPart } from "../../ui/kinds/lazyPart";

const BuilderHelpDialog = lazyPart(() => import("../../admin/reference/BuilderHelpDialog"));

/** Opens the list of names that documents refer to. */
export default function BuilderHelpButton() {
  const { formatMessage } = useIntl();
  const [isOpen, setOpen] = useState(false);
  const label = formatMessage({ id: "builder.reference", defaultMessage: "Names for reference" });
  return (
    <>
      <IconButton className="builder-help" aria-label={label} title={label} onClick={() => setOpen(true)}>
        <FaIcon icon="far fa-question-circle" />
      </IconButton>
      {isOpen && (
        <Suspense>
          <BuilderHelpDialog show onClose={() => setOpen(false)} />
        </Suspense>
      )}
    </>
  );
}
