import { IconButton } from "@mui/material";
import { useIntl } from "react-intl";
import { asText } from "../../ui/forms/text/asText";
import FaIcon from "../../ui/icons/FaIcon";
import type { CanvasActions } from "./canvasActions";
import { dataSourcesOf } from "./canvasChanges";

type Props = Pick<CanvasActions, "onSelect"> & { document: object };

/** The dispatches that the page asks for, by the ids that its cells use. */
export default function CanvasDataSourceList({ document, onSelect }: Props) {
  const { formatMessage } = useIntl();
  const sources = dataSourcesOf(document);
  if (sources.length === 0) return null;
  return (
    <table className="canvas-sources">
      <tbody>
        {sources.map((source, index) => (
          <tr key={index}>
            <th scope="row">{asText(source?.id)}</th>
            <td>{[source?.query].flat().map(asText).join(" ")}</td>
            <td>
              <IconButton
                aria-label={formatMessage(
                  { id: "canvas.edit", defaultMessage: "Edit {name}" },
                  { name: asText(source?.id) },
                )}
                onClick={() => onSelect({ path: `dataSources[${index}]`, schema: "dataSource" })}
              >
                <FaIcon icon="fal fa-pencil" />
              </IconButton>
            </td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}
