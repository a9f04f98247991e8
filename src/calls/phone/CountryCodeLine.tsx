/*
 * Shows the number's country as a button with the price of a minute beside it, and opens the
 * country chooser. Only the chooser's being open is kept here; a chosen country goes to the
 * parent, which passes it back as a prop. Outside the idle state the button is disabled.
 */
import { ButtonBase } from "@mui/material";
import { useState } from "react";
import { FormattedMessage, FormattedNumber } from "react-intl";
import type { DialCodeRow } from "../../ui/forms/CountryCodes";
import { CallState } from "./CallStateMachine";
import CountryChooserDialog from "./CountryChooserDialog";

type CountryCodeLineProps = {
  /**
   * Undefined where no country is known; the button then asks for one.
   */
  country?: DialCodeRow;
  /** Of a minute. */
  price?: number;
  status: CallState;
  onUpdate: (country: DialCodeRow) => void;
};

export default function CountryCodeLine({ country, price, status, onUpdate }: CountryCodeLineProps) {
  const [isOpen, setOpen] = useState(false);
  // A price of 0 is left out like a missing one; 0.1 is written with two decimals, in English as
  // 0.10/minute.
  return (
    <span>
      <ButtonBase
        className="dial-country"
        aria-haspopup="dialog"
        disabled={status !== CallState.Idle}
        onClick={() => setOpen(true)}
      >
        {country?.name ?? (
          <FormattedMessage id="phone.country-code.placeholder" defaultMessage="Select country" />
        )}
      </ButtonBase>
      {"\u00a0"}
      {price ? (
        <FormattedMessage
          id="phone.per-minute"
          defaultMessage="{price}/minute"
          values={{
            price: <FormattedNumber value={price} minimumFractionDigits={2} maximumFractionDigits={2} />,
          }}
        />
      ) : null}
      <CountryChooserDialog
        open={isOpen}
        onClose={(chosen) => {
          setOpen(false);
          onUpdate(chosen);
        }}
        onCancel={() => setOpen(false)}
      />
    </span>
  );
}
