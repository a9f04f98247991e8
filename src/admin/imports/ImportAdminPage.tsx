import { useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import { Log } from "../../core/support/Log";
import FileButton from "../../ui/files/FileButton";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import PageScreen from "../frame/PageScreen";
import CsvPreviewTable from "./CsvPreviewTable";
import type { CsvFile } from "./parseCsv";
import { readCsv } from "./readCsv";
import "./imports.css";

type Chosen = { file: File; state: "reading" | "failed" } | { file: File; state: "read"; data: CsvFile };

/** Shows what a file of records holds, and which of its lines can't be taken as they are. */
export default function ImportAdminPage() {
  const [chosen, setChosen] = useState<Chosen>();
  const latest = useRef<File>(undefined);

  const read = async (file: File) => {
    latest.current = file;
    setChosen({ file, state: "reading" });
    let next: Chosen;
    try {
      next = { file, state: "read", data: await readCsv(file) };
    } catch (failure) {
      Log.error(failure);
      next = { file, state: "failed" };
    }
    if (latest.current === file) setChosen(next);
  };

  const handleDrop = (files: File[], refused: readonly { file: File }[]) => {
    const file = files.at(-1);
    if (file) void read(file);
    else if (refused[0]) setChosen({ file: refused[0].file, state: "failed" });
  };

  const upload = (
    <FileButton accept=".csv" onDrop={handleDrop}>
      <FormattedMessage id="admin.import.upload" defaultMessage="Upload" />
    </FileButton>
  );

  return (
    <PageScreen actions={upload}>
      <div className="csv-file">
        <p role="status">
          <ChosenFile chosen={chosen} />
        </p>
        {chosen?.state === "reading" && <ListSkeleton shape="line" rows={12} />}
        {chosen?.state === "read" && <CsvPreviewTable data={chosen.data} />}
      </div>
    </PageScreen>
  );
}

function ChosenFile({ chosen }: { chosen?: Chosen }) {
  if (!chosen) {
    return (
      <FormattedMessage
        id="admin.import.about"
        defaultMessage="Choose a CSV file to see what it holds. Its first line names the columns."
      />
    );
  }
  const { name } = chosen.file;
  if (chosen.state === "failed") {
    return (
      <FormattedMessage
        id="admin.import.failed"
        defaultMessage="{name} can't be read as a CSV file."
        values={{ name }}
      />
    );
  }
  if (chosen.state !== "read") return name;
  return (
    <FormattedMessage
      id="admin.import.lines"
      defaultMessage="{name}: {count, plural, one {# line} other {# lines}}"
      values={{ name, count: chosen.data.lines.length }}
    />
  );
}
