import { Box } from "@mui/material";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";
import { useFollowedState } from "../useFollowedState";
import LoadedFileRow from "./LoadedFileRow";
import UploadZone from "./UploadZone";
import { useFieldUpload } from "./useFieldUpload";

/** One file, stored as its id alone. */
export default function AttachmentIdField(props: FieldWidgetProps) {
  const { field, label, value, change, opts, disabled } = props;
  const [id, setId] = useFollowedState(value, asText);

  function report(next: string | undefined) {
    setId(next ?? "");
    change(field, next);
  }

  const upload = useFieldUpload(report);
  return (
    <Box className={props.className}>
      {id ? (
        <LoadedFileRow
          id={id}
          label={label}
          disabled={disabled}
          withPicture={Boolean((opts as { icon?: boolean } | undefined)?.icon)}
          onLoad={(record) => {
            if (record.id && record.id !== id) report(record.id);
          }}
          onRemove={() => report(undefined)}
        />
      ) : (
        <UploadZone label={label} disabled={disabled} {...upload} />
      )}
    </Box>
  );
}
