/*
 * Lists the kinds of cells in the widgets map as items to drag, with a section for each part of
 * the palette. An item carries its kind and the component "widget", by which dropOnRow knows that
 * it has to append a new cell rather than move one. There are no props, so memo spares it the
 * redrawing of its parent.
 */
import { memo } from "react";
import { FormattedMessage } from "react-intl";
import DraggableItem from "../../ui/dragging/DraggableItem";
import { useFieldLabel } from "../../ui/forms/useFieldLabel";
import FaIcon from "../../ui/icons/FaIcon";
import { widgets } from "./widgets";

/** What can be dragged onto the rows. */
export default memo(function WidgetPalette() {
  const labelOf = useFieldLabel();
  return (
    <aside className="widget-palette">
      {[...widgets].map(([title, offered]) => (
        <section key={title}>
          <h3>
            <FormattedMessage id={title} />
          </h3>
          {offered.map(([kind, form]) => (
            <DraggableItem
              key={kind}
              type="canvas"
              id={{ kind, component: "widget" }}
              label={labelOf(form)}
              className="palette-item"
            >
              <FaIcon icon={form.icon ?? ""} className="fa-fw" />
              {labelOf(form)}
            </DraggableItem>
          ))}
        </section>
      ))}
    </aside>
  );
});
