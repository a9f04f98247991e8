/*
 * Lists the phone numbers of a picked contact and reports the tapped one with its type. It doesn't
 * close by itself: a choice and a cancel both only call the parent, which has to set show to
 * false.
 */
import { Avatar, Button, Dialog, DialogActions, DialogTitle, ListItemButton } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { DeviceContact } from "../../core/device/plugins";
import FaIcon from "../../ui/icons/FaIcon";

type DialContactDialogProps = {
  show: boolean;
  /**
   * Missing until the first pick; the dialog then has neither a name nor rows.
   */
  contact?: DeviceContact;
  onChoose: (number: string, type: string) => void;
  onClose: () => void;
};

/** Which of somebody's numbers? */
export default function DialContactDialog({ show, contact, onChoose, onClose }: DialContactDialogProps) {
  // An undefined number or type becomes an empty string, so onChoose gets two strings. The row's
  // key joins both, which keeps one number under two types apart.
  return (
    <Dialog open={show} onClose={onClose} fullWidth maxWidth="xs" aria-labelledby="dial-contact">
      <DialogTitle id="dial-contact">
        <FormattedMessage id="contacts.dial_contact" defaultMessage="Dial Contact" />
      </DialogTitle>
      <p className="dial-contact-name" dir="auto">
        {contact?.name?.formatted}
      </p>
      {(contact?.phoneNumbers ?? []).map(({ value = "", type = "" }) => (
        <ListItemButton key={`${type} ${value}`} sx={{ gap: 2, px: 3 }} onClick={() => onChoose(value, type)}>
          <Avatar>
            <FaIcon icon="fas fa-phone" />
          </Avatar>
          <span>
            <bdi>{value}</bdi>
            {"\u00a0"}
            {type}
          </span>
        </ListItemButton>
      ))}
      <DialogActions>
        <Button onClick={onClose}>
          <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
        </Button>
      </DialogActions>
    </Dialog>
  );
}
