/*
 * Lists the favourite numbers, dials one at a tap, and adds or removes them. A pick from the
 * address book opens the dialog with the contact's numbers, and the button that began the pick
 * decides whether the chosen one is stored or dialled. Removals are gathered while editing and
 * handed on when editing ends; until then they are only applied to the list that is drawn.
 */
import { Avatar, Button, IconButton, ListItemButton } from "@mui/material";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { useNavigate } from "react-router";
import type { DeviceContact } from "../../core/device/plugins";
import { AppContext } from "../../core/server/AppContext";
import { Log } from "../../core/support/Log";
import FaIcon from "../../ui/icons/FaIcon";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import { ContactPicker } from "./ContactPicker";
import DialContactDialog from "./DialContactDialog";
import { changeFavorites, type FavoriteChange } from "./favoriteSender";
import type { PhoneFavorite } from "./PhoneFavorite";
import { usePhoneFavorites } from "./usePhoneFavorites";
import "./phone.css";

type PickAction = "add" | "open";

/**
 * Another type gets the plain phone icon where the row is drawn.
 */
const typeIcons: Record<string, string> = {
  work: "fas fa-industry",
  home: "fas fa-home",
  mobile: "fas fa-mobile-alt",
};

/** Favourite numbers, a tap away. */
export default function PhoneContactsScreen() {
  const { favorites: stored, error, retry, change } = usePhoneFavorites();
  const [isEditing, setEditing] = useState(false);
  // Held in this component alone until toggleEditing hands them on.
  const [removed, setRemoved] = useState<readonly FavoriteChange[]>([]);
  // Undefined until the stored list is there, which keeps adding and editing disabled. Afterwards
  // the pending removals are applied to it in the order of the taps.
  const favorites = stored && removed.reduce(changeFavorites, stored);
  const [picked, setPicked] = useState<{ contact: DeviceContact; action: PickAction }>();
  // Kept apart from picked, so that the name and numbers stay in the dialog while it fades out.
  const [isPicked, setIsPicked] = useState(false);
  const navigate = useNavigate();
  const { formatMessage } = useIntl();

  // Encoded because a number may hold signs that mean something in a path: "+49 89" becomes
  // "%2B49%2089".
  const dial = (number: string) => navigate(`/${AppContext.orgId}/phone/${encodeURIComponent(number)}`);
  const pick = (action: PickAction) =>
    ContactPicker.pickContact(
      (contact) => {
        setPicked({ contact, action });
        setIsPicked(true);
      },
      (failure) => Log.info(`No contact: ${Log.text(failure)}`),
    );
  // The dialog closes before the number is used, for both actions.
  const choose = (address: string, phoneType: string) => {
    setIsPicked(false);
    if (picked?.action !== "add") {
      dial(address);
    } else {
      // A contact without a formatted name is stored with an empty one.
      change({ address, phoneType, name: picked.contact.name?.formatted ?? "" });
    }
  };
  const press = (favorite: PhoneFavorite) => {
    // The row disappears at once, though nothing has been handed to change yet.
    if (isEditing) setRemoved([...removed, { ...favorite, isRemoved: true }]);
    else dial(favorite.address);
  };
  // Serves both directions. On entering, removed is empty and nothing is sent; on leaving, each
  // removal goes to change by itself, and the list is emptied so that the next round doesn't send
  // it again.
  const toggleEditing = () => {
    removed.forEach(change);
    setRemoved([]);
    setEditing(!isEditing);
  };

  const drawList = () => {
    // An error is shown only while there is no list; once one is there, it stays in view.
    if (!favorites) return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton />;
    if (favorites.length === 0) {
      return (
        <Empty
          icon="far fa-star"
          title={
            <FormattedMessage
              id="contacts.none"
              defaultMessage="Numbers that you call often can stand here."
            />
          }
        />
      );
    }
    // The index is part of the key because one address may be listed twice.
    return favorites.map((favorite, index) => (
      <ListItemButton key={`${index} ${favorite.address}`} sx={{ gap: 2 }} onClick={() => press(favorite)}>
        <Avatar sx={isEditing ? { bgcolor: "error.main" } : undefined}>
          <FaIcon icon={isEditing ? "fas fa-times" : (typeIcons[favorite.phoneType] ?? "fas fa-phone")} />
        </Avatar>
        <span>
          <b dir="auto">{favorite.name}</b>
          <br />
          <bdi>{favorite.address}</bdi>
          {"\u00a0"}
          {favorite.phoneType}
        </span>
      </ListItemButton>
    ));
  };

  return (
    <div className="phone-contacts">
      <div className="phone-contacts-tools">
        <div>
          <Button
            variant="outlined"
            startIcon={<FaIcon icon="far fa-star" />}
            disabled={!favorites}
            onClick={() => pick("add")}
          >
            <FormattedMessage id="contacts.favourite" defaultMessage="Add favourite" />
          </Button>
          <Button
            variant="outlined"
            startIcon={<FaIcon icon="far fa-address-book" />}
            onClick={() => pick("open")}
          >
            <FormattedMessage id="contacts.contact" defaultMessage="Contacts" />
          </Button>
        </div>
        <IconButton
          disabled={!favorites}
          aria-pressed={isEditing}
          aria-label={formatMessage({ id: "button.edit", defaultMessage: "Edit" })}
          onClick={toggleEditing}
        >
          <FaIcon icon={isEditing ? "far fa-times" : "far fa-edit"} />
        </IconButton>
      </div>
      {drawList()}
      <DialContactDialog
        show={isPicked}
        contact={picked?.contact}
        onChoose={choose}
        onClose={() => setIsPicked(false)}
      />
    </div>
  );
}
