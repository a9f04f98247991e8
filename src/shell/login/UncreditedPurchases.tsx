/*
 * Picks the current user's uncredited purchases from the journal and names them in a warning. It
 * follows the journal through useStore, so the warning changes as purchases do.
 */
import { Alert } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { useStore } from "../../core/support/state/Store";
import { PurchaseJournal } from "../../pages/cells/purchase/PurchaseJournal";
import { isUncredited } from "../../pages/cells/purchase/purchaseSteps";

/** Tells whoever signs out what they have paid for and don't have yet, if there is something. */
export default function UncreditedPurchases() {
  // The journal can hold purchases of several people on one device, so the user is compared too.
  // The user id is read while rendering and isn't subscribed to here.
  const own = useStore(PurchaseJournal.Instance).filter(
    (purchase) => purchase.userId === AppContext.userId && isUncredited(purchase),
  );
  // Without such a purchase nothing is rendered, so callers can place this without a check.
  if (own.length === 0) return null;
  return (
    <Alert severity="warning" sx={{ mb: 3, textAlign: "start" }}>
      <FormattedMessage
        id="purchase.sign-out"
        defaultMessage="You have paid for {labels}, but it isn't credited to you yet. That happens once you sign in on this device again."
        values={{ labels: own.map(({ label }) => label).join(", ") }}
      />
    </Alert>
  );
}
