import { memo } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import FaIcon from "../../ui/components/FaIcon";
import DraggableItem from "../../ui/dragging/DraggableItem";
import { paletteGroups, widgetIcon } from "./widgets";

/** What can be dragged onto the rows. */
export default memo(function WidgetPalette() {
  return (
    <aside className="widget-palette">
      {paletteGroups.map(({ title, widgets }) => (
        <section key={title}>
          <h3>
            <FormattedMessage id={title} />
          </h3>
          {widgets.map(({ label, kind }) => (
            <PaletteItem key={kind} label={label} kind={kind} />
          ))}
        </section>
      ))}
    </aside>
  );
});

function PaletteItem({ label, kind }: { label: string; kind: string }) {
  const name = useIntl().formatMessage({ id: label });
  return (
    <DraggableItem type="canvas" id={{ kind, component: "widget" }} label={name} className="palette-item">
      <FaIcon icon={widgetIcon(kind) ?? ""} className="fa-fw" />
      {name}
    </DraggableItem>
  );
}
