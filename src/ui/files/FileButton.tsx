import { Button } from "@mui/material";
import FileDropZone, { type FileDropZoneProps } from "./FileDropZone";

/** Takes files that are dropped on it, or chosen when it is pressed. */
export default function FileButton({ children, ...zone }: FileDropZoneProps) {
  return (
    <div>
      <FileDropZone {...zone}>
        {/* The zone around it is the button. */}
        <Button component="span" role="presentation" tabIndex={-1} variant="contained">
          {children}
        </Button>
      </FileDropZone>
    </div>
  );
}
