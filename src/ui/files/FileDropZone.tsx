import { type CSSProperties, type ReactNode, useMemo } from "react";
import { type DropEvent, type FileRejection, useDropzone } from "react-dropzone";
import { FileKinds } from "../../core/files/FileKinds";

export type FileDropZoneProps = {
  onDrop: (accepted: File[], rejected: FileRejection[], event: DropEvent) => void;
  /** Extensions (".pdf") or MIME types ("image/*"); everything when not given. */
  accept?: string | string[];
  style?: CSSProperties;
  /** Names the zone where what it shows doesn't. */
  label?: string;
  children?: ReactNode;
};

/** The facility wants extensions under their MIME type. */
export function acceptedTypes(accept?: string | string[]): Record<string, string[]> | undefined {
  const types = (Array.isArray(accept) ? accept : (accept ?? "").split(","))
    .map((type) => type.trim())
    .filter(Boolean);
  if (types.length === 0) return undefined;
  const accepted: Record<string, string[]> = {};
  for (const type of types) {
    if (type.includes("/")) {
      accepted[type] ??= [];
      continue;
    }
    const extension = type.replace(/^\*?\.?/, "").toLowerCase();
    const mime = FileKinds.mimeFromExtension(extension) ?? `application/x-${extension}`;
    accepted[mime] = [...(accepted[mime] ?? []), `.${extension}`];
  }
  return accepted;
}

/** Takes dropped files, and opens the file chooser when pressed. */
export default function FileDropZone({ onDrop, accept, style, label, children }: FileDropZoneProps) {
  const types = Array.isArray(accept) ? accept.join(",") : accept;
  const accepted = useMemo(() => acceptedTypes(types), [types]);
  const { getRootProps, getInputProps, isDragActive } = useDropzone({ onDrop, accept: accepted });
  return (
    <>
      <span
        {...getRootProps({ role: "button", "aria-label": label })}
        style={{ cursor: "pointer", ...(isDragActive && { outline: "2px dashed currentColor" }), ...style }}
      >
        {children}
      </span>
      {/* Beside the zone: a control inside a button confuses screen readers. An invisible one would still take room. */}
      <input {...getInputProps()} style={{ display: "none" }} />
    </>
  );
}
