/*
 * Shows a full-screen list of countries with their dial codes, narrowed by a search field, and
 * hands the chosen row to the parent. The parent owns whether the dialog is open; only the search
 * text lives here. The list is worked out from that text at each render, so the rows and the count
 * under the field agree.
 */
import {
  AppBar,
  Dialog,
  IconButton,
  ListItemButton,
  Slide,
  type SlideProps,
  TextField,
  Toolbar,
} from "@mui/material";
import { useId, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { saysEnough, searchFor } from "../../core/support/texts/texts";
import { CountryCodes, type DialCodeRow } from "../../ui/forms/CountryCodes";
import FaIcon from "../../ui/icons/FaIcon";
import FoundCount from "../../ui/lists/FoundCount";

type CountryChooserDialogProps = {
  open: boolean;
  onClose: (country: DialCodeRow) => void;
  onCancel: () => void;
};

/**
 * A shorter search doesn't filter, and the whole list stays.
 */
const shortestSearch = 2;

export default function CountryChooserDialog({ open, onClose, onCancel }: CountryChooserDialogProps) {
  const [search, setSearch] = useState("");
  const { formatMessage } = useIntl();
  const titleId = useId();
  // Only the country's name is matched, so typing a dial code such as 49 doesn't find its country.
  const isFound = searchFor(search);
  const countries = saysEnough(search.trim(), shortestSearch)
    ? CountryCodes.codes.filter(({ name }) => isFound(name))
    : CountryCodes.codes;
  return (
    <Dialog
      fullScreen
      open={open}
      onClose={onCancel}
      aria-labelledby={titleId}
      slots={{ transition: SlideRight }}
    >
      <AppBar position="sticky" color="secondary">
        <Toolbar>
          <IconButton
            edge="start"
            color="inherit"
            aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
            onClick={onCancel}
          >
            <FaIcon icon="far fa-times" />
          </IconButton>
          <h1 id={titleId} className="dial-title">
            <FormattedMessage id="country.title" defaultMessage="Choose country" />
          </h1>
        </Toolbar>
      </AppBar>
      <div className="dial-search">
        <TextField
          fullWidth
          label={<FormattedMessage id="search-field.search" defaultMessage="Search" />}
          value={search}
          onChange={({ target }) => setSearch(target.value)}
        />
        <FoundCount text={search} found={countries.length} />
      </div>
      {countries.map((country) => (
        <ListItemButton
          key={country.code}
          sx={{ flex: "none", minHeight: 48, gap: 1.5 }}
          onClick={() => {
            // The component stays mounted while the dialog is closed, so without this the next
            // opening would still be narrowed by the old search. Cancelling keeps the text.
            setSearch("");
            onClose(country);
          }}
        >
          <span aria-hidden className={`flag-icon flag-icon-${country.code.toLowerCase()}`}>
            {flagOf(country.code)}
          </span>
          {country.name} {country.dialCode}
        </ListItemButton>
      ))}
    </Dialog>
  );
}

/**
 * Defined outside the dialog so that it stays the same component between renders; one made anew at
 * each keystroke would be mounted again.
 */
const SlideRight = (props: SlideProps) => <Slide {...props} direction="right" />;

/** Two letters of a country make its flag. */
const flagOf = (code: string) =>
  String.fromCodePoint(...[...code.toUpperCase()].map((letter) => 0x1f1a5 + letter.charCodeAt(0)));
