import { EventBus } from "../../core/support/events/EventBus";
import ViewChooser from "../../dispatch/chooser/ViewChooser";
import type { ViewChooserEntry } from "../../dispatch/chooser/ViewChooserEntry";
import FaIcon from "../../ui/icons/FaIcon";

/** A menu whose choice the cells of all pages on screen hear of. */
export default function ViewMenuButton({ ls }: { ls?: readonly ViewChooserEntry[] }) {
  return (
    <ViewChooser
      ls={ls}
      icon={<FaIcon icon="far fa-bars" />}
      onSelect={(_, { id = "", param }) =>
        // Entries that stand for no program say here which view they switch to.
        EventBus.send(EventBus.ViewChange, id, param as unknown as string)
      }
    />
  );
}
