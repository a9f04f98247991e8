/*
 * Lets the user pick an entry of the device's address book and passes it to a callback.
 */
import { type DeviceContact, navigatorPlugins } from "../../core/device/plugins";
import { Log } from "../../core/support/Log";
import { Platform } from "../../core/support/platform/Platform";

const sample: DeviceContact = {
  name: { formatted: "Alex Sample" },
  phoneNumbers: [
    { type: "mobile", value: "+49 171 5550123" },
    { type: "work", value: "+49 89 5550100" },
  ],
};

/** The device's address book. A browser has none, and gives a sample. */
export const ContactPicker = {
  pickContact(onPick: (contact: DeviceContact) => void, onFailure: (failure: unknown) => void): void {
    const { contacts } = navigatorPlugins();
    // The browser is asked about first, so the sample arrives there at once, before pickContact
    // returns. A device without the plugin calls neither callback.
    if (Platform.notNative) onPick(sample);
    else if (contacts) contacts.pickContact(onPick, onFailure);
    else Log.error("Unable to obtain contacts");
  },
};
